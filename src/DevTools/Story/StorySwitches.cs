using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Plays any scene from home: on the overlay's page "Story", or in a drive by "set Story NAME".</summary>
public sealed class StorySwitches
{
    private readonly LuaTester _tester = new();
    private string _script = "adventure_1_1_1";
    private bool _isMuted;

    public void Offer()
    {
        World.Current.Overlay.AddPage("Story", Draw);
        DriveSwitches.Current.AddText("Story", Play);
    }

    /// <summary>With the screen's own views out of the way, and home again afterwards.</summary>
    public static async Task PlayAsync(string scriptName, UIFade cover)
    {
        var views = CanvasContainer.GetDefaultUICanvas().Object.GetOrAdd<CanvasGroup>();
        (views.Alpha, views.BlocksTouches) = (0, false);
        var cameras = LuaScriptManager.Instance.sceneEnvHandler;
        await StoryScene.PlayAsync(scriptName, cover, cover.Object.Lifetime, () =>
        {
            cameras.ApplyEnv();
            cameras.EnableMainCamera();
        });
        cameras.Release();
        (views.Alpha, views.BlocksTouches) = (1, true);
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Home));
    }

    private void Play(string scriptName) =>
        _tester.RunAsync(scriptName, World.Current.Scenes.All<RootState>().Single().uiFader, _isMuted)
            .Forget("Playing a scene");

    private void Draw(Gui gui)
    {
        var scripts = LuaScriptManager.Instance;
        gui.Label($"{scripts.CurrentState} {scripts.CurrentPlayingScript?.scriptName}");
        _script = gui.TextField("Script", _script);
        if (gui.Button("Play")) Play(_script);
        gui.Label(_tester.Outcome);
        _isMuted = gui.Toggle("Without music", _isMuted);
        scripts.BlockPlayAdventure = gui.Toggle("Quests play no scenes", scripts.BlockPlayAdventure);
    }
}
