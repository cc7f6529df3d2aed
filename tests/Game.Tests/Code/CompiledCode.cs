/*
 * Finds out from the IL which methods an assembly calls and which fields it reads. Uses goes
 * through the methods of all its types, Tokens picks the metadata tokens out of each body, and
 * Uses resolves every token the first time it turns up.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Tarnel.Tests.Code;

internal static class CompiledCode
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>
    /// Keyed by the code's value as a short, which is how Tokens puts it together.
    /// </summary>
    private static readonly Dictionary<short, OperandType> s_operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value, code => code.OperandType);

    /// <summary>All of our assemblies that the tests have beside them.</summary>
    public static IEnumerable<Assembly> Assemblies() =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Tarnel.*.dll").Select(Path.GetFileNameWithoutExtension)
            .Where(name => !name!.EndsWith(".Tests", StringComparison.Ordinal)).Select(name => Assembly.Load(name!));

    /// <summary>The methods that an assembly calls and the fields that it reads, each once.</summary>
    public static IEnumerable<MemberInfo> Uses(Assembly assembly)
    {
        // One set serves the whole assembly and fills while the result is walked, so walk the
        // result only once: a second pass would find every token already seen. A method's own
        // token is left out, so a call to itself doesn't make it used.
        var seen = new HashSet<int>();
        return assembly.GetTypes().SelectMany(type => type.GetMembers(Own)).OfType<MethodBase>()
            // What the compiler adds to a record reads all that it has.
            .Where(method => method.Name[0] == '<' || !method.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false))
            .SelectMany(method => Tokens(method).Where(token => token != method.MetadataToken && seen.Add(token))
                .Select(token => method.Module.ResolveMember(token, method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null)!));
    }

    private static IEnumerable<int> Tokens(MethodBase method)
    {
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < code.Length;)
        {
            var value = code[at++] is var first && first == 0xFE ? (short)(0xFE00 | code[at++]) : first;
            var operand = s_operands[value];
            // Stores are passed over, so a field that is only written doesn't count as read.
            // Taking its address does.
            if (operand is OperandType.InlineMethod or OperandType.InlineTok
                || (operand is OperandType.InlineField && value != OpCodes.Stfld.Value && value != OpCodes.Stsfld.Value))
                yield return BitConverter.ToInt32(code, at);
            // The length must be exact, or operand bytes would be taken for the next instruction.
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
}
