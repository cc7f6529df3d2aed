namespace Tarnel.Server.Store;

/// <summary>
/// What the store knows of a player. It is part of his document, so that an order and its gems are kept at once.
/// </summary>
public sealed class StoreRecords
{
    public List<StoreOrder> orders = [];

    /// <summary>The last changes of his gems, the oldest first.</summary>
    public List<GemChange> ledger = [];

    /// <summary>Null until he has told his age; empty for an adult who gave no date.</summary>
    public string? birthday;
    public bool alertsPurchases;
    public double alertThreshold;

    /// <summary>What he has paid in the calendar month of that time.</summary>
    public double SpentInMonthOf(long now) =>
        orders.Where(order => order.status != OrderStatus.Open && MonthOf(order.time) == MonthOf(now))
            .Sum(order => order.price);

    private static (int, int) MonthOf(long time) =>
        (DateTimeOffset.FromUnixTimeSeconds(time).Year, DateTimeOffset.FromUnixTimeSeconds(time).Month);
}

public enum OrderStatus { Open, Paid, Delivered }

public sealed class StoreOrder
{
    public string id = "", productId = "";
    public double price;
    public OrderStatus status;
    public long time;
}

/// <param name="price">Of the purchase that it came by; else 0.</param>
public sealed record GemChange(long time, string reason, int charge, int free, double price = 0);
