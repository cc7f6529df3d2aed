/*
 * Starts several routines on a script and decides what the caller waits for: WaitKeyAsync for one
 * key routine, WaitAsyncAll for the last to end. Both are iterators, so nothing starts until they
 * are first advanced.
 */
namespace LuaMethods;

/// <summary>Runs routines side by side.</summary>
public static class LuaAsync
{
    public static IEnumerator<Yield> AsyncAction(string label, float time)
    {
        Log.Info($"BEGIN [{label}] frame : {World.Current.Frame}");
        yield return Yield.Seconds(time);
        Log.Info($"END [{label}] frame : {World.Current.Frame}");
    }

    /// <summary>The others run as long as the key routine does.</summary>
    public static IEnumerator<Yield> WaitKeyAsync(
        LuaScript parent, IEnumerator<Yield> keyAction, IEnumerator<Yield>[] optionActs, Action? onFinished = null)
    {
        var options = Array.ConvertAll(optionActs, parent.Start);
        while (keyAction.MoveNext()) yield return keyAction.Current;
        foreach (var option in options) option.End();
        onFinished?.Invoke();
    }

    public static IEnumerator<Yield> WaitAsyncAll(LuaScript parent, IEnumerator<Yield>[] asyncActs)
    {
        // All are started before the first wait, so routines of 1, 3 and 2 seconds take about 3
        // together, not 6.
        foreach (var routine in Array.ConvertAll(asyncActs, parent.Start))
        {
            if (!routine.HasEnded) yield return routine;
        }
    }
}
