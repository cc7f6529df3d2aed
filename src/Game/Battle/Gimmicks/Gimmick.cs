namespace Tarnel.Battle;

/// <summary>Something on the field that answers to the player's character, and may be used up.</summary>
public abstract class Gimmick : Component
{
    /// <summary>It goes when the player leaves it after this many visits; at 0, never.</summary>
    [Field] private readonly int _triggerLimitCount = 1;

    [Field] private readonly bool _enableOnStageStart = false;

    /// <summary>Whether it stays gone for the rest of the quest. That takes an id.</summary>
    [Field] private readonly bool _keepLimit = false;

    private int _triggeredCount;

    [Field] public string UniqueId { get; set; } = "";

    protected EventListeners Listeners { get; } = new();

    protected virtual void OnGimmickEnter(SceneObject actor) => _triggeredCount++;
    protected virtual void OnGimmickStay(SceneObject actor) { }

    protected virtual void OnGimmickExit(SceneObject actor)
    {
        if (_triggerLimitCount <= 0 || _triggeredCount < _triggerLimitCount) return;
        if (_keepLimit && UniqueId != "")
            EventDispatcher.I.RaiseEvent(new BattleGimmickDestroyEvent { GimmickId = UniqueId });
        Object.Destroy();
    }

    protected override void OnCreate()
    {
        if (_enableOnStageStart)
        {
            Enabled = false;
            Listeners.Add<BattleStageStartEvent>(_ => Enabled = true);
        }
        Listeners.Add<BattleGimmickDestroyEvent>(gone =>
        {
            if (UniqueId != "" && gone.GimmickId == UniqueId) Object.Destroy();
        });
    }

    protected override void OnDestroy() => Listeners.Dispose();
}

/// <summary>A gimmick that is touched through the collider of its object.</summary>
public abstract class CollisionGimmick : Gimmick, ITriggerEnter, ITriggerStay, ITriggerExit
{
    [Spare] public Collider? Collider => field ??= Get<Collider>();

    /// <summary>Only the character that the player steers counts.</summary>
    public static bool IsValidTarget(Collider other) => BattleManager.Instance is { } battle
        ? other.Object == battle.CurrentPlayer?.DamageTrigger?.Object
        : other.Object.GetAbove<CharacterUnitController>()?.PlayerInputClient is { Enabled: true };

    public void OnTriggerEnter(Collider other)
    {
        if (IsValidTarget(other)) OnGimmickEnter(other.Object);
    }

    public void OnTriggerStay(Collider other)
    {
        if (IsValidTarget(other)) OnGimmickStay(other.Object);
    }

    public void OnTriggerExit(Collider other)
    {
        if (IsValidTarget(other)) OnGimmickExit(other.Object);
    }
}
