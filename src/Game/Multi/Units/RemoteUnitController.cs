namespace Tarnel;

/// <summary>
/// Joins a unit of a battle to its likenesses in the other players' games. Its owner's game decides what the unit does
/// and tells the others; there it is a mirror, which obeys nobody else.
/// </summary>
public abstract partial class RemoteUnitController : Component, IUpdate, ILateUpdate, IRoomInstantiated, IRoomOwnership
{
    /// <summary>Seconds after which one without health falls by itself, if no news of its death comes.</summary>
    private const float DeadCheckStartTime = 1;

    private const float FarthestPlace = 1000;

    /// <summary>Several times what anybody has in a fight.</summary>
    private const int MostEfficacies = 200;

    private RoomView[] _childRoomnetViews = [];
    private PositionSynchronizer? _place;
    private UnitState _toldState;
    private StateCommand? _toldCommand;
    private UnitController? _toldTarget;
    private float _deadElapsedTime;

    public UnitController? UnitController { get; private set; }
    protected AIController? AiController { get; private set; }

    /// <summary>Whether it has found its unit.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether its unit mirrors one that lives in another player's game.</summary>
    public bool IsRemoteControlledMode { get; private set; }

    /// <summary>Whether it tells the others what its unit does.</summary>
    public bool IsSyncing { get; private set; }

    public RoomView View => field ??= Get<RoomView>()!;

    /// <summary>Whether the running call is one that a mirror obeys.</summary>
    protected bool IsToldByOwner =>
        IsRemoteControlledMode && View.CallerActorNumber == View.OwnerActorNumber && UnitController.Exists();

    /// <summary>Finds the unit that the room's master has made this for.</summary>
    public abstract void OnRoomInstantiate(RoomView view);

    /// <summary>The room grants whom a unit belongs to without asking its owner.</summary>
    public void OnOwnershipRequest(RoomView view, RoomPlayer player) { }

    public void OnOwnershipTransferred(RoomView view, int previousOwner)
    {
        if (view == View && IsInitialized) Control(View.IsMine);
    }

    public void Update()
    {
        if (!IsInitialized || !UnitController.Exists()) return;
        if (IsRemoteControlledMode) CheckLocalDeath(UnitController);
        OnUpdate();
    }

    /// <summary>After the unit's step, when its state of this frame is settled.</summary>
    public void LateUpdate()
    {
        if (IsSyncing && Roomnet.InRoom && UnitController.Exists()) Observe(UnitController);
    }

    /// <summary>Both modes set their switches anew, so that it may be called at any time.</summary>
    public virtual void SetRemoteControlledMode(bool active)
    {
        IsRemoteControlledMode = active;
        if (!UnitController.Exists()) return;
        UnitController.DisableParametersUpdate = UnitController.DisableAttack = UnitController.DisableDamage = active;
        UnitController.DisableDirectionSupport = UnitController.DisableTargetSelectSupport = active;
        UnitController.IsForceMove = active;
    }

    protected void Bind(UnitController unit, AIController? ai, SceneObject holder, string name)
    {
        (UnitController, AiController) = (unit, ai);
        Object.SetParent(holder);
        Object.Name += name;
        _childRoomnetViews = [.. Object.Children.Select(child => child.Get<RoomView>()).OfType<RoomView>()];
        _place = Object.GetBelow<PositionSynchronizer>().FirstOrDefault();
    }

    /// <param name="isOwn">Whether the unit is to live in this game.</param>
    protected void Begin(bool isOwn)
    {
        if (isOwn) RequestOwnerships();
        Control(isOwn);
        IsInitialized = true;
    }

    protected override void OnEnable()
    {
        if (IsInitialized) Control(View.IsMine);
    }

    /// <summary>Without a room every unit lives here.</summary>
    protected override void OnDisable()
    {
        IsSyncing = false;
        if (World.IsClosing || !IsInitialized || !UnitController.Exists()) return;
        Ignore(UnitController);
        SetRemoteControlledMode(false);
    }

    protected virtual void OnUpdate() { }

    /// <summary>Sets what the unit is to report.</summary>
    protected virtual void Listen(UnitController unit, bool isOwn)
    {
        unit.OnEfficacyAdded = SendAddedEfficacy;
        if (!isOwn) return;
        unit.OnEfficacyUpdated = SendUpdatedEfficacy;
        unit.OnAilmentEfficacyRemoved = _ => View.Call(nameof(SetRemovedAilmentEfficacy), RoomReceivers.Others);
    }

    protected virtual void Ignore(UnitController unit)
    {
        (unit.OnEfficacyAdded, unit.OnEfficacyUpdated, unit.OnAilmentEfficacyRemoved) = (null, null, null);
        (unit.OnDamage, unit.OnRecoveryHp) = (null, null);
    }

    /// <summary>Tells the others what has changed since the last frame.</summary>
    protected virtual void Observe(UnitController unit)
    {
        var command = unit.CurrentStateCommand is { } current && current.State == unit.UnitState ? current : null;
        // A further blow that throws one who is down already is news too.
        var isThrown = command is { State: UnitState.Down or UnitState.KnockBack } && command != _toldCommand;
        if (unit.UnitState != _toldState || isThrown)
        {
            (_toldState, _toldCommand) = (unit.UnitState, command);
            SendUnitState(command ?? new StateCommand(_toldState));
        }
        if (unit.TargetController == _toldTarget) return;
        _toldTarget = unit.TargetController;
        SendTarget(_toldTarget);
    }

    protected abstract void SendTarget(UnitController? target);

    /// <summary>The unit has come here in the middle of a battle, and needs a mind.</summary>
    protected abstract void TakeOver(BattleManager battle);

    private void RequestOwnerships()
    {
        View.RequestOwnership();
        foreach (var view in _childRoomnetViews) view.RequestOwnership();
    }

    private void Control(bool isOwn)
    {
        if (!UnitController.Exists()) return;
        var comesHere = isOwn && IsRemoteControlledMode;
        SetRemoteControlledMode(!isOwn);
        Ignore(UnitController);
        Listen(UnitController, isOwn);
        if (isOwn && !IsSyncing)
            (_toldState, _toldTarget) = (UnitController.UnitState, UnitController.TargetController);
        IsSyncing = isOwn;
        if (!isOwn) AiController?.Pause();
        if (comesHere && BattleManager.Instance is { InQuest: true } battle) TakeOver(battle);
    }

    private void CheckLocalDeath(UnitController unit)
    {
        if (!unit.ShouldDead)
        {
            _deadElapsedTime = 0;
        }
        else if ((_deadElapsedTime += BattleClocks.Root.Delta) > DeadCheckStartTime)
        {
            DefaultLogger.LogWarning($"{unit.Object.Name}:現在の状態:{unit.UnitState} -> 強制死亡 "
                + $"isSuicide={unit.Parameters.IsSuicide}");
            Command(unit, new StateCommand(UnitState.Dead, unit.Parameters.IsSuicide));
        }
    }

    /// <summary>It goes before all that the unit was about to do here.</summary>
    private static void Command(UnitController unit, StateCommand command)
    {
        command.IsForceChange = true;
        unit.ClearStateCommands();
        unit.AddStateCommand(command);
    }

    private static bool IsPlace(Vector3 position) => Vector3.Abs(position) is var far
        && far.X < FarthestPlace && far.Y < FarthestPlace && far.Z < FarthestPlace;
}
