namespace VkoUI;

/// <summary>For the many records that have a line for each status, from HP to luck.</summary>
public static class SevenStatuses
{
    public static (T, T, T, T, T, T, T) Of<T>(Func<StatusType, T> line) =>
    (
        line(StatusType.Hp), line(StatusType.Mp), line(StatusType.PhysicalAttack), line(StatusType.PhysicalDefence),
        line(StatusType.MagicalAttack), line(StatusType.MagicalDefence), line(StatusType.Luck)
    );
}
