namespace Tarnel;

/// <summary>
/// Runs one tutorial's script at a time. It stands apart from stories and fields, so it outlasts the screens that it
/// leads through.
/// </summary>
public sealed class TutorialScriptPlayer(
    TutorialEventBroker broker, TutorialRepository tutorials, UITutorialPresenter presenter)
{
    public const string Folder = "Tutorial/";

    private const string Words = LuaGlobalAssetsProvider.Folder + "tutorial.lua";

    private TaskCompletionSource<bool>? _running;
    private TutorialScriptEvents? _events;
    private LuaScript? _script;

    public bool IsPlaying => _running is not null;

    /// <summary>Takes the place of the one that runs. False where it is stopped before its end.</summary>
    /// <param name="controls">What the script can have done, by the event that it publishes.</param>
    public async Task<bool> PlayAsync(string name, params IEnumerable<(string Key, Action Work)> controls)
    {
        Stop();
        TutorialLogger.Log($"Lua[{name}]を実行");
        var (running, events) = (_running = new(), _events = new(broker));
        foreach (var (key, work) in controls) events.AddEventListener(key, work);
        var words = new LuaScriptLoader(Words);
        try
        {
            var services = LuaExternalContainer.InstantiateTutorial(events, tutorials, presenter);
            var script = await LuaScript.CreateAloneAsync($"{Folder}{name}.lua", await words.UseAsync(), services);
            if (_running == running) (_script = script).StartPreparedScript(_ => running.TrySetResult(true));
            else script.RemoveFromParentAndCleanUp();
            return await running.Task;
        }
        finally
        {
            words.Unload();
            if (_running == running) Stop();
        }
    }

    public void Stop()
    {
        if (_running is not { } running) return;
        _running = null;
        if (_script.Exists()) _script.RemoveFromParentAndCleanUp();
        _script = null;
        _events!.Dispose();
        presenter.Close();
        running.TrySetResult(false);
    }
}
