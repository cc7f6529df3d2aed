namespace Tarnel.Battle;

/// <summary>What a unit has been told to do.</summary>
public sealed class CommandQueue
{
    // A walk is a command in every frame, so one serves for all.
    internal readonly StateCommand Move = new(UnitState.Move);
    internal readonly Queue<StateCommand> Forced = [];
    internal readonly List<UnitState> Ignored = [];
    internal readonly List<StateCommand> Waiting = [];
    internal StateCommand? Current, Previous, Reserved;
    internal Vector3 ReservedReach;
    internal bool IsForced;
}

/// <summary>
/// Input, AI and hits only queue commands. Once a frame one of them is chosen and the others are dropped.
/// </summary>
public static class UnitCommands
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

    extension(UnitController unit)
    {
        public List<StateCommand> StateCommands => unit.Commands.Waiting;

        /// <summary>This frame's; none in a frame in which nothing was queued.</summary>
        public StateCommand? CurrentStateCommand => unit.Commands.Current;

        /// <summary>What waits while the unit runs into range.</summary>
        public StateCommand? AutoRunReservedStateCommand => unit.Commands.Reserved;

        public Vector3 AutoRunThreshold => unit.Commands.ReservedReach;

        /// <summary>While it is set, the usual queue isn't looked at.</summary>
        public bool IsForceAction => unit.Commands.IsForced;

        public void AddStateCommand(UnitState state, bool boolValue = false, int intValue = 0, float floatValue = 0,
            Vector3 vectorValue = default, Action? callback = null) =>
            unit.AddStateCommand(new StateCommand(state, boolValue, intValue, floatValue, vectorValue), callback);

        public void AddStateCommand(StateCommand command, Action? callback = null)
        {
            if (!command.IsForceAction && unit.Commands.Ignored.Contains(command.State)) return;
            if (callback is not null) command.CallBack.Add(callback);
            if (command.IsForceAction) unit.Commands.Forced.Enqueue(command);
            else unit.StateCommands.Add(command);
        }

        /// <summary>Asks for one frame of walking or running.</summary>
        public void AddMoveCommand(bool isRun, float speed, Vector3 direction)
        {
            var move = unit.Commands.Move;
            move.Set(isRun, (int)MoveParamType.Relative, speed, direction);
            if (!unit.StateCommands.Contains(move)) unit.AddStateCommand(move);
        }

        public void SetStateCommand(
            UnitState state, bool boolValue, int intValue, float floatValue, Vector3 vectorValue) =>
            unit.SetStateCommand(new StateCommand(state, boolValue, intValue, floatValue, vectorValue));

        public void SetStateCommand(StateCommand command) =>
            unit.Commands.Current = unit.Commands.Previous = command;

        public void ClearStateCommands() => unit.StateCommands.Clear();
        public void ClearCurrentStateCommand() => unit.Commands.Current = null;
        public void ClearIgnoreCommandUnitStates() => unit.Commands.Ignored.Clear();

        public void AddIgnoreCommandUnitState(UnitState state)
        {
            if (!unit.Commands.Ignored.Contains(state)) unit.Commands.Ignored.Add(state);
        }

        /// <summary>Forced changes go before all others; among equals the first that was queued wins.</summary>
        public StateCommand? GetTopPriorityCommand()
        {
            var (best, bestRank) = (default(StateCommand), int.MaxValue);
            foreach (var command in unit.StateCommands)
            {
                var rank = Array.IndexOf(OrderedTypes, command.State) + (command.IsForceChange ? 0 : OrderedTypes.Length);
                if (rank < bestRank) (best, bestRank) = (command, rank);
            }
            return best;
        }

        public void ExitForceAction()
        {
            unit.Commands.Forced.Clear();
            if (!unit.IsForceAction) return;
            DefaultLogger.Log($"[ExitForceAction] f:{unit.World.Frame}");
            unit.Commands.IsForced = false;
        }

        /// <summary>Remembers the current command, whose callbacks are due when its action ends.</summary>
        public void OnBeginAction() => unit.Commands.Previous = unit.Commands.Current;

        public void OnEndAction(UnitState type)
        {
            if (unit.Commands.Previous is not { } ended || ended.State != type) return;
            unit.Commands.Previous = null;
            foreach (var callback in ended.CallBack) callback();
        }

        [Spare] public void AddAutoRunReservedStateCommand(StateCommand command) => unit.Commands.Reserved = command;
        public bool HasAutoRunReservedStateCommand() => unit.Commands.Reserved is not null;
        public void ClearAutoRunReservedStateCommand() => unit.Commands.Reserved = null;

        public void DoAutoRunReservedStateCommand()
        {
            if (unit.Commands.Reserved is { } command) unit.AddStateCommand(command);
            unit.Commands.Reserved = null;
        }

        /// <summary>Runs up to the target, and gives the command once that is so near.</summary>
        public void StartAutoRunCommand(StateCommand command, Vector3 distanceThreshold)
        {
            (unit.Commands.ReservedReach, unit.Commands.Reserved) = (distanceThreshold, command);
            unit.ClearCurrentStateCommand();
            unit.SetUnitState(UnitState.Move);
        }
    }
}
