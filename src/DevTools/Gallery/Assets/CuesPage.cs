namespace Tarnel;

[Page("Content", "Sound", "All cues, the layers of music with their cross-fades, and the volumes of the categories.",
    Frame = PageFrame.Screen)]
public sealed class CuesPage : GamePage, IUpdate
{
    /// <summary>Decibels below full scale that the meter shows, and that it warns of.</summary>
    private const float Range = 60, Headroom = 3;
    private const float SlowFade = 3;

    private readonly DebugSoundHandleListGUI _handles = new();
    private readonly float[] _levels = new float[240];

    [Field] private readonly SceneObject _cues = null!;
    [Field] private readonly SceneObject _music = null!;
    [Field] private readonly SceneObject _playing = null!;
    [Field] private readonly SceneObject _categories = null!;
    [Field] private readonly SceneObject _meter = null!;
    [Field] private readonly string[] _tunes = [];

    public override IEnumerable<PageStep> Steps =>
    [
        Step("An effect", "click SYS_GAME_START"),
        Check("The meter shows it", () => _levels.Max() > Range / 2),
        Step("A tune", "click Change"),
        Check("It fades in", () => Tune(0).internalVolume > 0.2f),
        Step("Another on a higher layer", "click music/1", "click Change"),
        Check("The two cross", () => Tune(1).internalVolume > Tune(0).internalVolume),
        Step("Back to the first", "click Pop"),
        Check("It sounds again", () => SoundManager.Instance.bgm.IsSameBGM(_tunes[0])),
        Step("Lower the music", "click categories/BGM"),
        Check("Its category is quieter", () => World.Sound.Category("BGM").Volume <= 0.1f),
        Step("And raise it", "click categories/BGM"),
    ];

    public void Update()
    {
        var peak = World.Sound.Voices.Sum(voice => voice.Level);
        _levels.AsSpan(1).CopyTo(_levels);
        _levels[^1] = Math.Max(0, Range + 20 * MathF.Log10(peak));
    }

    protected override async Task OnLoadAsync()
    {
        var sound = SoundManager.Instance;
        await sound.Ready;
        sound.bgm.DefaultFadeTime = SlowFade;
        GuiLayer.Within(_cues, new FenwaSoundManagerSample(sound.Module.KeyTable, _handles).DrawCues);
        GuiLayer.Within(_music, new FenwaSoundManagerBGMSample(_tunes, _handles).DrawGUI);
        GuiLayer.Within(_playing, _handles.DrawGUI);
        GuiLayer.Within(_categories, FenwaSoundManagerSample.DrawCategories);
        GuiLayer.Within(_meter, DrawMeter);
    }

    protected override void OnDestroy() => SoundManager.Dispose();

    private static ISoundHandler Tune(int layer) => SoundManager.Instance.bgm.GetAllForLayer(layer)[0];

    private void DrawMeter(Gui gui)
    {
        var peak = _levels[^30..].Max();
        gui.Value("Peak", peak > 0 ? $"{peak - Range:0} dB" : "silence");
        gui.Value("Sources", $"{World.Sound.Voices.Count} of {FenwaSoundModule.CueSheetLoadMaxSize}");
        gui.Graph(_levels, Range, Range - Headroom);
    }
}
