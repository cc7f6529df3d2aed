/*
 * Gives differently typed properties one form, a Vector4, so that slots and layers can handle them
 * alike. Find picks the target when a player binds a clip: names such as "at" or "rotation" lead
 * to the transform or the object, others to a marked field of a component. A ClipSlot then reads
 * the target for its rest value and writes the mixed result back. Convert turns a curve's numbers
 * into the form that Read, Write and Blend share.
 */
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Clips;

/// <summary>A property that clips move, as up to four numbers.</summary>
internal abstract class ClipTarget
{
    /// <summary>Whether it changes at once instead of passing through what lies between.</summary>
    public virtual bool IsSwitch => false;

    /// <summary>
    /// ClipSlot compares two results exactly to see whether the game has set the property since, so
    /// an unchanged property must give the same numbers each time.
    /// </summary>
    public abstract Vector4 Read();
    public abstract void Write(in Vector4 value);

    /// <summary>What a curve's numbers mean for it.</summary>
    public virtual Vector4 Convert(in Vector4 written) => written;

    /// <summary>
    /// At k = 0 it is from, at 1 it is to. Between 0 and 4, k = 0.25 gives 1; a switch stays at
    /// from below 0.5 and is to from there on.
    /// </summary>
    public virtual Vector4 Blend(in Vector4 from, in Vector4 to, float k) =>
        IsSwitch ? (k < 0.5f ? from : to) : Vector4.Lerp(from, to, k);

    /// <summary>Finds a property of a part by the name that clips use.</summary>
    public static ClipTarget Find(SceneObject part, DataNode source, string property) => property switch
    {
        "at" or "move" => part.Transform is RectTransform rect ? new AnchoredPlace(rect) : new Place(part.Transform),
        "rotation" => new Rotation(part.Transform),
        "scale" => new Scale(part.Transform),
        "size" when part.Transform is RectTransform rect => new Size(rect),
        "active" => new Activity(part),
        _ => FindField(part, source, property),
    };

    /// <summary>
    /// A name such as "Type.field" looks only at components of exactly that type name. Without a
    /// type, the first component with a fitting field wins, so the order of components matters.
    /// </summary>
    private static ClipTarget FindField(SceneObject part, DataNode source, string property)
    {
        var (typeName, name) = property.Split('.') is [var before, var after] ? (before, after) : (null, property);
        foreach (var component in part.Components)
        {
            if (typeName is not null && component.GetType().Name != typeName) continue;
            // A field whose type can't be moved gives null, and the search goes on with the next
            // component.
            if (MarkedField.Find(component.GetType(), name) is { } field
                && FieldTarget.Of(component, field) is { } target) return target;
        }
        // What has a colour but no opacity of its own fades by the colour's.
        if (name == "alpha" && part.Components.FirstOrDefault(
            component => MarkedField.Find(component.GetType(), "color") is not null) is { } colored)
            return new ColorAlpha(colored, MarkedField.Find(colored.GetType(), "color")!);
        // The names that would have worked, as candidates for the hint in the message.
        var known = part.Components.SelectMany(component => MarkedField.Of(component.GetType()))
            .Select(field => field.Name);
        var hint = NearMiss.Hint(name, known.Concat(["at", "move", "rotation", "scale", "size", "active"]));
        throw source.Error($"{part.Name} has no \"{property}\" that a clip can move{hint}");
    }

    private sealed class Place(Transform transform) : ClipTarget
    {
        /// <summary>
        /// The fourth number only fills up the vector; Write drops it.
        /// </summary>
        public override Vector4 Read() => new(transform.LocalPosition, 0);
        /// <summary>
        /// Sets all three axes, z too.
        /// </summary>
        public override void Write(in Vector4 value) => transform.LocalPosition = value.AsVector3();
    }

    private sealed class AnchoredPlace(RectTransform rect) : ClipTarget
    {
        /// <summary>
        /// Only x and y take part, so the last two are 0 and Write ignores them.
        /// </summary>
        public override Vector4 Read() => new(rect.AnchoredPosition, 0, 0);
        public override void Write(in Vector4 value) => rect.AnchoredPosition = value.AsVector2();
    }

    private sealed class Scale(Transform transform) : ClipTarget
    {
        public override Vector4 Read() => new(transform.LocalScale, 0);
        public override void Write(in Vector4 value) => transform.LocalScale = value.AsVector3();
    }

    private sealed class Size(RectTransform rect) : ClipTarget
    {
        public override Vector4 Read() => new(rect.SizeDelta, 0, 0);
        public override void Write(in Vector4 value) => rect.SizeDelta = value.AsVector2();
    }

    private sealed class Activity(SceneObject part) : ClipTarget
    {
        public override bool IsSwitch => true;
        /// <summary>
        /// The same number in all four places, as ReadValue gives for true and false; Write looks
        /// at X alone.
        /// </summary>
        public override Vector4 Read() => new(part.ActiveSelf ? 1 : 0);

        public override void Write(in Vector4 value)
        {
            // The object may be gone while a clip still holds it, and then nothing is set.
            if (part.Exists()) part.ActiveSelf = value.X >= 0.5f;
        }
    }

    /// <summary>Curves turn in degrees, so that they can go round; poses are blended on the shortest way.</summary>
    private sealed class Rotation(Transform transform) : ClipTarget
    {
        public override Vector4 Read() => transform.LocalRotation.AsVector4();
        public override void Write(in Vector4 value) => transform.LocalRotation = value.AsQuaternion();
        /// <summary>
        /// Curves hold degrees about x, y and z; from here on the four numbers are a quaternion.
        /// Degrees must pass through here before they reach Blend or Write.
        /// </summary>
        public override Vector4 Convert(in Vector4 written) => Angles.ToRotation(written.AsVector3()).AsVector4();

        /// <summary>
        /// Quaternion.Lerp also brings the result back to unit length, which the plain Vector4.Lerp
        /// of the base would not.
        /// </summary>
        public override Vector4 Blend(in Vector4 from, in Vector4 to, float k) =>
            Quaternion.Lerp(from.AsQuaternion(), to.AsQuaternion(), k).AsVector4();
    }

    private sealed class ColorAlpha(Component component, MarkedField field) : ClipTarget
    {
        private readonly Action<object, Color> _write = field.WriterOf<Color>();

        // Asked anew each time, for the colour itself may change while it fades.
        private readonly Func<object, Color> _read = field.ReaderOf<Color>();

        public override Vector4 Read() => new(_read(component).A);
        /// <summary>
        /// Takes red, green and blue from the colour as it is now, so only the opacity changes.
        /// </summary>
        public override void Write(in Vector4 value) => _write(component, _read(component).WithAlpha(value.X));
    }
}
