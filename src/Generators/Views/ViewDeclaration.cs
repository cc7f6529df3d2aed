/*
 * Reads one class and decides what is generated for it. The constructor ends in one of three ways:
 * a class that neither owns parts nor marks any leaves everything empty, a fault of the class
 * leaves only that fault, and otherwise the parts are gathered and IsWritten is set. ViewGenerator
 * then reports the faults and hands the object to ViewWriter if IsWritten allows it. The remaining
 * properties are worked out from Type whenever they are asked for.
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tarnel.Generators.Views;

/// <summary>The hand-written half of a view or composite part, and what is wrong with it.</summary>
internal sealed class ViewDeclaration
{
    public ViewDeclaration(INamedTypeSymbol type, Compilation compilation)
    {
        Type = type;
        var marked = Fields.Where(field => field.Mark("Part") is not null).ToArray();
        if (marked.Length == 0 && !type.OwnsParts()) return;
        if (FaultOfClass() is { } fault)
        {
            Faults.Add(type.Fault(fault));
            return;
        }

        var parts = marked.Select(field => new PartDeclaration(field, compilation)).ToArray();
        Faults.AddRange(parts.Select(part => part.Fault).OfType<Diagnostic>());
        // A faulty part is left out while the others stay, so one mistake doesn't take away the
        // whole generated half.
        Parts.AddRange(parts.Where(part => part.Fault is null));
        IsWritten = true;
    }

    public INamedTypeSymbol Type { get; }
    public List<PartDeclaration> Parts { get; } = [];
    public List<Diagnostic> Faults { get; } = [];
    public bool IsWritten { get; }

    /// <summary>
    /// Only the innermost namespace is used, and the backtick of a generic type is replaced:
    /// Tarnel.Views.List&lt;T&gt; gives Views.List_1.g.cs.
    /// </summary>
    public string FileName => $"{Type.ContainingNamespace.Name}.{Type.MetadataName.Replace('`', '_')}.g.cs";

    public bool InheritsRecord => Type.BaseType.HasRecord();

    /// <summary>One that adds nothing to the record of its base class keeps that.</summary>
    public bool NeedsRecord => !InheritsRecord || Parts.Count > 0 || Type.OwnRecord() is not null;

    /// <summary>The fields that its document fills and that the compiler would else take for forgotten.</summary>
    public IEnumerable<IFieldSymbol> BoundFields => Fields
        .Where(member => !member.IsStatic && (member.Mark("Part") ?? member.Mark("Field")) is not null)
        .Where(member => member.Type.AndBases().Any(level => level.Name is "Component" or "Transform" or "SceneObject"))
        .Where(member => !HasInitializer(member));

    public bool HasConstructor => Type.InstanceConstructors.Any(made => !made.IsImplicitlyDeclared);

    private IEnumerable<IFieldSymbol> Fields => Type.GetMembers().OfType<IFieldSymbol>();

    /// <summary>
    /// Whether the method is written by hand: the one that takes the record, or the one without parameters.
    /// </summary>
    public bool Declares(string method, bool takesRecord) =>
        Type.GetMembers(method).OfType<IMethodSymbol>().Any(found =>
            takesRecord ? found.Parameters.Length == 1 && IsOwnRecord(found.Parameters[0]) : found.Parameters.IsEmpty);

    private static bool HasInitializer(IFieldSymbol member) =>
        member.DeclaringSyntaxReferences[0].GetSyntax() is not VariableDeclaratorSyntax { Initializer: null };

    /// <summary>
    /// The type is compared as it is written, because Entity may not exist until this generator has
    /// run. Entity? matches, Title.Entity doesn't.
    /// </summary>
    private static bool IsOwnRecord(IParameterSymbol parameter) =>
        parameter.DeclaringSyntaxReferences[0].GetSyntax() is ParameterSyntax syntax
        && syntax.Type?.ToString().TrimEnd('?') == "Entity";

    private string? FaultOfClass()
    {
        if (!Type.OwnsParts()) return $"{Type.Name} has parts, so it must derive from UIClassBase or XIUICustomBase";
        if (!Type.IsPartial()) return $"{Type.Name} has parts, so it must be partial";
        if (Type.ContainingType is not null) return $"{Type.Name} can't be nested: documents call it by its name alone";
        // Having no record is no fault, as it can be generated. One that exists must be a partial
        // class, or the generated half couldn't join it.
        return Type.OwnRecord() is { } record && (!record.IsPartial() || record.IsRecord || record.IsValueType)
            ? $"The record of {Type.Name} is written \"public partial class Entity\""
            : null;
    }
}
