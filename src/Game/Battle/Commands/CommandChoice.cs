namespace Tarnel.Battle;

// The nodes of a unit's second tree, which turns the frame's command into its state.

/// <summary>Chooses an enemy's command and drops the others.</summary>
public sealed class StateCommandUpdateService : TreeService
{
    private UnitController? Controller => field ??= Object.GetAbove<UnitController>();

    protected override void OnUpdate()
    {
        Controller?.UpdateStateCommands();
        Controller?.ClearStateCommands();
    }
}

public sealed class UnitSetCurrentUnitStateCommandAction : InstantAction
{
    protected override void OnStart()
    {
        if (Controller.CurrentStateCommand is { } command) Controller.SetUnitState(command.State);
    }
}

public sealed class UnitForceChangeUnitStateCommandAction : InstantAction
{
    protected override void OnStart()
    {
        if (Controller.CurrentStateCommand is { IsForceChange: true } command) Controller.SetUnitState(command.State);
    }
}

/// <summary>Does all of it for a character. With move assist, the player's first runs into range.</summary>
public sealed class CharacterSetCurrentUnitStateCommandAction : UnitActionBehaviour<CharacterUnitController>
{
    protected override void OnExecute()
    {
        var unit = Controller;
        unit.UpdateStateCommands();
        unit.ClearStateCommands();
        if (!unit.CanExecuteStateCommand() || unit.CurrentStateCommand is not { } command) return;
        UnitLogger.Log($"[CommandAction]{unit.World.Frame}:{unit.Object.Name}:{unit.UnitState} -> {command.State}");
        if (command == unit.BufferedCommandController.BufferedCommand) unit.BufferedCommandController.Clear();
        if (unit.IsTooLateFor(command)) return;
        // A special on coming in and a whip's charged blow bring the character to the target themselves.
        if (unit.IsControlled && AiController is { MoveAssistEnabled: true } ai && !command.IsForceChange
            && CharacterUnitUtils.NeedAutoRun(ai, unit, command.State))
        {
            unit.StartAutoRunCommand(command, CharacterUnitUtils.GetDistanceThreshold(ai, unit, command.State, 1));
        }
        else
        {
            unit.SetUnitState(command.State);
        }
    }
}

public static class CharacterUnitUtils
{
    /// <summary>How near its target must be, along x and z, for a blow of its chain or its current command.</summary>
    public static Vector3 GetDistanceThreshold(
        AIController? ai, CharacterUnitController unit, UnitState state, int attackLevel)
    {
        int? level = state switch
        {
            UnitState.Attack => attackLevel,
            UnitState.UseSkill => unit.CurrentStateCommand?.IntValue ?? 1,
            UnitState.UseMagicSpecial => unit.MagicSpecialLevel switch { < 10 => 1, < 13 => 2, _ => 3 },
            UnitState.Special => 1,
            _ => null,
        };
        return ai is null || level is null ? new Vector3(1, 0, 1) : ai.Targets.GetRange(state, level.Value).AtHeight();
    }

    /// <summary>What has no range, such as a skill that heals, is used on the spot.</summary>
    public static bool NeedAutoRun(AIController? ai, CharacterUnitController unit, UnitState state) =>
        ai?.Targets.HasRange(state) == true && unit.HasTarget()
        && GetDistanceThreshold(ai, unit, state, 1) is var reach && reach != Vector3.Zero
        && !unit.IsTargetWithin(reach);
}
