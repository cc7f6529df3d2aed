namespace Tarnel.Battle;

/// <summary>
/// A unit's behaviour as it is written: modes, their events, and actions of its own. All who use it share it,
/// so it has no marked fields, which the copy of a template would copy.
/// </summary>
public sealed class AIAsset
{
    public string Name { get; init; } = "";

    /// <summary>They take the place of the usual ones of their labels.</summary>
    public Dictionary<ActionLabel, TreeTemplate> Actions { get; } = [];

    public List<AIMode> Modes { get; } = [];

    public List<ActionLabelOption> ActionLabelOptions { get; set; } = [];

    /// <summary>Seconds for which it may push against another unit before it gives up its way.</summary>
    public float JammingLimitTime { get; set; } = 1;

    /// <summary>By how much more it takes to fell an enemy each time that it has lain, in shares of the first time.</summary>
    public float SteadierByFall { get; set; }

    /// <summary>Without this it waits, paused, until it is woken.</summary>
    public bool AllowActiveAiOnSetup { get; set; }
}
