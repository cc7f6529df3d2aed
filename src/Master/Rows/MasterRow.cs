using System.Diagnostics.CodeAnalysis;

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
}

public static class MasterIsValidExtension
{
    public static bool IsValid([NotNullWhen(true)] this MasterRow? row) => row is not null;
}
