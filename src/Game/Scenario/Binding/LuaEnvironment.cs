using Lua;
using Lua.Runtime;
using Lua.Standard;

namespace Tarnel;

/// <summary>
/// The Lua world of one script. It reaches nothing but the classes of <see cref="LuaClass"/>, and every way into it
/// ends in time, with its result or a <see cref="LuaScriptException"/>.
/// </summary>
public sealed class LuaEnvironment : IDisposable
{
    /// <summary>
    /// From the library's own limit, a fault that passes through its functions takes minutes to come out.
    /// </summary>
    private const int MaxCallDepth = 200;

    /// <summary>The library's own lets a function that wraps itself eat all memory, past any time limit.</summary>
    private static readonly LuaText SafeWrap = new(LuaGlobalAssetsProvider.Folder + "wrap.lua", """
        local create, resume, error, depth = coroutine.create, coroutine.resume, error, 0
        local function results(isWell, ...)
          depth = depth - 1
          if isWell then return ... end
          error((...), 0)
        end
        function coroutine.wrap(body)
          local routine = create(body)
          return function(...)
            if depth >= 50 then error("stack overflow", 0) end
            depth = depth + 1
            return results(resume(routine, ...))
          end
        end
        """);

    private static readonly string[] Withheld = ["dofile", "loadfile", "load", "collectgarbage"];

    [ThreadStatic] private static LuaEnvironment? _running;

    private readonly LuaState _state = LuaState.Create();
    private readonly LuaStack _exchange = new();
    private readonly TimeSpan _timeLimit;
    private CancellationTokenSource _watchdog = new();
    private SynchronizationContext? _context;
    private LuaState? _caller;
    private LuaPlace _chunk;
    private int _depth;

    /// <param name="timeLimit">How long a script may run without waiting.</param>
    public LuaEnvironment(TimeSpan timeLimit)
    {
        (_timeLimit, _state.MaxCallDepth) = (timeLimit, MaxCallDepth);
        _state.OpenBasicLibrary();
        _state.OpenCoroutineLibrary();
        _state.OpenMathLibrary();
        _state.OpenStringLibrary();
        _state.OpenTableLibrary();
        foreach (var name in Withheld) Globals[name] = LuaValue.Nil;
        Globals["print"] = new LuaFunction("print", static (call, _) =>
        {
            AdventureLogger.Log(string.Join('\t', call.Arguments.ToArray()));
            return new(call.Return());
        });
        LuaClass.Offer(Globals);
        Run(SafeWrap);
    }

    /// <summary>The line whose call of a method is being served; none outside of such a call.</summary>
    public static LuaPlace? Caller => _running?._caller is { } caller ? LuaPlace.Of(caller.GetTraceback()) : null;

    /// <summary>Gets the faults of functions that a script has handed to the game.</summary>
    public Action<LuaScriptException>? Failed { get; set; }

    public bool IsDisposed { get; private set; }

    internal static LuaEnvironment Running => _running ?? throw new InvalidOperationException("No script runs");

    private LuaTable Globals => _state.Environment;

    public void SetGlobal(string name, object? value) => Globals[name] = LuaValues.From(value);

    public LuaFunction? FindFunction(string name) => Globals[name].TryRead(out LuaFunction found) ? found : null;

    public LuaFunction Compile(LuaText chunk)
    {
        _chunk = new LuaPlace(chunk.Path, 1);
        try
        {
            return _state.Load(chunk.Text, "@" + chunk.Path);
        }
        catch (Exception e) when (e is LuaCompileException or LuaParseException)
        {
            throw LuaScriptException.From(e, _chunk);
        }
    }

    public void Run(LuaText chunk) => Call(Compile(chunk));

    /// <summary>Gives its first result.</summary>
    public LuaValue Call(LuaFunction function, params ReadOnlySpan<LuaValue> arguments)
    {
        var (stack, outer) = (_state.Stack, Enter());
        var top = stack.Count;
        try
        {
            stack.PushRange(arguments);
            return Result(_state.RunAsync(function, arguments.Length, _watchdog.Token)) > 0 ? stack[top] : default;
        }
        catch (Exception e)
        {
            throw LuaScriptException.From(e, _chunk);
        }
        finally
        {
            if (stack.Count > top) stack.PopUntil(top);
            Leave(outer);
        }
    }

    // Not a protected one: that, like Lua's own resume, would drop file and line.
    public LuaState CreateCoroutine(LuaFunction body) => _state.CreateCoroutine(body, false);

    /// <summary>Runs it up to its next wait; false when it has come to its end.</summary>
    public bool Resume(LuaState coroutine, out LuaValue awaited)
    {
        var outer = Enter();
        try
        {
            _exchange.Clear();
            Result(coroutine.ResumeAsync(_exchange, _watchdog.Token));
            awaited = _exchange.Count > 1 ? _exchange[1] : default;
            return coroutine.GetStatus() != LuaThreadStatus.Dead;
        }
        catch (Exception e)
        {
            throw LuaScriptException.From(e, _chunk);
        }
        finally
        {
            Leave(outer);
        }
    }

    /// <summary>Inside a call of its own script it takes effect when that has returned.</summary>
    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        if (_depth == 0) _watchdog.Dispose();
        else _watchdog.Cancel();
    }

    /// <summary>A function of the script as something that the game can call at any time.</summary>
    internal Action ToAction(LuaFunction function) => () =>
    {
        try
        {
            if (!IsDisposed) Call(function);
        }
        catch (LuaScriptException fault) when (Failed is not null)
        {
            Failed(fault);
        }
    };

    /// <summary>Runs the game's side of a call, in which awaited work finds the frame loop again.</summary>
    internal object? Serve(LuaState caller, Func<object?> call)
    {
        var outer = _caller;
        _caller = caller;
        SynchronizationContext.SetSynchronizationContext(_context);
        try
        {
            return call();
        }
        catch (Exception e) when (e is not LuaRuntimeException)
        {
            throw new LuaRuntimeException(caller, e);
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(null);
            _caller = outer;
        }
    }

    private static int Result(ValueTask<int> run) =>
        run.IsCompleted ? run.Result : throw new InvalidOperationException("it waits outside of a coroutine");

    // The library's coroutines are tasks: with a context they would go on in a later frame, not inside this call.
    private (LuaEnvironment? Script, SynchronizationContext? Context) Enter()
    {
        var outer = (_running, SynchronizationContext.Current);
        if (_depth++ == 0)
        {
            _context = SynchronizationContext.Current;
            _watchdog.CancelAfter(_timeLimit);
        }
        _running = this;
        SynchronizationContext.SetSynchronizationContext(null);
        return outer;
    }

    private void Leave((LuaEnvironment? Script, SynchronizationContext? Context) outer)
    {
        _running = outer.Script;
        SynchronizationContext.SetSynchronizationContext(outer.Context);
        if (--_depth > 0) return;
        _watchdog.CancelAfter(Timeout.Infinite);
        if (IsDisposed) _watchdog.Dispose();
        else if (_watchdog.IsCancellationRequested) _watchdog = new CancellationTokenSource();
    }
}
