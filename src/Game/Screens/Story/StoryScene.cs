using Tarnel.Fadv;

namespace Tarnel;

/// <summary>Plays one scene of the story over whatever screen asks for it.</summary>
public static class StoryScene
{
    /// <summary>
    /// Begins and ends with the picture covered. A script that can't be played is reported, and counts as skipped.
    /// </summary>
    /// <param name="onPrepared">Called when the wait for it is over, however that has ended.</param>
    public static async Task PlayAsync(
        string scriptName, UIFade cover, CancellationToken visit, Action? onPrepared = null)
    {
        var scripts = LuaScriptManager.Instance;
        cover.FadeInToBlack(0);
        try
        {
            var isReady = await TryPrepareAsync(scriptName, visit);
            onPrepared?.Invoke();
            if (isReady) await RunAsync(scriptName, cover, visit);
            else scripts.IsUseSkip = true;
            await cover.CoverAsync(visit, 0);
        }
        finally
        {
            // A screen that has gone has ended the scripts itself, and the next one may have begun its own.
            if (!visit.IsCancellationRequested) scripts.Final();
        }
    }

    /// <summary>Ends what runs, then loads a script and waits for its field.</summary>
    /// <param name="onInitialized">Called before the script is loaded.</param>
    internal static async Task<bool> TryPrepareAsync(
        string scriptName, CancellationToken visit, Action? onInitialized = null)
    {
        var scripts = LuaScriptManager.Instance;
        try
        {
            await scripts.InitializeAsync().During(visit);
            scripts.ClearPrepareScriptList();
            onInitialized?.Invoke();
            await scripts.PrepareScriptAsync(scriptName, new LuaAssetsProvider()).During(visit);
            AdventureLogger.Log("[Lua] OnPreparedScript: script=" + scriptName);
            await FadvHolder.WaitUntilReadyAsync(visit);
            return true;
        }
        catch (Exception e) when (!visit.IsCancellationRequested && !World.Current.IsClosing)
        {
            Log.Error(e is LuaScriptException ? e.Message : $"{LuaScript.PathOf(scriptName)}: {e.Message}");
            scripts.Final();
            return false;
        }
    }

    private static async Task RunAsync(string scriptName, UIFade cover, CancellationToken visit)
    {
        var scripts = LuaScriptManager.Instance;
        var hasEnded = false;
        using var time = new WatchedTime();
        Silence();
        scripts.StartScript(scriptName, _ =>
        {
            hasEnded = true;
            cover.FadeInToBlack(0);
        });
        var script = scripts.CurrentPlayingScript;
        await Wait.Until(() => IsOver() || script!.DoFuncUpdate, visit);
        if (!IsOver())
        {
            scripts.ShowMenu();
            cover.FadeOutToBlack(UIConstant.FADE_DURATION);
            await Wait.Until(IsOver, visit);
        }
        scripts.IsUseSkip |= script?.Fault is not null;
        Silence();

        bool IsOver() => hasEnded || script?.Proxy is null;
    }

    private static void Silence()
    {
        SoundManager.Instance.StopBGM();
        SoundManager.Instance.StopSe();
        SoundManager.Instance.StopAmbient();
    }
}
