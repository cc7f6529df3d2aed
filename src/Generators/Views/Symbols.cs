using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Generators.Views;

/// <summary>What the generator asks about the types of the view framework.</summary>
internal static class Symbols
{
    private static readonly DiagnosticDescriptor s_fault = new(
        "VIEW001", "Wrong declaration of a view", "{0}", "Views", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public static Diagnostic Fault(this ISymbol symbol, string what) =>
        Diagnostic.Create(s_fault, symbol.Locations.FirstOrDefault(), what);

    public static string FullName(this ITypeSymbol type) =>
        type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    public static IEnumerable<ITypeSymbol> AndBases(this ITypeSymbol? type)
    {
        for (; type is not null; type = type.BaseType) yield return type;
    }

    public static bool IsOfFramework(this ITypeSymbol? type, string name) =>
        type?.Name == name && type.ContainingNamespace?.Name == "VkoUI";

    /// <summary>Whether it is a view or a composite part.</summary>
    public static bool OwnsParts(this ITypeSymbol type) =>
        type.BaseType.AndBases().Any(level => level.IsOfFramework("PartOwner"));

    public static bool IsPartial(this ITypeSymbol type) => type.DeclaringSyntaxReferences.Any(reference =>
        reference.GetSyntax() is TypeDeclarationSyntax declaration
        && declaration.Modifiers.Any(SyntaxKind.PartialKeyword));

    public static INamedTypeSymbol? OwnRecord(this ITypeSymbol type) => type.GetTypeMembers("Entity").FirstOrDefault();

    /// <summary>Whether it has a record, be it one that is still to be written or that of a base class.</summary>
    public static bool HasRecord(this ITypeSymbol? type) =>
        type.AndBases().Any(level => level.OwnsParts() && (level.IsPartial() || level.OwnRecord() is not null));

    public static INamedTypeSymbol? Mark(this ISymbol symbol, string name) => symbol.GetAttributes()
        .Select(attribute => attribute.AttributeClass)
        .FirstOrDefault(mark => mark?.Name == name + "Attribute");
}
