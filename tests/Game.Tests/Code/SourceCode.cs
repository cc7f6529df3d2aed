/*
 * Finds the root folder from where the tests run, and lists or parses the files below it.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Tarnel.Content;

namespace Tarnel.Tests.Code;

internal static class SourceCode
{
    public static readonly string Root = ContentJob.FindRoot(AppContext.BaseDirectory);

    public static IEnumerable<string> Files(string room, string pattern) =>
        Directory.EnumerateFiles(Path.Combine(Root, room), pattern, SearchOption.AllDirectories);

    /// <summary>
    /// Lazy: each walk reads and parses again, so keep a list.
    /// </summary>
    public static IEnumerable<(string File, SyntaxNode Root)> Parse(string room) =>
        Files(room, "*.cs").Select(file => (file, CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot()));
}
