/*
 * Finds the classes that may be views and adds a source file for each that can be written. A cheap
 * look at the syntax picks the candidates, Read asks the semantic model about them, and the output
 * step reports the faults before it adds any source.
 */
using System.Linq;
using System.Threading;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Generators.Views;

/// <summary>Writes the record, Set, Initialize and GetButtons of each view and composite part from its parts.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class ViewGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var views = context.SyntaxProvider.CreateSyntaxProvider((node, _) => MayBeView(node), Read);
        context.RegisterSourceOutput(views, (output, view) =>
        {
            if (view is null) return;
            foreach (var fault in view.Faults) output.ReportDiagnostic(fault);
            if (view.IsWritten) output.AddSource(view.FileName, ViewWriter.Write(view));
        });
    }

    /// <summary>
    /// Partial classes pass without a mark, for a view without parts may still need a record. A
    /// marked class that isn't partial passes so that its fault gets reported.
    /// </summary>
    private static bool MayBeView(SyntaxNode node) =>
        node is ClassDeclarationSyntax declaration
        && (declaration.Modifiers.Any(SyntaxKind.PartialKeyword)
            || declaration.Members.OfType<FieldDeclarationSyntax>().Any(HasPartMark));

    private static bool HasPartMark(FieldDeclarationSyntax field) =>
        field.AttributeLists.SelectMany(list => list.Attributes)
            .Any(mark => mark.Name is SimpleNameSyntax { Identifier.ValueText: "Part" });

    private static ViewDeclaration? Read(GeneratorSyntaxContext context, CancellationToken stop)
    {
        if (context.SemanticModel.GetDeclaredSymbol(context.Node, stop) is not INamedTypeSymbol type) return null;

        // A class that is written in several files is read once.
        var isFirst = type.DeclaringSyntaxReferences[0].GetSyntax(stop) == context.Node;
        // Reading each declaration would add the same file name twice, on which AddSource throws.
        return isFirst ? new ViewDeclaration(type, context.SemanticModel.Compilation) : null;
    }
}
