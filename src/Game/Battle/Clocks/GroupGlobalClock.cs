namespace Tarnel.Battle;

/// <summary>A clock of its own for an object and all below it, which ends with that object.</summary>
public class GroupGlobalClock : Component
{
    public enum ParentType { GROUP, GLOBAL, ABOVE }

    [Field] private ParentType _parentType = ParentType.GLOBAL;
    private Clock? _clock;

    /// <summary>
    /// The battle's clock that it runs below, unless that is the nearest group clock above it, or whatever its parent runs
    /// by.
    /// </summary>
    [Field] public string ParentKey { get; set; } = nameof(BattleClocks.Controller);

    public Clock Clock => _clock ??= Object.Clock = new Clock(Object.Name, FindParent());
    [Spare] public Clock? Parent => Clock.Parent;
    public bool Paused { get => Clock.Paused; set => Clock.Paused = value; }
    [Spare] public float TimeScale => Clock.Rate;

    /// <summary>Counts until the clock is first used.</summary>
    public void SetParentType(ParentType type) => _parentType = type;

    protected override void OnCreate() => _ = Clock;

    protected override void OnDestroy() => _clock?.Remove();

    private Clock FindParent() =>
        _parentType switch
        {
            ParentType.GROUP => Object.Parent?.GetAbove<GroupGlobalClock>()?.Clock,
            ParentType.ABOVE => Object.Parent?.Clock,
            _ => BattleClocks.Find(ParentKey),
        }
        ?? throw new InvalidOperationException("Missing parent clock.");
}
