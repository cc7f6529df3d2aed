namespace Tarnel.Tests.Scenario;

/// <summary>A player at home who is shown scenes: the shipped ones, and those that a test writes.</summary>
sealed class Theatre : IDisposable
{
    public const string Own = "test_scene", Menu = "click UIAdvMenuView/menuButton";
    public const string TwoInTheSquare = """Story.Preload({ cast = { "Qvx", "Pell" }, places = { "Emberlane" } })""";

    private readonly TemporaryFolder _content = new();
    private readonly Log.LogCapture _log = Log.Capture();

    /// <param name="files">In the place of shipped ones, by their addresses.</param>
    public Theatre(string language = "en", params (string Address, string Text)[] files)
        : this(language, PlayerStart.Home, files)
    {
    }

    public Theatre(string language, PlayerStart start, params (string Address, string Text)[] files)
    {
        foreach (var (address, text) in files) Write(address, text);
        Game = new TestGame(true, host => host with { Content = new([_content.Path, .. host.Content.Paths]) });
        Game.Get<UserStartupStatusRepository>().SetSelectedLanguage(language);
        Game.Await(Game.Container.Create<QuickStart>().RunAsync(start));
    }

    public TestGame Game { get; }
    public World World => Game.World;
    public LuaScriptManager Scripts => World.Only<LuaScriptManager>();
    public Task Scene { get; private set; } = Task.CompletedTask;

    public string? Line => All<UIAdvTalkWindow>().FirstOrDefault(window => window.IsShowing)?.entity.text;

    /// <summary>The lines that were in the talk window, each once.</summary>
    public List<string> Read { get; } = [];

    public List<string> Complaints =>
        [.. _log.Lines.Where(line => line.Level >= LogLevel.Warning).Select(line => $"{line}")];

    public static IEnumerable<string> Shipped(string word) =>
        from folder in Directory.EnumerateDirectories(
            Path.Combine(ContentFolder.OfProgram().Paths[0], LuaText.Folder, LuaScript.LUA_SCRIPT_PATH)).Order()
        let name = Path.GetFileName(folder)
        where File.ReadAllText(Path.Combine(folder, name + ".lua")).Contains(word)
        select name;

    /// <summary>Writes the scene <see cref="Own"/> and begins it. It has no texts, so their labels are shown.</summary>
    public void Begin(string body, string preload, string setup = "Story.Setup()")
    {
        Write(LuaText.Folder + LuaScript.PathOf(Own), $"-- {LuaScript.CoroutineMark}\n{body}");
        Write(LuaText.Folder + LuaScript.PathOf(Own, "preload_"), preload);
        Write(LuaText.Folder + LuaScript.PathOf(Own, "setup_"), setup);
        Begin(Own);
    }

    public void Begin(string name)
    {
        var views = CanvasContainer.GetDefaultUICanvas().Object.GetOrAdd<CanvasGroup>();
        (views.Alpha, views.BlocksTouches) = (0, false);
        Read.Clear();
        Scripts.ClearBattleLogFlag();
        Scene = StoryScene.PlayAsync(name, Game.Root.uiFader, CancellationToken.None);
    }

    /// <summary>Taps through so many lines, or to the end.</summary>
    public void ReadOn(int lines = int.MaxValue, int answer = 0)
    {
        for (var taps = 0; !Scene.IsCompleted && Read.Count < lines; taps++)
        {
            Assert.True(taps < 1500, $"It hangs after \"{Read.LastOrDefault()}\": {string.Join('\n', Complaints)}");
            if (Line is { } line && line != Read.LastOrDefault()) Read.Add(line);
            else if (All<UIAdvDialogueChoicesView>().Any(view => view.canvasGroup is { BlocksTouches: true, Alpha: 1 }))
                Game.Drive($"click UIAdvDialogueChoicesView/cell{answer}/button");
            else Game.Drive("tap 960 900");
            Run(6);
        }
        if (Scene.IsCompleted) Game.Await(Scene);
    }

    public void Skip()
    {
        Game.Drive(Menu, "click UIAdvMenuView/skipButton", "wait UIAdvSkipDialog", "click UIAdvSkipDialog/skipButton");
        Game.Await(Scene);
    }

    public IEnumerable<T> All<T>() where T : Component =>
        Scripts.localSceneObjectStock?.RootSceneObject.GetBelow<T>().Where(each => each.IsRunning) ?? [];

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++) World.Step(draw: false);
    }

    public void AssertQuiet() => Assert.True(Complaints.Count == 0, string.Join('\n', Complaints.Distinct().Take(8)));

    public void Dispose()
    {
        _log.Dispose();
        Game.Dispose();
        _content.Dispose();
    }

    private void Write(string address, string text)
    {
        var file = Path.Combine(_content.Path, address);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
