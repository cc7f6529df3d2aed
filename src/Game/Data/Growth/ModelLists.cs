namespace Tarnel.Repositories;

/// <summary>What the joins and the lists of owned things have in common.</summary>
public static class ModelLists
{
    /// <summary>By one key after the other, all in one direction. What is equal in all keeps its order.</summary>
    public static IEnumerable<T> SortedBy<T>(
        this IEnumerable<T> models, UIConstant.SortOrder order, params Func<T, long>[] keys)
    {
        var isDescending = order != UIConstant.SortOrder.ORDER_BY_ASCENDING;
        var first = isDescending ? models.OrderByDescending(keys[0]) : models.OrderBy(keys[0]);
        return keys.Skip(1).Aggregate(first, (sorted, key) => sorted.CreateOrderedEnumerable(key, null, isDescending));
    }

    /// <summary>The status that a list is sorted by; none for the keys that are no status.</summary>
    public static StatusType? SortedStatus(this UIConstant.SortKey key) =>
        UIConstantConverter.ConvertToStatusType(key) is var shown and not UIConstant.StatusType.LEVEL
            ? (StatusType)shown
            : null;

    /// <summary>For a row that a model does without: a missing one is logged.</summary>
    public static TRow? OrLog<TRow>(this TRow? row, string message, params ReadOnlySpan<object?> args)
        where TRow : MasterRow
    {
        if (row is null) DefaultLogger.LogError(string.Format(null, message, args));
        return row;
    }
}
