namespace Tarnel.Battle;

/// <summary>
/// A unit's behaviour as it is written: modes, their events, and actions of its own. Nothing changes it.
/// </summary>
public sealed class AIAsset
{
    public string Name { get; init; } = "";

    /// <summary>They take the place of the usual ones of their labels.</summary>
    public Dictionary<ActionLabel, TreeTemplate> Actions { get; } = [];

    public List<AIMode> Modes { get; } = [];

    [Field] public List<ActionLabelOption> ActionLabelOptions { get; set; } = [];

    /// <summary>Seconds for which it may push against another unit before it gives up its way.</summary>
    [Field] public float JammingLimitTime { get; set; } = 1;

    /// <summary>Without this it waits, paused, until it is woken.</summary>
    [Field] public bool AllowActiveAiOnSetup { get; set; }
}
