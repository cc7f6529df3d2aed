/*
 * Works out what the generator must know of one marked field: the type of its value, how that
 * value is made, and whether the declaration is wrong. The constructor does all the work and the
 * properties keep its results. The value's type comes from the first source that has one: the
 * field in the hand-written record, the type argument of the mark, or the interface of the part.
 * ViewDeclaration makes these objects, reports their faults and keeps only those without one.
 */
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tarnel.Generators.Views;

/// <summary>A field marked [Part], and the field of the record that it is set from.</summary>
internal sealed class PartDeclaration
{
    public PartDeclaration(IFieldSymbol field, Compilation compilation)
    {
        Name = "@" + field.Name;
        HasButtons = field.Type.OwnsParts() || field.Type.AllInterfaces.Any(type => type.IsOfFramework("IHasButtons"));

        var written = field.ContainingType.OwnRecord()?.GetMembers(field.Name).OfType<IFieldSymbol>().FirstOrDefault();
        var chosen = written?.Type ?? field.Mark("Part")!.TypeArguments.FirstOrDefault();
        var value = chosen ?? UsualValue(field.Type);
        IsInRecordAlready = written is not null;
        // Without a value type the part has a record of its own, so a field of type Tarnel.Title
        // gets global::Tarnel.Title.Entity. A part that merely lacks IPart<T> gets such a name
        // too, but its fault keeps it from being written.
        ValueType = value?.FullName() ?? field.Type.FullName() + ".Entity";
        IsPlainValue = value is { IsValueType: true };
        IsRecord = value is null || IsRecordType(value);
        if (FaultOf(field, value, chosen, compilation) is { } fault) Fault = field.Fault(fault);
    }

    public string Name { get; }
    public string ValueType { get; }
    public bool HasButtons { get; }

    /// <summary>Whether the hand-written half of the record declares its field, to give it a default.</summary>
    public bool IsInRecordAlready { get; }

    /// <summary>Whether its value can't be absent, as a number can't.</summary>
    public bool IsPlainValue { get; }

    /// <summary>Whether its value is made with the record around it.</summary>
    public bool IsRecord { get; }

    public Diagnostic? Fault { get; }

    private static ITypeSymbol? UsualValue(ITypeSymbol part) => part.OwnsParts()
        ? null
        : part.AllInterfaces.FirstOrDefault(type => type.IsOfFramework("IPart"))?.TypeArguments[0];

    // A record that this generator has yet to write is an unknown type here.
    private static bool IsRecordType(ITypeSymbol value) =>
        value.TypeKind == TypeKind.Error
        || value is INamedTypeSymbol { TypeKind: TypeKind.Class, SpecialType: SpecialType.None, IsAbstract: false } type
        && type.InstanceConstructors.Any(made => made.Parameters.All(parameter => parameter.IsOptional));

    private static string? FaultOf(IFieldSymbol field, ITypeSymbol? value, ITypeSymbol? chosen, Compilation compilation)
    {
        var part = field.Type.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat).TrimEnd('?');
        if (field.IsStatic) return $"The part {field.Name} can't be static";
        if (field.Name == "entity") return "A part can't be called entity: that is the name of the record";
        // This must come before the null check below, because UsualValue also gives null for a
        // part that owns parts.
        if (field.Type.OwnsParts())
        {
            return field.Type.HasRecord() ? null : $"{part} has no record for {field.Name}: declare it partial";
        }
        if (value is null)
        {
            return $"{part} takes no value, for it is no IPart<T>: mark {field.Name} [Field] to only refer to it";
        }
        return chosen is null || Takes(field.Type, chosen, compilation)
            ? null
            : $"{part} has no Set that takes the {chosen.ToDisplayString()} of {field.Name}";
    }

    /// <summary>
    /// An unknown type passes, as its conversions can't be judged yet. A generic Set counts only
    /// for enums; any other needs an implicit conversion to its first parameter, so an int fits
    /// Set(long) but a string doesn't.
    /// </summary>
    private static bool Takes(ITypeSymbol part, ITypeSymbol value, Compilation compilation) =>
        value.TypeKind == TypeKind.Error
        || part.AndBases().SelectMany(level => level.GetMembers("Set")).OfType<IMethodSymbol>()
            .Where(set => set.Parameters.Length > 0)
            .Any(set => set.IsGenericMethod
                ? value.TypeKind == TypeKind.Enum
                : compilation.HasImplicitConversion(value, set.Parameters[0].Type));
}
