namespace Tarnel.Battle;

/// <summary>What a character's blows and techniques share.</summary>
public abstract class CharacterStateAction : StateAction<CharacterUnitController>
{
    /// <summary>Fists get faster with the combo.</summary>
    protected float MotionSpeed => Controller.WeaponType == WeaponType.Glove && BattleManager.Instance is { } battle
        ? battle.BattleSettings.GetComboCountSpeedRate(battle.Combo.ComboCount)
        : 1;

    protected override void OnExecute()
    {
        StepToStand();
        base.OnExecute();
    }

    protected void StepToStand()
    {
        if (Controller.IsPlayerCharacter) Controller.StepToStand();
    }

    /// <summary>Faces the target and forgets whom it has hit.</summary>
    protected void TakeAim()
    {
        if (Controller.NeedDirectionToTarget()) Controller.SwitchDirection();
        Controller.ClearHit();
        Controller.ClearAttackTriggers();
    }

    protected void TellBegun(AttackGroup group)
    {
        if (Controller.IsPlayerCharacter) BattleManager.Instance!.Lead();
        EventDispatcher.I.RaiseEvent(
            new BattleAttackGroupByActiveConditionEvent { AttackGroup = group, CharacterUnitController = Controller });
    }
}

/// <summary>The chain of blows. A further tap during one is kept, and the next begins with its second clip.</summary>
public sealed class CharacterAttackStateAction : CharacterStateAction
{
    public const int WhipChargeAttackIndex = 4;

    /// <summary>So many metres a blow can take its fighter into the depth, to where its target stands.</summary>
    public const float LongestStep = 1.2f;

    private StateCommand? _taken;
    private int _attackIndex;
    private bool _isChain;

    /// <summary>What is left of the blow's step into the depth.</summary>
    private float _stepLeft;

    [Field] public int AttackLimit { get; set; } = 3;

    /// <summary>An AI breaks off where a blow is announced; a player's taps are his own affair.</summary>
    private bool GoesOnByItself => Controller.IsForceChain && !Controller.IsInsidePrediction();

    private bool IsWhipCharge => _attackIndex == WhipChargeAttackIndex && Controller.WeaponType == WeaponType.Whip;

    protected override void OnStart()
    {
        if (Controller.IsPlayerCharacter) Command?.VectorValue = Controller.FindStepToTarget();
        Begin();
    }

    private void Begin()
    {
        (_taken, _attackIndex, _isChain) = (Command, Math.Max(Command?.IntValue ?? 1, 1), false);
        if (_attackIndex == 1) Controller.ChainCount++;
        _stepLeft = Math.Clamp(Command?.VectorValue.Z ?? 0, -LongestStep, LongestStep);
        Controller.ChargeRatio = Command is { FloatValue: > 0 and var held } ? held : 1;
        TakeAim();
        Controller.ApplyFramingCameraSetting(true);
        Controller.PlayAnimation(_attackIndex switch
        {
            2 => AnimationType.Attack2,
            3 => AnimationType.Attack3,
            _ => IsWhipCharge ? AnimationType.Attack4 : AnimationType.Attack1,
        }, 0, MotionSpeed);
        TellBegun(AttackGroup.Normal);
    }

    protected override void OnExecute()
    {
        StepToStand();
        if (Command is { State: UnitState.Attack } command && command != _taken)
        {
            if (command.IntValue > _attackIndex)
            {
                // It has begun, and with it the tap that asked for it is used up.
                Controller.BufferedCommandController.Clear();
                Begin();
            }
            else
            {
                _isChain = true;
            }
        }
        if (Animator.IsPaused) Controller.SetIdleState();
        else if (ClipIndex < 1) StepToTarget();
        else if (IsWhipCharge) PullToWhatWasHit();
        else if ((_isChain || GoesOnByItself) && _attackIndex < AttackLimit) Chain();
    }

    protected override void OnEnd()
    {
        Controller.ChargeRatio = 1;
        Controller.ClearAttackTriggers();
        Controller.ApplyFramingCameraSetting(false);
    }

    /// <summary>At a run, until it strikes. Its likenesses in other players' games take the same step.</summary>
    private void StepToTarget()
    {
        if (_stepLeft == 0 || Controller.IsHit()) return;
        var before = Controller.Position.Z;
        var speed = Math.Min(Controller.RunSpeed, MathF.Abs(_stepLeft) / UnitController.DepthSpeed);
        Controller.MoveInternal(Vector3.UnitZ * MathF.CopySign(speed, _stepLeft));
        _stepLeft -= Controller.Position.Z - before;
    }

