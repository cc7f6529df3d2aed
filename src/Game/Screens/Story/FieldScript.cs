using Tarnel.Fadv;

namespace Tarnel;

/// <summary>
/// The field behind a screen: chooses its script by the player's progress, runs it and plays its music.
/// </summary>
/// <param name="setting">Where the field follows the story: the part of the settings that says how.</param>
public sealed class FieldScript(
    string scriptName, string bgmName, Func<FadvSettings, FadvScreenSetting>? setting = null)
{
    private OutGameState? _host;
    private bool _isOpen;

    public static FieldScript Home() =>
        LuaScriptManager.Instance.HomeFadvTest ? new("FADV_TEST", "BGM_FIELD04")
            : new("Home", "BGM_FIELD04", all => all.homeSetting);

    public static FieldScript Formation() => new("Formation", "BGM_SYSTEM03", all => all.formationSetting);
    public static FieldScript Refine() => new("Refine", "BGM_FIELD04", all => all.refineSetting);
    public static FieldScript Mission() => new("Mission", "BGM_FIELD04", all => all.missionSetting);
    public static FieldScript Shop() => new("Shop", "BGM_SYSTEM07");
    public static FieldScript Blacksmith() => new("BlackSmith", "BGM_SYSTEM05");
    public static FieldScript Friend() => new("FriendTop", "BGM_FIELD04");

    /// <summary>Answers whether the field is shown. If not, the screen keeps its plain background.</summary>
    /// <param name="guests">Who may stand about in it.</param>
    public async Task<bool> OpenAsync(
        OutGameState host, CancellationToken visit, IEnumerable<FadvNpcData>? guests = null)
    {
        var scripts = LuaScriptManager.Instance;
        var chapters = await GameServices.Get<QuestChapterRepository>().GetOrLoadAsync().During(visit);
        var chosen = setting is null ? null : await ChooseAsync(setting, chapters).During(visit);
        var name = chosen?.luaFileName ?? scriptName;
        scripts.SquareAddress = await SquareAsync().During(visit);
        _isOpen = true;
        var isShown = await StoryScene.TryPrepareAsync(name, visit, () => scripts.FadvNpcDatas.AddRange(guests ?? []));
        SoundManager.Instance.PlayBGM(chosen?.bgmName is { Length: > 0 } own ? own : bgmName);
        if (!isShown) return false;

        if (FadvHolder.Instance is { } field)
        {
            field.UserQuestChapters = chapters ?? field.UserQuestChapters;
            host.Square.Keep([scripts.SquareAddress, .. field.Figures]);
        }
        scripts.StartScript(name);
        scripts.VisibleMenu(false);
        (_host = host).PushBackgroundUI("");
        return true;
    }

    /// <summary>Brings the plain background back.</summary>
    public void Close()
    {
        if (World.Current.IsClosing) return;
        if (_isOpen) LuaScriptManager.Instance.Final();
        if (_host is { IsRunning: true }) _host.PopPrevBackGroundUI();
        (_isOpen, _host) = (false, null);
    }

    /// <summary>The village as the story has left it.</summary>
    public static async Task<string> SquareAsync()
    {
        var chapters = await GameServices.Get<QuestChapterRepository>().GetOrLoadAsync();
        return await ChooseAsync(all => all.homeSetting, chapters) is { map: { Length: > 0 } map }
            ? map
            : VillageSquare.UsualAddress;
    }

    private static async Task<FadvUserProgressTrigger?> ChooseAsync(
        Func<FadvSettings, FadvScreenSetting> setting, IReadOnlyDictionary<long, UserQuestChapter>? chapters)
    {
        var (scripts, releases) = (LuaScriptManager.Instance, GameServices.Get<ReleaseRepository>());
        await Task.WhenAll(scripts.LoadFadvSettings(), releases.LoadAsync()).Settled();
        if (scripts.FadvSettings is not { } all) return null;
        return setting(all).Choose(
            id => GameServices.Get<Masters>().QuestSeason.Find(id) is { } season
                && releases.IsActive(season.ReleaseLabel),
            id => chapters?.GetValueOrDefault(id)?.IsCleared == true);
    }
}
