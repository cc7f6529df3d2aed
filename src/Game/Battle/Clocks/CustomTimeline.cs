namespace Tarnel.Battle;

public enum GlobalClockType { GROUP, GLOBAL }

/// <summary>
/// Holds those components of its object that don't ask a clock themselves while that clock stands still: behaviour
/// trees, the camera's brain, and whatever is an <see cref="ITimeControl"/>. Clips, timelines, effects and tweens
/// follow their object's clock without it.
/// </summary>
public sealed class CustomTimeline : Component
{
    [Field] private GlobalClockType _globalClockType;
    private Clock? _clock;

    /// <summary>The battle's clock that the object follows, with the type GLOBAL.</summary>
    [Field] public string GlobalClockKey { get; set; } = nameof(BattleClocks.Root);

    [Spare] public void SetGlobalClockType(GlobalClockType type)
    {
        _globalClockType = type;
        if (IsRunning) OnEnable();
    }

    public Clock FindClock()
    {
        var clock = _globalClockType == GlobalClockType.GLOBAL ? BattleClocks.Find(GlobalClockKey) : Object.Clock;
        return clock is not null && clock != World.Clock
            ? clock
            : throw new InvalidOperationException($"{Object.Name}:Missing group global clock for timeline.");
    }

    public void ReleaseFromAll()
    {
        _clock?.Changed -= AdjustProperties;
        _clock = null;
    }

    protected override void OnEnable()
    {
        ReleaseFromAll();
        _clock = FindClock();
        if (_globalClockType == GlobalClockType.GLOBAL) Object.Clock = _clock;
        _clock.Changed += AdjustProperties;
        AdjustProperties();
    }

    protected override void OnDisable() => ReleaseFromAll();

    private void AdjustProperties()
    {
        var stands = _clock is { Rate: <= 0 };
        for (var i = 0; i < Object.Components.Count; i++)
        {
            switch (Object.Components[i])
            {
                case ITimeControl control when control.Paused != stands: control.Paused = stands; break;
                case BehaviourTree tree: tree.IsPaused = stands; break;
                case CameraBrain brain: brain.Enabled = !stands; break;
            }
        }
    }
}
