using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Tests.Code;

/// <summary>Who looks for a caller finds one, or is told that there is none.</summary>
public sealed partial class SpareMemberTests
{
    [Fact]
    public void What_has_no_caller_is_marked_as_spare_and_nothing_else()
    {
        var files = SourceCode.Parse("src").Concat(SourceCode.Parse("tools"))
            .Select(it => (it.File, it.Root,
                Tokens: it.Root.DescendantTokens().ToLookup(token => token.Kind(), token => token.ValueText))).ToList();
        var calls = Calls();
        // The compiler leaves no trace of a constant, and the program itself isn't beside the tests: these go by name.
        var names = files.SelectMany(it => it.Tokens[SyntaxKind.IdentifierToken]).CountBy(name => name).ToDictionary();
        var program = files.Where(it => it.File.Contains("/src/Desktop/", StringComparison.Ordinal))
            .SelectMany(it => it.Tokens[SyntaxKind.IdentifierToken]);
        // A handler or a marker may be called by its written name.
        var written = files.SelectMany(it => it.Tokens[SyntaxKind.StringLiteralToken])
            .Concat(new[] { "*.json", "*.xml", "*.lua" }.SelectMany(kind => SourceCode.Files("content", kind))
                .Where(file => !file.Contains("/text/", StringComparison.Ordinal)).Select(File.ReadAllText))
            .SelectMany(text => Word().Matches(text)).Select(word => word.Value).Concat(program).ToHashSet();

        var faults = (
            from file in files
            where HasCallers(file.File)
            from member in file.Root.DescendantNodes().OfType<MemberDeclarationSyntax>()
            let own = NamesOf(member)
            where own.Length > 0
            // An extension's members are called by way of the class around it.
            let type = member.Ancestors().OfType<BaseTypeDeclarationSyntax>()
                .Select(it => it.Identifier.ValueText).First(name => name != "")
            let isCalled = own.Any(name => written.Contains(name) || (member.Modifiers.Any(SyntaxKind.ConstKeyword)
                ? names[name] > 1
                : calls.Contains($"{type}.{name}")))
            where IsSpare(member) == isCalled && !(isCalled && member.Parent is { } parent && IsSpare(parent))
            let line = member.GetLocation().GetLineSpan().StartLinePosition.Line + 1
            select $"{Path.GetRelativePath(SourceCode.Root, file.File)}:{line}: {own[0]} "
                + (isCalled ? "has a caller now" : "has no caller, and isn't marked as spare")).ToList();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What is called, as "Type.Member". An interface's member and those that implement it count as one.</summary>
    private static HashSet<string> Calls()
    {
        var calls = CompiledCode.Assemblies().SelectMany(CompiledCode.Uses).Select(KeyOf).ToHashSet();
        var pairs = (
            from type in typeof(UserInfo).Assembly.GetTypes()
            where !type.IsInterface
            from contract in type.GetInterfaces()
            let map = type.GetInterfaceMap(contract)
            from pair in map.InterfaceMethods.Zip(map.TargetMethods)
            // Without a target it is the interface's own.
            where pair.Second is not null
            select (Called: KeyOf(pair.First), Own: KeyOf(pair.Second),
                IsForeign: !contract.Assembly.GetName().Name!.StartsWith("Tarnel", StringComparison.Ordinal))).ToList();
        calls.UnionWith(pairs.Where(it => calls.Contains(it.Own)).Select(it => it.Called).ToList());
        calls.UnionWith(pairs.Where(it => it.IsForeign || calls.Contains(it.Called)).Select(it => it.Own).ToList());
        return calls;
    }

    private static string KeyOf(MemberInfo member) =>
        $"{Affixes().Replace(member.DeclaringType?.Name ?? "", "")}.{Affixes().Replace(member.Name.Split('.')[^1], "")}";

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

    /// <summary>What the compiler adds to the names of accessors, generic types and types of one file.</summary>
    [GeneratedRegex("^([gs]et|add|remove)_|^<.*>F[0-9A-F]+__|`.*")]
    private static partial Regex Affixes();

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}
