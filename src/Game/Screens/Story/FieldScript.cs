namespace Tarnel;

/// <summary>The field behind a screen: chooses its script by the player's progress, runs it and plays its music.</summary>
public sealed class FieldScript(string scriptName, string bgmName)
{
    public static FieldScript Formation() => new("Formation", "BGM_SYSTEM03");
    public static FieldScript Refine() => new("Refine", "BGM_FIELD04");
    public static FieldScript Mission() => new("Mission", "BGM_FIELD04");
    public static FieldScript Shop() => new("Shop", "BGM_SYSTEM07");
    public static FieldScript Blacksmith() => new("BlackSmith", "BGM_SYSTEM05");
    public static FieldScript Friend() => new("FriendTop", "BGM_FIELD04");

    /// <summary>Answers whether the field is shown. Where it isn't, the screen keeps its plain background.</summary>
    public async Task<bool> OpenAsync(OutGameState host, CancellationToken visit)
    {
        await LuaScriptManager.Instance.PrepareScriptAsync(scriptName).During(visit);
        SoundManager.Instance.PlayBGM(bgmName);
        return false;
    }

    public void Close() => LuaScriptManager.Instance.Final();
}
