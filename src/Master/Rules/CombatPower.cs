namespace Tarnel.Master;

/// <summary>One number that sums up a fighter's statuses.</summary>
public static class CombatPower
{
    // Health and magic points are numbers of another size than the other statuses.
    private const int HpPerPoint = 5;

    public static long Of(Func<StatusType, int> status) =>
        (status(StatusType.Hp) + status(StatusType.Mp)) / HpPerPoint
        + status(StatusType.PhysicalAttack) + status(StatusType.PhysicalDefence)
        + status(StatusType.MagicalAttack) + status(StatusType.MagicalDefence);

    /// <summary>Most options are rates and chances, which add up to no status: a piece counts by its make.</summary>
    public static long OfEquipment(int rarity, int level) => 6 * rarity + 3 * level;
}
