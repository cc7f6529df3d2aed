/*
 * Reads the IL of compiled methods to tell which members and types they name. In walks the bytes
 * one instruction at a time, and Codes tells it how long each operand is. Definition then leads a
 * constructed generic back to its open form, so that uses with different type arguments can be
 * compared.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Tarnel.Tests.Code;

/// <summary>Who uses what, as the compiled program has it.</summary>
internal static class CodeReferences
{
    private const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static
        | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    public static IEnumerable<MemberInfo> MembersOf(Type type) => type.GetMembers(All);

    /// <summary>Every member and type that the code of a method names.</summary>
    public static IEnumerable<MemberInfo> In(MethodBase method)
    {
        // Abstract methods, among others, have no body and yield nothing.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code) yield break;
        // A token inside generic code may refer to type parameters, and can only be resolved with
        // these arguments.
        var ofType = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < code.Length;)
        {
            // The byte 0xFE opens a code of two bytes: FE 01 becomes the short 0xFE01, which is
            // -511, the key used in Codes.
            var value = code[at++] is var first and not 0xfe ? first : (short)(0xfe00 | code[at++]);
            var operand = Codes[value].OperandType;
            if (operand is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, at), ofType, ofMethod)!;
            // A switch holds a count and four bytes for each target, so three targets take 16.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }

    /// <summary>What was written, where a use names one made of it for certain types.</summary>
    public static MemberInfo Definition(MemberInfo member) => member switch
    {
        Type { IsGenericType: true } type => type.GetGenericTypeDefinition(),
        Type => member,
        _ => member.Module.ResolveMember(member.MetadataToken)!,
    };
}
