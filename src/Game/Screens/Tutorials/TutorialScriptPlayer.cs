namespace Tarnel;

/// <summary>
/// Runs one tutorial's script at a time. It stands apart from stories and fields, so it outlasts the screens that it
/// leads through; a return to the title ends it.
/// </summary>
public sealed class TutorialScriptPlayer : IReset
{
    public const string Folder = "Tutorial/";

    private const string Words = LuaGlobalAssetsProvider.Folder + "tutorial.lua";

    private readonly TutorialEventBroker _broker;
    private readonly UITutorialPresenter _presenter;
    private readonly LuaExternalContainer _services;
    private TaskCompletionSource<bool>? _running;
    private LuaScript? _script;

    public TutorialScriptPlayer(TutorialEventBroker broker, TutorialRepository tutorials, UITutorialPresenter presenter)
    {
        (_broker, _presenter) = (broker, presenter);
        _services = LuaExternalContainer.InstantiateTutorial(broker, tutorials, presenter);
        World.Current.Messages.Subscribe<OutGameTransition>(jump =>
        {
            if (jump.index is UIIndex.Title or UIIndex.Init) Reset();
        });
    }

    public bool IsPlaying => _running is not null;

    /// <summary>Whether the last script was ended by a return to the title.</summary>
    public bool IsLeavingGame { get; private set; }

    /// <summary>Takes the place of the one that runs. False where it is stopped before its end.</summary>
    /// <param name="controls">What the script can have done, by the event that it publishes.</param>
    public async Task<bool> PlayAsync(string name, params (string Key, Action Work)[] controls)
    {
        Stop();
        TutorialLogger.Log($"Lua[{name}]を実行");
        IsLeavingGame = false;
        var running = _running = new();
        foreach (var (key, work) in controls) _broker.AddEventListener(key, work);
        var words = new LuaScriptLoader(Words);
        try
        {
            var script = await LuaScript.CreateAloneAsync($"{Folder}{name}.lua", await words.UseAsync(), _services);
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
        _presenter.Close();
        _broker.Clear();
        running.TrySetResult(false);
    }

    public void Reset()
    {
        IsLeavingGame = true;
        Stop();
    }
}
