namespace Tarnel.Master;

/// <summary>One number for each of the seven statuses.</summary>
public readonly record struct Statuses(int Hp, int Mp, int PhyAtk, int PhyDef, int MagAtk, int MagDef, int Luck)
{
    public static IReadOnlyList<StatusType> Types { get; } = Enum.GetValues<StatusType>()[1..];

    public int this[StatusType type] => type switch
    {
        StatusType.Hp => Hp,
        StatusType.Mp => Mp,
        StatusType.PhysicalAttack => PhyAtk,
        StatusType.PhysicalDefence => PhyDef,
        StatusType.MagicalAttack => MagAtk,
        StatusType.MagicalDefence => MagDef,
        StatusType.Luck => Luck,
        _ => 0,
    };

    /// <summary>The straight line between two values. Single precision and this order are part of the rules.</summary>
    public static int Between(int from, int to, int step, int steps) =>
        step >= steps ? to : (int)((float)(to - from) / Math.Max(steps, 1) * step + from);
}
