using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Tests.Code;

/// <summary>Who looks for a caller finds one, or is told that there is none.</summary>
public sealed partial class SpareMemberTests
{
    [Fact]
    public void What_nobody_names_is_marked_as_spare_and_nothing_else()
    {
        var files = SourceCode.Parse("src").Concat(SourceCode.Parse("tools")).ToList();
        // A handler or a marker may be called by its written name, and others by what the generators write.
        var mentions = files.SelectMany(it => it.Root.DescendantTokens().SelectMany(token => token.Kind() switch
        {
            SyntaxKind.IdentifierToken => [token.ValueText],
            SyntaxKind.StringLiteralToken => WordsOf(token.ValueText),
            SyntaxKind.InterpolatedStringTextToken when it.File.Contains("/src/Generators/") => WordsOf(token.ValueText),
            _ => [],
        })).CountBy(name => name).ToDictionary();
        var members = files.Where(it => HasCallers(it.File))
            .SelectMany(it => it.Root.DescendantNodes().OfType<MemberDeclarationSyntax>()
                .Select(node => (it.File, Node: node, Names: NamesOf(node))))
            .Where(member => member.Names.Length > 0).ToList();
        var declarations = members.SelectMany(member => member.Names).CountBy(name => name).ToDictionary();
        var words = new[] { "*.json", "*.xml", "*.lua" }.SelectMany(kind => SourceCode.Files("content", kind))
            .Where(file => !file.Contains("/text/", StringComparison.Ordinal))
            .SelectMany(file => WordsOf(File.ReadAllText(file))).ToHashSet();

        var faults = (
            from member in members
            let isNamed = member.Names.Any(name => mentions[name] > declarations[name] || words.Contains(name))
            where IsSpare(member.Node) == isNamed && !(isNamed && member.Node.Parent is { } type && IsSpare(type))
            let line = member.Node.GetLocation().GetLineSpan().StartLinePosition.Line + 1
            select $"{Path.GetRelativePath(SourceCode.Root, member.File)}:{line}: {member.Names[0]} "
                + (isNamed ? "has a caller now" : "has no caller, and isn't marked as spare")).ToList();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// What lies on the shelf waits as a whole. What scripts can call is their language, a platform's library answers more
    /// than one game asks, and the steps of a sign-in are found by their states' names.
    /// </summary>
    private static bool HasCallers(string file) => file.Contains("/src/Game/", StringComparison.Ordinal)
        && !Array.Exists(["/Shelf/", "/Scenario/Methods/", "/Net/Platform/", "/Net/SignIn/"], file.Contains);

    private static string[] NamesOf(MemberDeclarationSyntax member)
    {
        // What has another attribute is found by that, and an override by its base.
        if (member.AttributeLists.SelectMany(list => list.Attributes).Any(it => it.Name.ToString() != "Spare")) return [];
        if (member.Modifiers.Any(SyntaxKind.OverrideKeyword)) return [];
        return member switch
        {
            MethodDeclarationSyntax { ExplicitInterfaceSpecifier: null } method => [method.Identifier.ValueText],
            PropertyDeclarationSyntax { ExplicitInterfaceSpecifier: null } one => [one.Identifier.ValueText],
            FieldDeclarationSyntax field => [.. field.Declaration.Variables.Select(it => it.Identifier.ValueText)],
            EventFieldDeclarationSyntax one => [.. one.Declaration.Variables.Select(it => it.Identifier.ValueText)],
            _ => [],
        };
    }

    private static bool IsSpare(SyntaxNode node) => node is MemberDeclarationSyntax member
        && member.AttributeLists.SelectMany(list => list.Attributes).Any(it => it.Name.ToString() == "Spare");

    private static IEnumerable<string> WordsOf(string text) => Word().Matches(text).Select(word => word.Value);

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}
