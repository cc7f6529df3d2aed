/*
 * Lets a clip move a marked field of a component through a pair of functions between the field's
 * type and Vector4. FieldTarget.Of chooses the pair by that type, and ClipTarget.FindField calls
 * it while binding. Reader and writer are fetched once, when the target is made, and then serve
 * each step.
 */
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Clips;

/// <summary>A marked field of a component that a clip moves.</summary>
internal sealed class FieldTarget<T>(
    Component component, MarkedField field, Func<T, Vector4> toVector, Func<Vector4, T> fromVector,
    bool isSwitch = false) : ClipTarget
{
    private readonly Func<object, T> _read = field.ReaderOf<T>();
    private readonly Action<object, T> _write = field.WriterOf<T>();

    public override bool IsSwitch => isSwitch;
    public override Vector4 Read() => toVector(_read(component));
    public override void Write(in Vector4 value) => _write(component, fromVector(value));
}

/// <summary>
/// Whole numbers are handled as floats and rounded down on writing, after adding 0.001 so that a
/// value just short of its goal still counts: 2.9995 gives 3, 2.5 gives 2. Enums take the same way,
/// since their type code is that of the underlying type. A bool is on from 0.5 and is the one
/// switch here. For other types, such as string, the result is null and FindField looks further.
/// </summary>
internal static class FieldTarget
{
    /// <summary>Nothing for a field whose type has no values in between.</summary>
    public static ClipTarget? Of(Component component, MarkedField field) => Type.GetTypeCode(field.Type) switch
    {
        TypeCode.Single or TypeCode.Double =>
            new FieldTarget<float>(component, field, static v => new Vector4(v), static v => v.X),
        TypeCode.Boolean =>
            new FieldTarget<bool>(component, field, static v => new Vector4(v ? 1 : 0), static v => v.X >= 0.5f, true),
        >= TypeCode.SByte and <= TypeCode.UInt64 =>
            new FieldTarget<float>(component, field, static v => new Vector4(v), static v => MathF.Floor(v.X + 0.001f)),
        _ when field.Type == typeof(Color) => new FieldTarget<Color>(
            component, field, static v => new Vector4(v.R, v.G, v.B, v.A), static v => new Color(v.X, v.Y, v.Z, v.W)),
        _ when field.Type == typeof(Vector2) =>
            new FieldTarget<Vector2>(component, field, static v => new Vector4(v, 0, 0), static v => v.AsVector2()),
        _ when field.Type == typeof(Vector3) =>
            new FieldTarget<Vector3>(component, field, static v => new Vector4(v, 0), static v => v.AsVector3()),
        _ when field.Type == typeof(Vector4) =>
            new FieldTarget<Vector4>(component, field, static v => v, static v => v),
        _ => null,
    };
}
