namespace Tarnel;

/// <summary>Keeps the state waiting for a routine, which begins anew with every visit.</summary>
public sealed class InitializeRoutineStateModule(Func<IEnumerator<Yield>> initializeFunc) : StateModule
{
    private Routine? _routine;

    public override bool isBusy => _routine is not { HasEnded: true };

    public override void OnStateBegin() => _routine = parent.StartRoutine(initializeFunc());

    public override void OnStateEnd()
    {
        _routine?.End();
        _routine = null;
    }
}
