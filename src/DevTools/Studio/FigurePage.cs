using Tarnel.Engine.Figures;

namespace Tarnel;

[Page(Chapter, "Figures",
    "Every figure with any weapon and clip. Drag to go round it; the wheel goes nearer.",
    Frame = PageFrame.Screen)]
public sealed class FigurePage : StudioPage, IUpdate
{
    private const string NoGear = "None";

    private IReadOnlyList<string> _figures = [], _gear = [];
    private Figure _figure = null!;
    private ClipPlayer _clips = null!;
    private MarkerLog _markers = null!;
    private string _list = "Clip";
    private float _speed = 1;
    private bool _isPlaying = true;

    private ClipLayer Layer => _clips.Layer();

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Run", "click Clip/Run"),
        Check("Its steps are marked", () => _markers.Has("step")),
        Step("Stop at the beginning", "click Pause", "click Clip/Run"),
        Step("Two frames on", "click \"+1\"", "click \"+1\"", "expect Frame/value \"2\""),
        Step("Put the sword away", "click Choose/Weapon", "click Weapon/None"),
        Check("His hand is empty", () => !_figure.Object.GetBelow<Gear>().Any()),
        Step("Take it again", "click Weapon/QvxManSword", "click Play", "click Choose/Clip"),
        Check("It is in his hand", () => _figure.FindNode("GripR")!.GetBelow<Gear>().Any()),
    ];

    void IUpdate.Update()
    {
        if (!IsShown || Layer.Clip is not { } clip) return;
        _clips.Speed = _isPlaying ? _speed : 0;
        if (_isPlaying && !Layer.IsPlaying) _clips.Play(clip.Name);
        Strip.Time = TimeIn(clip);
    }

    protected override async Task OnOpenAsync()
    {
        (_figures, _gear) =
            (Exhibits.Find("figures", nameof(Figure)), [NoGear, .. Exhibits.Find("figures", nameof(Gear))]);
        Strip.Sought += time => Layer.Seek(time);
        await ShowAsync("Ground", Exhibits.Turntable);
        await ShowFigureAsync(Exhibits.Hero);
    }

    protected override void DrawControls(Gui gui)
    {
        using (gui.Row())
        {
            if (gui.Button(_isPlaying ? "Pause" : "Play")) _isPlaying = !_isPlaying;
            if (gui.Button("-1")) StepBy(-1);
            if (gui.Button("+1")) StepBy(1);
            if (gui.Button("Mirror")) _figure.Transform.LocalScale *= new Vector3(-1, 1, 1);
            if (gui.Button("Flash"))
            {
                World.Tweens.Run(_figure, Color.White, Color.White.WithAlpha(0), 0.4f, static (f, c) => f.Color = c);
            }
        }
        gui.Value("Frame", $"{(Layer.Clip is { } playing ? TimeIn(playing) / World.FrameTime : 0):0}");
        _markers.Draw(gui);
        _speed = gui.Slider("Speed", _speed, 0.05f, 1);
        _figure.Alpha = gui.Slider("Alpha", _figure.Alpha, 0, 1);
        gui.Space(12);
        _list = gui.Choice("Choose", _list, ["Figure", "Weapon", "Clip"]);
        if (_list == "Figure" && Choose(gui, _list, _figures) is { } figure) ShowFigureAsync(figure).Forget();
        if (_list == "Weapon" && Choose(gui, _list, _gear) is { } gear) EquipAsync(gear).Forget();
        if (_list == "Clip" && Choose(gui, _list, _clips.Names, Layer.Clip?.Name) is { } clip) Play(clip);
    }

    private double TimeIn(Clip clip) => clip.Loops && clip.Length > 0 ? Layer.Time % clip.Length : Layer.Time;

    private async Task ShowFigureAsync(string address)
    {
        var made = await ShowAsync("Figure", address);
        (_figure, _clips, _markers) = (made.Get<Figure>()!, made.GetOrAdd<ClipPlayer>(), made.Add<MarkerLog>());
        _figure.Marked += _markers.Add;
        var around = Orbit.Around(_figure);
        Orbit = around with { Target = around.Target * 0.8f, Distance = around.Distance * 1.3f };
        Play(Layer.Clip?.Name ?? _clips.Names.FirstOrDefault() ?? "");
    }

    private async Task EquipAsync(string address)
    {
        if (address == NoGear) _figure.Unequip();
        else _figure.Equip(await LoadAsync<Template>(address));
    }

    private void Play(string name)
    {
        Strip.Object.ActiveSelf = false;
        if (_clips.Find(name) is not { } clip) return;
        _clips.Play(name, fade: _isPlaying ? 0.15f : 0, layer: 0);
        Strip.Begin(clip.Length);
        Strip.AddRow("Clip");
        Strip.AddSpan(clip.Name, 0, clip.Length);
        Strip.AddRow("Markers");
        foreach (var (time, mark) in clip.Events) Strip.AddMark(mark, time);
    }

    private void StepBy(int frames)
    {
        (_isPlaying, _clips.Speed) = (false, 1);
        if (frames > 0) _clips.Advance(frames * World.FrameTime);
        else Layer.Seek(Math.Max(0, Layer.Time + frames * World.FrameTime));
        _clips.Speed = 0;
    }
}