    /// <summary>With move assist, a target that is out of reach ends the chain, and a new one runs after it.</summary>
    private void Chain()
    {
        var reach =
            CharacterUnitUtils.GetDistanceThreshold(AiController, Controller, UnitState.Attack, _attackIndex + 1);
        if (AiController is not { MoveAssistEnabled: true } || Controller.TargetController is null
            || Controller.IsTargetWithin(reach))
        {
            var next = new StateCommand(
                UnitState.Attack, intValue: _attackIndex + 1, vectorValue: Controller.FindStepToTarget());
            Controller.AddStateCommand(next);
            Controller.OnChain?.Invoke(next);
        }
        else if (_isChain && !Controller.HasBufferedCommand)
        {
            Controller.BufferedCommandController.Register(new StateCommand(UnitState.Attack, intValue: 1));
        }
    }

    private void PullToWhatWasHit()
    {
        var unit = Controller;
        // Not this frame's hits: their hit stop holds this tree.
        foreach (var record in BattleManager.Instance?.Enemies ?? [])
        {
            if (record.Ctrl is not { IsDestroyed: false } enemy || !unit.IsHitted(enemy)) continue;
            var beyond = (enemy.CollisionCollider?.Bounds.Extents.X ?? 0) + (Settings?.WhipStepOffset ?? 0);
            var place = new Vector3(enemy.Position.X + beyond * unit.DirectionVector.X, 0, unit.Position.Z);
            unit.AddStateCommand(new StateCommand(UnitState.Step, true, vectorValue: place) { IsForceChange = true });
            return;
        }
    }
}

/// <summary>
/// While the press lasts, an axe gathers charge points and a whip readies its long lash. Either grows by visible steps.
/// </summary>
public sealed class CharacterChargeStateAction : CharacterStateAction
{
    private const long StepsEffectId = 10500000000173;
    private const int LoopClip = 1;
    private const float EffectFadeTime = 0.45f;

    private ISoundHandler? _sound;
    private float _chargeTime, _heldFor;
    private int _steps;
    private bool _whipCharged;

    protected override void OnStart()
    {
        Play(AnimationType.Charge);
        HoldLoop(0, true);
        Controller.DestroyVfx(StepsEffectId);
        Controller.PlayVfx(StepsEffectId);
        Controller.PlaySe("BTL_SYS_SPECIAL_CHARGE01", false);
        _sound = Controller.PlaySe("BTL_SYS_SPECIAL_CHARGE02", false);
        (_chargeTime, _heldFor, _steps, _whipCharged) = (0, 0, 0, false);
    }

    protected override void OnExecute()
    {
        _chargeTime += FrameTime;
        if (ClipIndex == LoopClip)
        {
            _heldFor += FrameTime;
            if (BattleManager.Instance is { } battle) Gather(battle, battle.BattleSettings);
            if (!Controller.ForceCharge && Command?.State != UnitState.Charge) Release();
        }
        base.OnExecute();
    }

    protected override void OnEnd()
    {
        _sound?.Dispose();
        _sound = null;
        EndStepsEffect();
        Controller.ChargeRatio = 1;
    }

    private void Gather(BattleManager battle, BattleSettings settings)
    {
        if (_steps < settings.ChargeSteps.Count && _heldFor >= settings.ChargeSteps[_steps].Seconds)
        {
            var step = settings.ChargeSteps[_steps++];
            Controller.TriggerVfx(StepsEffectId, step.EffectTrigger);
            Controller.PlaySe(step.CueName, false);
        }
        var onePoint = settings.ChargeMaxTime / settings.MaxChargePoint;
        if (Controller.WeaponType == WeaponType.Axe && _chargeTime > onePoint)
        {
            var points = (int)(_chargeTime / onePoint);
            battle.ChargePoint(Controller, points, subBonus: true);
            _chargeTime -= points * onePoint;
        }
        else if (Controller.WeaponType == WeaponType.Whip && !_whipCharged
            && _chargeTime > settings.WhipChargeAttackTime)
        {
            _whipCharged = true;
        }
    }

    private void EndStepsEffect()
    {
        Controller.TriggerVfx(StepsEffectId, "UnlockLoop");
        Controller.ReserveDestroyVfx(StepsEffectId, EffectFadeTime);
    }

    private void Release()
    {
        HoldLoop(0, false);
        EndStepsEffect();
        Controller.ClearHit();
        Controller.ChargeRatio = _steps > 0 ? Settings!.ChargeSteps[_steps - 1].Ratio : 1;
        if (Controller.WeaponType == WeaponType.Axe) Animator.CurrentAnimation?.GotoCurrentClipEnd();
        if (!_whipCharged) return;
        const int lash = CharacterAttackStateAction.WhipChargeAttackIndex;
        Controller.AddStateCommand(
            new StateCommand(UnitState.Attack, false, lash, Controller.ChargeRatio) { IsForceChange = true });
    }
}
