using System.Diagnostics.CodeAnalysis;
using Lua;

namespace Tarnel;

// A body that is marked as a coroutine: it runs up to each wait that it yields, and goes on when that has ended.
public sealed partial class LuaScript
{
    /// <summary>Waits that end at once take no frame, but a loop of them must not hold the frame.</summary>
    private const int MostWaitsInAFrame = 2000;

    private const string PauseFunction = "pauseRootCoroutine", ResumeFunction = "resumeRootCoroutine";

    // Not a local of the routine: that ends when the script is paused, and the body goes on afterwards.
    private LuaState? _coroutine;
    private Routine? _root, _awaitingTap;
    private bool _hasEnded, _isPaused;

    [Scripted] public void PauseScript() => Object.ActiveSelf = false;

    /// <summary>The body goes on after a tap, behind the wait in which it was paused.</summary>
    [Scripted] public void ResumeScript() => Object.ActiveSelf = true;

    /// <summary>Runs a routine beside the body. Its failure is the script's.</summary>
    internal Routine Start(IEnumerator<Yield> steps) => StartRoutine(Watched(steps));

    protected override void OnEnable() => CallOwn(ResumeFunction);
    protected override void OnDisable() => CallOwn(PauseFunction);

    private void StartBody(LuaText body)
    {
        OfferRunner();
        _coroutine = Environment.CreateCoroutine(Environment.Compile(body));
        _root = StartRoutine(Run(_coroutine));
    }

    /// <summary>What its functions can call: routines beside the body, and the body's own pause.</summary>
    private void OfferRunner()
    {
        var lua = Environment;
        lua.SetGlobal("start", new LuaFunction("start", (call, _) =>
        {
            var given = call.GetArgument(0);
            var steps = given.TryRead(out LuaFunction beside) ? Run(Environment.CreateCoroutine(beside))
                : LuaValues.TryRead(given, typeof(IEnumerator<Yield>), out var known) ? (IEnumerator<Yield>)known!
                : throw new LuaRuntimeException(call.State, "start takes a function or a routine");
            return new(call.Return(LuaValues.From(Start(steps))));
        }));
        lua.SetGlobal("stop", new LuaFunction("stop", (call, _) =>
        {
            if (LuaValues.TryRead(call.GetArgument(0), typeof(Routine), out var running)) ((Routine)running!).End();
            return new(call.Return());
        }));
        lua.SetGlobal(PauseFunction, (Action)PauseRoot);
        lua.SetGlobal(ResumeFunction, (Action)ResumeRoot);
    }

    private void PauseRoot()
    {
        _isPaused = true;
        _root?.End();
        _awaitingTap?.End();
    }

    private void ResumeRoot()
    {
        if (!_isPaused || _coroutine is null) return;
        _awaitingTap?.End();
        _awaitingTap = StartRoutine(GoOnAfterTap());
    }

    private IEnumerator<Yield> GoOnAfterTap()
    {
        for (var tap = LuaMethods.LuaCoreMethod.WaitForScreenTap(); tap.MoveNext();) yield return tap.Current;
        _isPaused = false;
        if (_coroutine is { } body) _root = StartRoutine(Run(body));
    }

    /// <summary>Unmarked scripts have only their own; a marked one may have put it in the place of the usual.</summary>
    private void CallOwn(string name)
    {
        if (Fault is not null || _lua?.FindFunction(name) is not { } function) return;
        try
        {
            _lua.Call(function);
        }
        catch (LuaScriptException fault)
        {
            Fail(fault);
        }
    }

    /// <summary>Runs the body, or a function beside it.</summary>
    private IEnumerator<Yield> Run(LuaState coroutine)
    {
        for (var waits = 1; TryResume(coroutine, out var wait); waits++)
        {
            for (; Step(wait); waits = 0) yield return wait.Current;
            if (waits == MostWaitsInAFrame)
            {
                waits = 0;
                yield return Yield.NextFrame;
            }
        }
    }

    private IEnumerator<Yield> Watched(IEnumerator<Yield> steps)
    {
        while (Step(steps)) yield return steps.Current;
    }

    private bool TryResume(LuaState coroutine, [NotNullWhen(true)] out IEnumerator<Yield>? wait)
    {
        wait = null;
        if (_lua is null || Fault is not null || !IsRunning) return false;
        try
        {
            if (_lua.Resume(coroutine, out var awaited))
            {
                LuaValues.TryRead(awaited, typeof(IEnumerator<Yield>), out var steps);
                wait = steps as IEnumerator<Yield> ?? Routines.Frames(1);
                return IsRunning;
            }
            if (coroutine == _coroutine) (_coroutine, _hasEnded) = (null, true);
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
