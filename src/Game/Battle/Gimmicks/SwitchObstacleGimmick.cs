namespace Tarnel.Battle;

/// <summary>A blow turns it, and with it all of the same id; that shows and hides parts of the field.</summary>
public sealed class SwitchObstacleGimmick : ObstacleGimmick
{
    /// <summary>Switches of this id turn by themselves, when a trap springs and when it is overcome.</summary>
    public const long TRAP_SWITCH_ID = 99;

    [Field] private readonly long _switchId = 0;
    [Field] private readonly bool _announce = false, _initialValue = false;

    /// <summary>Whoever goes on striking after it has turned doesn't undo what he has done.</summary>
    [Field] private readonly bool _turnsOnce = false;

    /// <summary>Those that are there once it has been turned, and those that are there before.</summary>
    [Field] private readonly List<SceneObject> _activeObjects = [], _negativeObjects = [];

    public override string UniqueId => $"Switch_{_switchId}";
    public override ObstacleStatus DefaultState => StatusOf(_initialValue);

    public bool IsTrap => _switchId == TRAP_SWITCH_ID;

    private bool IsOn => Info.status == ObstacleStatus.SwitchOn;

    protected override void OnCreate()
    {
        base.OnCreate();
        Listeners.Add<BattleSwitchEvent>(turn =>
        {
            if (turn.SwitchId == _switchId) Turn(turn.State == ObstacleStatus.SwitchOn);
        });
        if (IsTrap) Listeners.Add<BattleDeferredAppearEvent>(_ => Turn(true));
    }

    protected override void OnGoToNextStageEvent()
    {
        if (IsTrap && IsOn) Turn(false);
    }

    protected override void OnSetUp()
    {
        IsHittable = !_turnsOnce || IsOn == _initialValue;
        VisibleObjects();
        Play(IsOn ? "SideIdle" : "FrontIdle");
    }

    protected override void OnDamage(Damage damage)
    {
        EventDispatcher.I.RaiseEvent(new BattleSwitchEvent { SwitchId = _switchId, State = StatusOf(!IsOn) });
        if (_announce) BattleMessageEvent.TellNews("BattleMassage.Switch.Gimmick");
        if (IsCalmDeed(damage) && _activeObjects.Concat(_negativeObjects).FirstOrDefault() is { } moved)
            PlaceCamera.Glance(moved.Transform);
    }

    private static ObstacleStatus StatusOf(bool isOn) => isOn ? ObstacleStatus.SwitchOn : ObstacleStatus.SwitchOff;

    private void Turn(bool isOn)
    {
        (Info.status, IsHittable) = (StatusOf(isOn), false);
        VisibleObjects();
        Play(isOn ? "RightTurn" : "LeftTurn", OnSetUp);
    }

    private void VisibleObjects()
    {
        foreach (var part in _activeObjects) part.ActiveSelf = IsOn != _initialValue;
        foreach (var part in _negativeObjects) part.ActiveSelf = IsOn == _initialValue;
    }
}
