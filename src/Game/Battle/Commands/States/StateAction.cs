namespace Tarnel.Battle;

/// <summary>
/// A node of a unit's third tree: carries out one state. By default the unit is idle again when the animation is over.
/// </summary>
public abstract class StateAction<TUnit> : UnitActionBehaviour<TUnit> where TUnit : UnitController
{
    protected StateCommand? Command => Controller.CurrentStateCommand;
    protected int ClipIndex => Animator.CurrentAnimation?.CurrentClipIndex() ?? -1;

    protected override void OnExecute()
    {
        if (Animator.IsPaused) Controller.SetIdleState();
    }

    protected void Play(AnimationType type, bool loops = false)
    {
        Controller.PlayAnimation(type);
        Animator.SetLoop(loops);
    }

    /// <summary>Takes the push of a knock-back, a down or a death from its command.</summary>
    protected void TakeImpact(StateCommand? command)
    {
        if (command is null) return;
        var own = Controller.Parameters;
        (own.ImpactDirection, own.ImpactX, own.ImpactY) =
            (command.VectorValue, command.IntValue, (int)command.FloatValue);
    }
}
