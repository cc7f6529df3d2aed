using System.Diagnostics.CodeAnalysis;
using Tarnel.Master.Descriptions;

namespace Tarnel.Master;

/// <summary>What the generated row types tell the containers. <see cref="Columns"/> has a letter a column.</summary>
public interface IMasterRow<TSelf> where TSelf : IMasterRow<TSelf>
{
    static abstract string Columns { get; }
    static abstract TSelf At(RowView row);
}

/// <summary>A row that is an object: rows with equal columns are equal, an absent row is null.</summary>
public abstract class MasterRow(RowView row) : IEquatable<MasterRow>
{
    protected RowView Row { get; } = row;

    public bool Equals(MasterRow? other) => other is not null && other.GetType() == GetType() && Row.Equals(other.Row);
    public override bool Equals(object? other) => Equals(other as MasterRow);
    public override int GetHashCode() => Row.GetHashCode();

    public static bool operator ==(MasterRow? left, MasterRow? right) => left?.Equals(right) ?? right is null;
    public static bool operator !=(MasterRow? left, MasterRow? right) => !(left == right);

    /// <summary>Reads a column by its exact name: models name the numbered slots of the label tables so.</summary>
    public bool TryGetColumn(string name, out long value)
    {
        var column = MasterTables.ColumnId(GetType().Name, name, "long");
        value = column < 0 ? 0 : Row.Long(column);
        return column >= 0;
    }

    /// <inheritdoc cref="TryGetColumn(string, out long)"/>
    public bool TryGetColumn(string name, out string? value)
    {
        var column = MasterTables.ColumnId(GetType().Name, name, "string");
        value = column < 0 ? null : Row.String(column);
        return column >= 0;
    }
}

public static class MasterIsValidExtension
{
    public static bool IsValid([NotNullWhen(true)] this MasterRow? row) => row is not null;
}
