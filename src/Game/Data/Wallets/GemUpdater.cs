namespace Tarnel.Repositories;

/// <summary>Brings a new balance of gems to the three places that show it.</summary>
public sealed class GemUpdater(BalanceRepository balance, PointRepository points, ItemRepository items)
{
    public async Task UpdateDataAsync(Struct.Gem? gem)
    {
        if (gem is null) return;
        await balance.UpdateModelAsync(gem);
        await points.UpdateDataAsync(gem);
        await items.UpdateGemAsync(gem);
    }

    /// <summary>Only the first counts.</summary>
    public Task UpdateDataAsync(Struct.Gem[]? gems) => UpdateDataAsync(gems?.FirstOrDefault());
}
