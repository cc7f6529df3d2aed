namespace Tarnel.Server.Rules;

/// <summary>A part of a price. Amounts are 64 bits wide, so that a count times a price can't wrap around.</summary>
public readonly record struct Cost(Cost.Kinds Kind, long Id, long Amount)
{
    public enum Kinds { Item, Point, Gold, Gems, PaidGems }

    public static Cost Item(long masterItemId, long amount) => new(Kinds.Item, masterItemId, amount);
    public static Cost Point(long masterPointId, long amount) => new(Kinds.Point, masterPointId, amount);
    public static Cost Gold(long amount) => new(Kinds.Gold, 0, amount);

    /// <summary>Free ones go before paid ones.</summary>
    public static Cost Gems(long amount) => new(Kinds.Gems, 0, amount);

    public static Cost PaidGems(long amount) => new(Kinds.PaidGems, 0, amount);
}

/// <summary>The new totals of all that a payment has touched, those that fell to 0 too.</summary>
public sealed record Paid(Item[] Items, Point[] Points, Gem Gem);
