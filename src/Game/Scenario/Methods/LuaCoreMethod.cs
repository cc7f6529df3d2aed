/*
 * Gives scripts their waits by time, by frames and by touch, and writes their messages to the log
 * under the script's path. The waits are routines that take effect only while something advances
 * them.
 */
namespace LuaMethods;

/// <summary>The basic waits and the log.</summary>
public static class LuaCoreMethod
{
    public static IEnumerator<Yield> DebugTrigger() => Routines.Frames(0);
    /// <summary>
    /// The full name is needed because this method hides the engine's Log within the class.
    /// </summary>
    public static void Log(LuaScript parent, string txt) => Tarnel.Engine.Log.Info($"[{parent.scriptPath}] {txt}");
    public static void Warn(LuaScript parent, string txt) => Tarnel.Engine.Log.Warning($"[{parent.scriptPath}] {txt}");

    public static IEnumerator<Yield> CustomWait(float time, Action? func = null)
    {
        yield return Yield.Seconds(time);
        func?.Invoke();
    }

    public static IEnumerator<Yield> WaitFrame(int frameCount) => Routines.Frames(frameCount);

    /// <summary>Only says so; <see cref="WaitForScreenTap"/> waits.</summary>
    public static void WaitForTap(LuaProxy proxy) => Tarnel.Engine.Log.Info("WaitForTap");

    public static IEnumerator<Yield> WaitForScreenTap()
    {
        var touches = World.Current.Input.Touches;
        // Lets a frame pass before it looks, so a touch that began in the present frame does not
        // count.
        do yield return Yield.NextFrame;
        while (!touches.Any(static touch => touch.Began));
    }

    public static void SetupAddAnimator(LuaProxy proxy, string label)
    {
        // A clip player that is already there is kept.
        if (proxy.stock.TryGet(label, out SceneObject? found)) found.GetOrAdd<Tarnel.Engine.Clips.ClipPlayer>();
        else Tarnel.Engine.Log.Error($"'{label}' に該当するシーンオブジェクトが見つかりません");
    }

    /// <summary>There is nothing to ready: tweens are pooled as they come.</summary>
    public static void SetupTweenPool() { }
}

/// <summary>The older name of <see cref="LuaCoreMethod.SetupTweenPool"/>.</summary>
public static class LuaMethod
{
    public static void SetupTweenPool() => LuaCoreMethod.SetupTweenPool();
}
