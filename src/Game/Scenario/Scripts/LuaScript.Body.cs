using Lua;

namespace Tarnel;

// A body that is marked as a coroutine: it runs up to each wait that it yields, and goes on when that has ended.
public sealed partial class LuaScript
{
    /// <summary>Waits that end at once take no frame, but a loop of them must not hold the frame.</summary>
    private const int MostWaitsInAFrame = 2000;

    // Not a local of the routine: that ends when the script is paused, and the body goes on afterwards.
    private LuaState? _coroutine;
    private bool _hasEnded;

    [Scripted] public void PauseScript() => Object.ActiveSelf = false;

    /// <summary>The body goes on after a tap, behind the wait in which it was paused.</summary>
    [Scripted] public void ResumeScript() => Object.ActiveSelf = true;

    /// <summary>Runs a routine beside the body. Its failure is the script's.</summary>
    internal Routine Start(IEnumerator<Yield> steps) => StartRoutine(Watched(steps));

    protected override void OnEnable()
    {
        if (_coroutine is not null) StartRoutine(RunBody(LuaMethods.LuaCoreMethod.WaitForScreenTap()));
    }

    private void StartBody(LuaText body)
    {
        _coroutine = Environment.CreateCoroutine(Environment.Compile(body));
        StartRoutine(RunBody(null));
    }

    private IEnumerator<Yield> RunBody(IEnumerator<Yield>? wait)
    {
        for (var waits = 0; ; waits++)
        {
            for (; wait is not null && Step(wait); waits = 0) yield return wait.Current;
            if (waits > 0 && waits % MostWaitsInAFrame == 0) yield return Yield.NextFrame;
            if (!TryResume(out wait)) yield break;
        }
    }

    private IEnumerator<Yield> Watched(IEnumerator<Yield> steps)
    {
        while (Step(steps)) yield return steps.Current;
    }

    private bool TryResume(out IEnumerator<Yield>? wait)
    {
        wait = null;
        if (_coroutine is null || _lua is null || !IsRunning) return false;
        try
        {
            if (_lua.Resume(_coroutine, out var awaited))
            {
                LuaValues.TryRead(awaited, typeof(IEnumerator<Yield>), out var steps);
                wait = steps as IEnumerator<Yield> ?? Routines.Frames(1);
                return IsRunning;
            }
            (_coroutine, _hasEnded) = (null, true);
        }
        catch (LuaScriptException fault)
        {
            Fail(fault);
        }
        return false;
    }

    private bool Step(IEnumerator<Yield> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception e)
        {
            Fail(LuaScriptException.From(e, LuaPlace.Of(_coroutine?.GetTraceback()) ?? new(scriptPath, 1)));
            return false;
        }
    }
}
