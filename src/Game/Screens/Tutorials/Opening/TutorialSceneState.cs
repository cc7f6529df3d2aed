namespace Tarnel;

/// <summary>A scene of the opening that belongs to no chapter.</summary>
public sealed class TutorialSceneState : VkoStateBehaviour
{
    [Field] private readonly string script = "";
    [Field] private readonly StateLink _next = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (!LuaScriptManager.Instance.BlockPlayAdventure) await StoryScene.PlayAsync(script, uiFade, visit);
        Follow(_next);
    }
}
