namespace Tarnel.Battle;

/// <summary>
/// A node of an AI's action: gives its unit commands and runs until its purpose is reached, by default until the unit
/// is idle again. An interrupt ends it with success.
/// </summary>
public abstract class CommandAction<TUnit> : UnitActionBehaviour<TUnit> where TUnit : UnitController
{
    private readonly StateCommand _forceWaitCommand = new(UnitState.Wait) { IsForceChange = true };

    /// <summary>Seconds since its start, this frame included.</summary>
    protected float Elapsed { get; set; }

    protected sealed override void OnStart()
    {
        Elapsed = 0;
        if (!IsInterrupt()) Order();
    }

    protected sealed override void OnExecute()
    {
        if (IsInterrupt())
        {
            ForceIdle();
            AiLogger.Log($"{AiController?.Tag}INTERRUPT SKIP COMMAND : {GetType().FullName}");
            Finish();
            return;
        }
        Elapsed += FrameTime;
        Watch();
    }

    protected virtual void Order() { }

    protected virtual void Watch()
    {
        if (Controller.IsIdle) Finish();
    }

    /// <summary>Nobody gets up, wakes or returns from the dead because an AI has changed its mind.</summary>
    protected void ForceIdle()
    {
        if (Controller.IsHelpless || (Controller.IsCharacter && Controller.UnitState == UnitState.KnockBack)) return;
        Controller.SetIdleState();
        Controller.AddStateCommand(_forceWaitCommand);
    }

    protected void Move(bool isRun, Vector3 direction) => Controller.AddMoveCommand(
        isRun, isRun ? Controller.RunSpeed : Controller.WalkSpeed, (direction with { Y = 0 }).Normalized());

    /// <summary>Heads for a place around what is in the way, and slows down so as not to pass it.</summary>
    protected void MoveTo(bool isRun, Vector3 place)
    {
        var way = (Navigation.GetNextCorner(Controller.Position, place) - Controller.Position) with { Y = 0 };
        var speed = isRun ? Controller.RunSpeed : Controller.WalkSpeed;
        Controller.AddMoveCommand(isRun, Math.Min(speed, way.Length()), way.Normalized());
    }

    /// <summary>True once in so many seconds.</summary>
    protected bool Every(float seconds) => (int)(Elapsed / seconds) > (int)((Elapsed - FrameTime) / seconds);
}
