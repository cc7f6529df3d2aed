namespace Tarnel.Battle;

/// <summary>
/// Plays "Battle_Attack" of a number. Where it must be seen it waits until the unit can begin it, and no blow stops it but
/// one that ends a part of the fight or breaks a charge.
/// </summary>
public sealed class UnitIndexAttackCommandAction : CommandAction<UnitController>
{
    private bool _waitExecCommand;

    [Field] public int AttackIndex { get; set; }

    protected override void Order()
    {
        _waitExecCommand = IsForceAction()
            || (Controller.IsBoss && Object.Get<AIOption>() is { EventData.MustBeSeen: true });
        if (!_waitExecCommand) Attack();
    }

    protected override void Watch()
    {
        if (!_waitExecCommand) base.Watch();
        else if (Controller is { UnitState: UnitState.Attack, IsForceAction: true }) _waitExecCommand = false;
        // A state that refuses the command also drops it when it ends.
        else if (Controller is { IsHelpless: false } and not { IsForceAction: true, CurrentStateCommand: not null })
        {
            Attack();
        }
    }

    protected override void OnEnd() => Controller.ExitForceAction();

    private void Attack() => Controller.AddStateCommand(
        new StateCommand(UnitState.Attack, intValue: AttackIndex, vectorValue: StateCommand.AllClips)
        {
            IsForceAction = _waitExecCommand,
        });
}

/// <summary>Plays only some clips of an attack; -1 leaves an end open.</summary>
public sealed class UnitIndexClipAttackCommandAction : CommandAction<UnitController>
{
    [Field] public int AttackIndex { get; set; }
    [Field] public int StartClipIndex { get; set; } = -1;
    [Field] public int EndClipIndex { get; set; } = -1;

    protected override void Order() => Controller.AddStateCommand(
        UnitState.Attack, false, AttackIndex, 0, new Vector3(StartClipIndex, EndClipIndex, 0));
}

/// <summary>An attack that goes over into another with its first hit.</summary>
public sealed class UnitHitSwitchIndexAttackCommandAction : CommandAction<UnitController>
{
    private bool _waitHitClear, _hasSwitched;

    [Field] public int AttackIndex { get; set; }
    [Field] public int SwitchAttackIndex { get; set; }

    protected override void Order()
    {
        Attack(AttackIndex);
        (_waitHitClear, _hasSwitched) = (Controller.IsHit(), false);
    }

    protected override void Watch()
    {
        // The hits of the attack before stay listed until this one begins.
        _waitHitClear &= Controller.IsHit();
        if (!_waitHitClear && !_hasSwitched && Controller.IsHit())
        {
            _hasSwitched = true;
            Attack(SwitchAttackIndex);
        }
        base.Watch();
    }

    private void Attack(int index) =>
        Controller.AddStateCommand(UnitState.Attack, false, index, 0, StateCommand.AllClips);
}

/// <summary>Lurks in the first loop of an animation until an opponent comes near, or hits it.</summary>
public sealed class EnemyTerritoryInvasionCommandAction : CommandAction<EnemyUnitController>
{
    private StateCommand _command = null!;

    [Field] public UnitState UnitState { get; set; } = UnitState.Attack;
    [Field] public bool Flag { get; set; }
    [Field] public int Index { get; set; }
    [Field] public float Value { get; set; }
    [Field] public Vector3 Vec { get; set; } = StateCommand.AllClips;
    [Field] public bool IsExitByDamage { get; set; }
    [Field] public float FindInterval { get; set; } = 1f / 12;

    protected override void Order()
    {
        AiController!.Targets.FindTarget();
        _command = new StateCommand(UnitState, Flag, Index, Value, Vec);
    }

    protected override void Watch()
    {
        if (Controller.UnitState != UnitState) Controller.AddStateCommand(_command);
        else HoldLoop(0, true);
        if (Every(FindInterval)) AiController!.Targets.FindTarget();
        // The hit stop of the blow has held this tree in the frame of the damage.
        var isHurt = Controller.IsDamage || Controller.Parameters.CurrentHpRatio() < 1;
        if (isHurt && Controller.IsMimicry) Controller.StopMimic();
        if (AiController!.Targets.IsTerritoryInvasion(Controller.TargetController) || (IsExitByDamage && isHurt)) Finish();
    }

    protected override void OnEnd()
    {
        if (Controller.UnitState == UnitState) HoldLoop(0, false);
    }
}
