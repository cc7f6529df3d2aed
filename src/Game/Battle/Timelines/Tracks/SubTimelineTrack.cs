namespace Tarnel.Battle;

/// <summary>Its clips play another timeline of the unit's set inside this one, markers and hits included.</summary>
public sealed class SubTimelineTrack : CustomTrack<SubTimelineBasePlayableAsset>;

public abstract class SubTimelineBasePlayableAsset : CustomClip<SubTimelineBasePlayableBehaviour>
{
    /// <summary>The name of the timeline for this unit as it is now; with none, the last choice stays.</summary>
    public abstract string? PlayableAsset(UnitController? unit);
}

public sealed class SubTimelineBasePlayableBehaviour : CustomBehaviour<SubTimelineBasePlayableAsset>
{
    private TimelineAnimator.Animation? _nested;

    protected override void OnStart()
    {
        if (Settings.PlayableAsset(Unit) is { } name)
            _nested = Player.Object.GetAbove<TimelineAnimator>()?.GetAnimation(name);
    }

    // What this frame already covers of the clip counts, so that a marker at its start is sent.
    protected override void OnBegin() =>
        _nested?.Player.Time = Math.Max(Clip.Skipped, Time - Player.Delta * Player.Speed * Clip.Speed);

    protected override void OnFrame() => _nested?.Follow(Time);
    protected override void OnEnd() => _nested?.Player.Pause();
}

/// <summary>One choice of a clip; which of its keys count is the clip's matter.</summary>
public sealed class SubTimelineEntry
{
    [Field] public int SlotId { get; set; }
    [Field] public int Level { get; set; }
    [Field] public long UnitId { get; set; }
    [Field] public long IdentityId { get; set; }
    [Field] public AttributeType AttributeType { get; set; }
    [Refers(Referent.Timeline)] public string SubTimeline { get; set; } = "";
}

public sealed class SubTimelinePlayableAsset : SubTimelineBasePlayableAsset
{
    [Refers(Referent.Timeline)] public string SubTimeline { get; set; } = "";

    public override string PlayableAsset(UnitController? unit) => SubTimeline;
}

public abstract class ChoosingPlayableAsset : SubTimelineBasePlayableAsset
{
    [Field] public List<SubTimelineEntry> SubTimelines { get; set; } = [];

    protected string? First => SubTimelines.FirstOrDefault()?.SubTimeline;

    protected string? Find(Predicate<SubTimelineEntry> match) => SubTimelines.Find(match)?.SubTimeline;
}

/// <summary>By the slot of the skill that is being used.</summary>
public sealed class SkillPlayableAsset : ChoosingPlayableAsset
{
    public override string? PlayableAsset(UnitController? unit) =>
        unit is { IsCharacter: true } ? Find(entry => entry.SlotId == (unit.CurrentStateCommand?.IntValue ?? 1)) : null;
}

/// <summary>By the level of the element attack.</summary>
public sealed class MagicSpecialPlayableAsset : ChoosingPlayableAsset
{
    public override string? PlayableAsset(UnitController? unit) =>
        ((unit as ElementUnitController)?.Owner ?? unit as CharacterUnitController) is { } character
            ? Find(entry => entry.Level == character.MagicSpecialLevel)
            : null;

    public Timeline? GetCurrentTimeline(UnitController unit) =>
        (PlayableAsset(unit) ?? First) is { } name ? unit.TimelineAnimator.GetAnimation(name)?.Timeline : null;
}

/// <summary>By who the unit is, then by its id, else the first.</summary>
public sealed class UnitIdPlayableAsset : ChoosingPlayableAsset
{
    public override string? PlayableAsset(UnitController? unit)
    {
        var identityId = (unit as CharacterUnitController)?.IdentityId
            ?? (unit as EnemyUnitController)?.GetIdentityId() ?? 0;
        return Find(entry => entry.IdentityId == identityId) ?? Find(entry => entry.UnitId == unit?.GetUnitId())
            ?? First;
    }
}

public sealed class AttributeTypePlayableAsset : ChoosingPlayableAsset
{
    public override string? PlayableAsset(UnitController? unit) =>
        Find(entry => entry.AttributeType == (unit is { IsCharacter: true } ? unit.AttributeType : AttributeType.None))
            ?? First;
}
