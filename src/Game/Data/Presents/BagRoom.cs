namespace Tarnel.Services;

/// <summary>How many more of a thing the player may own. What he gets beyond that goes to the present box.</summary>
public sealed class BagRoom(
    UserStatusRepository status, CharacterRepository characters, MemoryGemRepository memoryGems,
    EquipmentRepository equipment, ItemRepository items, PointRepository points)
{
    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories => [status, characters, memoryGems, equipment, items, points];

    public long For(RewardType type, long id) => Math.Max(0, type switch
    {
        RewardType.Gem => int.MaxValue - points.GetGemSync()!.CurrentQuantity,
        RewardType.Item when items.GetSync(id) is { } item => item.MaxLimit - item.Quantity,
        RewardType.Character => status.GetUserStatus().GetLimitCharacterHasCount() - characters.Models.Count,
        RewardType.MemoryGem => status.GetUserStatus().GetLimitMemoryGemHasCount() - memoryGems.Models.Count,
        RewardType.Equipment or RewardType.FixedEquipment =>
            status.GetUserStatus().GetLimitEquipmentHasCount() - equipment.Models.Count,
        _ => long.MaxValue,
    });
}
