namespace Tarnel;

/// <summary>Plays the scene that introduces a tower or an abyss. One that fails counts as skipped.</summary>
public sealed class FloorsStoryState : OutGameScreenState
{
    [Field] private readonly StateLink endState = null!;
    [Field] private readonly string scriptName = "";

    protected override async Task RunAsync(CancellationToken visit)
    {
        Host.SetFrontUI(front: false, showHeader: false);
        if (!LuaScriptManager.Instance.BlockPlayAdventure) await StoryScene.PlayAsync(scriptName, uiFade, visit);
        Follow(endState);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (!World.IsClosing) LuaScriptManager.Instance.Final();
    }
}
