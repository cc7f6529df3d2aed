/*
 * Gives the rows of characters and enemies common interfaces, so that code can read either kind
 * alike. Apart from one explicit Scale, the partial classes here only attach them: the members
 * must come from their other declarations, with the same names and types.
 */
namespace Tarnel.Master;

/// <summary>The columns that the motion tables of characters and enemies share.</summary>
public interface IMotionRow
{
    int AttackSpeed { get; }
    int RunSpeed { get; }
    int WalkSpeed { get; }
    int StepForwardSpeed { get; }
    int StepBackwardSpeed { get; }
    int ImpactRatio { get; }
    float Scale { get; }
    int DownTime { get; }
}

/// <summary>The columns that their durability tables share.</summary>
public interface IDurabilityRow
{
    int Guard { get; }
    int Knockback { get; }
    int Stun { get; }
    int Down { get; }
    int Poison { get; }
    int Slow { get; }
    int Sleep { get; }
    int Blackout { get; }
    int Confusion { get; }
    int Silence { get; }
    int Petrifaction { get; }
    int Snowman { get; }
    int Small { get; }
    int Burn { get; }
}

public sealed partial class MasterCharacterMotion : IMotionRow
{
    /// <summary>
    /// Reads the class's own Scale and converts it to float; an explicit member has no simple name,
    /// so this doesn't call itself.
    /// </summary>
    float IMotionRow.Scale => Scale;
}

public sealed partial class MasterEnemyMotion : IMotionRow;

public sealed partial class MasterCharacterDurability : IDurabilityRow;

public sealed partial class MasterEnemyDurability : IDurabilityRow;
