namespace Tarnel.Battle;

/// <summary>
/// A switch of members: one steps back and fades, the other steps in. With full charge points and an enemy in reach,
/// the one who comes in begins with its special attack instead.
/// </summary>
public sealed class CharacterChangeStateAction : StateAction<CharacterUnitController>
{
    private const float FadeTime = 0.5f, FadeOutDelay = 0.25f, StepFrames = 24, SpecialShowTime = 0.1f;

    private bool _isComingIn, _isSwitchSpecial;
    private float _elapsed;

    protected override void OnStart()
    {
        var unit = Controller;
        if (Command is not { State: UnitState.Change } command)
        {
            _isComingIn = true;
            unit.SetIdleState();
            return;
        }
        (_isComingIn, _elapsed, unit.IsAirDamage) = (command.BoolValue, 0, false);
        unit.SetInertia(default);
        unit.SetShadow(_isComingIn, FadeTime);
        unit.SetDirection((Direction)command.IntValue);
        unit.SetPositionOnSafe(command.VectorValue with { Y = 0 });
        // The number says that the other has fallen, the height that it was stepping back.
        _isSwitchSpecial = _isComingIn && command.FloatValue <= 0 && TrySwitchSpecial(command.VectorValue.Y > 0);
        if (_isSwitchSpecial) unit.SetIdleState();
        else Play(_isComingIn ? AnimationType.StepForward : AnimationType.StepBackward);
    }

    protected override void OnExecute()
    {
        if (Controller.UnitState != UnitState.Change) return;
        _elapsed += FrameTime;
        Controller.SetAlpha(
            Math.Clamp(_isComingIn ? _elapsed / FadeTime : 1 - (_elapsed - FadeOutDelay) / FadeTime, 0, 1));
        if (Animator.IsPaused) Controller.SetIdleState();
        else if (_isComingIn) Controller.StepForward();
        else Controller.StepBackward();
    }

    protected override void OnEnd()
    {
        var unit = Controller;
        unit.DisableMove = unit.SuperArmor = false;
        unit.ClearIgnoreCommandUnitStates();
        unit.SetAlpha(_isComingIn && !_isSwitchSpecial ? 1 : 0);
        // The special shows the character itself; this is for one that is never begun.
        if (_isSwitchSpecial) unit.World.Tweens.Call(unit, SpecialShowTime, () => unit.SetAlpha(1));
        _isSwitchSpecial = false;
    }

    private bool TrySwitchSpecial(bool isBackStep)
    {
        var unit = Controller;
        if (unit.SwitchSpecial is not { } special
            || unit.BattleTeamData?.PrevActiveMember is not
                { IsDead: false, Ctrl.TargetController: { IsEnemy: true } target }
            || !BattleManager.Instance!.CanSpecial(unit.Object))
        {
            return false;
        }
        var body = target.CollisionCollider?.Bounds.Extents ?? default;
        var arrival = unit.Position + unit.DirectionVector * StepFrames * unit.StepForwardSpeed;
        if (!Penetration.ComputePenetrationXZ(special.SearchLength, arrival, body, target.Position)
            || !unit.TrySwitchSpecial())
        {
            return false;
        }
        unit.SetTargetObject(target);
        unit.SetKeepTargetTimeRemain(1);
        if (special.UseMove)
        {
            if (isBackStep) unit.SwitchDirection();
            var offset =
                special.OffsetPosition with { X = (special.OffsetPosition.X - body.X) * unit.DirectionVector.X };
            unit.SetPositionOnSafe(target.Position with { Y = 0 } + offset);
        }
        unit.AutoDirection(force: true);
        return true;
    }
}
