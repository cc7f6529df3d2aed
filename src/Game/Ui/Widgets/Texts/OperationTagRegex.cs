using System.Text.RegularExpressions;

namespace VkoUI;

/// <summary>Finds the tags of a story text that change an expression: "@exp Corin.smile.nod: ".</summary>
public static partial class OperationTagRegex
{
    public const string pattern = @"@exp\s+(?<label>\w+).(?<face>\w+).(?<motion>\w+):\s*";

    [GeneratedRegex(pattern)]
    public static partial Regex regex { get; }

    public static MatchCollection Matches(string input) => regex.Matches(input);

    public static string Replace(string input, string replacement) => regex.Replace(input, replacement);
}
