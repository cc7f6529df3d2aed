using System.Numerics;

namespace Tarnel.Battle;

// Input, AI and hits only queue commands. Once a frame one of them is chosen and the others are dropped.
public abstract partial class UnitController
{
    /// <summary>Of two commands, the one whose state stands earlier wins.</summary>
    private static readonly UnitState[] OrderedTypes =
    [
        UnitState.Dead, UnitState.Change, UnitState.Down, UnitState.Stone, UnitState.KnockBack, UnitState.Stun,
        UnitState.Sleep, UnitState.Snowman, UnitState.Blackout, UnitState.UseItem, UnitState.UseSkill,
        UnitState.UseMagicSpecial, UnitState.Special, UnitState.Charge, UnitState.Attack, UnitState.Step,
        UnitState.Guard, UnitState.Move, UnitState.Turn, UnitState.Wait, UnitState.Appear, UnitState.Appeal,
        UnitState.EquipWeapon, UnitState.SheatheWeapon, UnitState.Invalid,
    ];

    private readonly Queue<StateCommand> _forceActionStateCommands = [];
    private readonly List<UnitState> _ignoreCommandUnitStates = [];

    // A walk is a command in every frame, so one serves for all.
    private readonly StateCommand _move = new(UnitState.Move);
    private StateCommand? _prevStateCommand;

    public List<StateCommand> StateCommands { get; } = [];

    /// <summary>This frame's; none in a frame in which nothing was queued.</summary>
    public StateCommand? CurrentStateCommand { get; private set; }

    /// <summary>What waits while the unit runs into range.</summary>
    public StateCommand? AutoRunReservedStateCommand { get; private set; }

    public Vector3 AutoRunThreshold { get; private set; }

    /// <summary>While it is set, the usual queue isn't looked at.</summary>
    public bool IsForceAction { get; private set; }

    /// <summary>Told of each further blow of a chain, for the other players.</summary>
    public Action<StateCommand>? OnChain { get; set; }

    public void AddStateCommand(UnitState state, bool boolValue = false, int intValue = 0, float floatValue = 0,
        Vector3 vectorValue = default, Action? callback = null) =>
        AddStateCommand(new StateCommand(state, boolValue, intValue, floatValue, vectorValue), callback);

    public void AddStateCommand(StateCommand command, Action? callback = null)
    {
        if (!command.IsForceAction && _ignoreCommandUnitStates.Contains(command.State)) return;
        if (callback is not null) command.CallBack.Add(callback);
        if (command.IsForceAction) _forceActionStateCommands.Enqueue(command);
        else StateCommands.Add(command);
    }

    /// <summary>Asks for one frame of walking or running.</summary>
    public void AddMoveCommand(bool isRun, float speed, Vector3 direction)
    {
        _move.Set(isRun, (int)MoveParamType.Relative, speed, direction);
        if (!StateCommands.Contains(_move)) AddStateCommand(_move);
    }

    public void SetStateCommand(UnitState state, bool boolValue, int intValue, float floatValue, Vector3 vectorValue) =>
        SetStateCommand(new StateCommand(state, boolValue, intValue, floatValue, vectorValue));

    public void SetStateCommand(StateCommand command) => CurrentStateCommand = _prevStateCommand = command;
    public void ClearStateCommands() => StateCommands.Clear();
    public void ClearCurrentStateCommand() => CurrentStateCommand = null;
    public void ClearIgnoreCommandUnitStates() => _ignoreCommandUnitStates.Clear();

    public void AddIgnoreCommandUnitState(UnitState state)
    {
        if (!_ignoreCommandUnitStates.Contains(state)) _ignoreCommandUnitStates.Add(state);
    }

    /// <summary>Forced changes go before all others; among equals the first that was queued wins.</summary>
    public StateCommand? GetTopPriorityCommand()
    {
        var (best, bestRank) = (default(StateCommand), int.MaxValue);
        foreach (var command in StateCommands)
        {
            var rank = Array.IndexOf(OrderedTypes, command.State) + (command.IsForceChange ? 0 : OrderedTypes.Length);
            if (rank < bestRank) (best, bestRank) = (command, rank);
        }
        return best;
    }

    public virtual void UpdateStateCommands()
    {
        if (_forceActionStateCommands.TryDequeue(out var forced))
        {
            DefaultLogger.Log($"[EnterForceAction] f:{World.Frame} {forced.GetStateLog()}");
            (IsForceAction, CurrentStateCommand) = (true, forced);
        }
        else if (!IsForceAction)
        {
            CurrentStateCommand = GetTopPriorityCommand();
        }
    }

    /// <summary>Whether the current command may begin in the present state.</summary>
    public virtual bool CanExecuteStateCommand() => false;

    public void ExitForceAction()
    {
        _forceActionStateCommands.Clear();
        if (!IsForceAction) return;
        DefaultLogger.Log($"[ExitForceAction] f:{World.Frame}");
        IsForceAction = false;
    }

    /// <summary>Remembers the current command, whose callbacks are due when its action ends.</summary>
    public void OnBeginAction() => _prevStateCommand = CurrentStateCommand;

    public void OnEndAction(UnitState type)
    {
        if (_prevStateCommand?.State != type) return;
        var ended = _prevStateCommand;
        _prevStateCommand = null;
        foreach (var callback in ended.CallBack) callback();
    }

    public void AddAutoRunReservedStateCommand(StateCommand command) => AutoRunReservedStateCommand = command;
    public bool HasAutoRunReservedStateCommand() => AutoRunReservedStateCommand is not null;
    public void ClearAutoRunReservedStateCommand() => AutoRunReservedStateCommand = null;

    public void DoAutoRunReservedStateCommand()
    {
        if (AutoRunReservedStateCommand is { } command) AddStateCommand(command);
        AutoRunReservedStateCommand = null;
    }

    /// <summary>Runs up to the target, and gives the command once that is so near.</summary>
    public void StartAutoRunCommand(StateCommand command, Vector3 distanceThreshold)
    {
        (AutoRunThreshold, AutoRunReservedStateCommand) = (distanceThreshold, command);
        ClearCurrentStateCommand();
        SetUnitState(UnitState.Move);
    }
}
