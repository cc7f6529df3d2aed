using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Tests.Code;

/// <summary>What each folder of the client may use, as the map of the architecture says.</summary>
public sealed class BorderTests
{
    /// <summary>And whatever those may use.</summary>
    private static readonly Dictionary<string, string[]> MayUse = new()
    {
        ["Frame"] = [], ["Assets"] = ["Frame"], ["Net"] = ["Assets"], ["Data"] = ["Net"], ["Party"] = ["Data"],
        ["Ui"] = ["Assets"], ["Multi"] = ["Data"], ["Battle"] = ["Party", "Ui", "Multi"], ["Scenario"] = ["Ui", "Battle"],
        ["Screens"] = ["Scenario"],
    };

    private static readonly string Client = Path.Combine(SourceCode.Root, "src", "Game");

    /// <summary>Those that cross a border today stand in Borders.txt. No line is added there.</summary>
    [Fact]
    public void Folders_use_what_the_map_allows_them()
    {
        var files = SourceCode.Parse("src/Game")
            .Select(it => (Name: Path.GetRelativePath(Client, it.File).Replace('\\', '/'), it.Root))
            .Where(it => MayUse.ContainsKey(FolderOf(it.Name))).ToList();
        // Of a name that two folders have nobody can say which is meant.
        var homes = files.SelectMany(it => it.Root.DescendantNodes().OfType<BaseTypeDeclarationSyntax>()
                .Where(type => type.Parent is BaseNamespaceDeclarationSyntax)
                .Select(type => (Type: type.Identifier.ValueText, Folder: FolderOf(it.Name))))
            .Distinct().GroupBy(it => it.Type).Where(type => type.Count() == 1)
            .ToDictionary(type => type.Key, type => type.First().Folder);
        // A type inside of another one may be called like one of another folder.
        var inner = files.SelectMany(it => it.Root.DescendantNodes().OfType<BaseTypeDeclarationSyntax>()
                .Where(type => type.Parent is BaseTypeDeclarationSyntax)
                .Select(type => (FolderOf(it.Name), type.Identifier.ValueText)))
            .ToHashSet();
        var crossings = (
            from file in files
            let own = FolderOf(file.Name)
            from used in file.Root.DescendantNodes().OfType<IdentifierNameSyntax>()
                .Where(name => name.Parent is not MemberAccessExpressionSyntax access || access.Name != name)
                .Where(name => !inner.Contains((own, name.Identifier.ValueText)))
                .Select(name => homes.GetValueOrDefault(name.Identifier.ValueText)).OfType<string>().Distinct()
            where used != own && !Reach(own).Contains(used)
            select $"{file.Name} uses {used}").ToHashSet();

        var known = File.ReadAllLines(Path.Combine(SourceCode.Root, "tests/Game.Tests/Code/Borders.txt"));
        Assert.True(crossings.IsSubsetOf(known), "New: " + string.Join(", ", crossings.Except(known)));
        Assert.True(crossings.IsSupersetOf(known), "Gone, so take it out: " + string.Join(", ", known.Except(crossings)));
    }

    private static IEnumerable<string> Reach(string folder) =>
        MayUse[folder].SelectMany(used => Reach(used).Prepend(used));

    private static string FolderOf(string file) => file.Split('/')[0];
}
