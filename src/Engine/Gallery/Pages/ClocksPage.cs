/*
 * Shows a chain of clocks, one to a face, and things that wait on them. OnStart makes each face's
 * clock a child of the one before it, so that pausing or scaling one also reaches those after it;
 * the last is Hero. The lamps run on the second clock, the ticks and the wait of two seconds on
 * Hero's. Update turns the hands and writes the times.
 */
using R3;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Time", "Clocks and routines",
    "Pausing or scaling a clock does the same to all below it, and to everything that waits on them.")]
public sealed class ClocksPage : GalleryPage, IUpdate
{
    private static readonly Color Dark = Color.FromBytes(38, 53, 83);
    private static readonly Color Lit = Color.FromBytes(242, 196, 109);

    private readonly List<(Clock Clock, Transform Hand, TextLabel Time)> _faces = [];

    [Field] private readonly SceneObject _clocks = null!;
    [Field] private readonly HorizontalGroup _lamps = null!;
    [Field] private readonly Toggle _halt = null!;
    [Field] private readonly TextLabel _ticks = null!;
    [Field] private readonly TextLabel _waited = null!;
    private int _lit;
    private int _litBefore;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Pause the battle", "click Battle/pause"),
        Check("The hero stands still, the village doesn't", () => Hero.Delta == 0 && _faces[0].Clock.Delta > 0),
        Step("Let it go on", "click Battle/pause", "expect waited \"Two seconds have passed.\"", "contains ticks Tick"),
        Step("Stop the routine", "click halt"),
        Await("Wait a while", () =>
        {
            // The wait of 0.6 seconds is longer than the 0.4 between two lamps, so a routine that
            // still ran would have changed _lit.
            _litBefore = _lit;
            return Wait.Seconds(0.6);
        }),
        Check("No lamp was lit", () => _lit == _litBefore),
        Step("Let it go on", "click halt"),
        Check("It goes on where it stood", () => _lit == _litBefore + 1),
    ];

    private Clock Hero => _faces[^1].Clock;

    public void Update()
    {
        foreach (var (clock, hand, time) in _faces)
        {
            // At -60 degrees a second a hand goes round once in six seconds of its own clock; at
            // 1.5 seconds it stands at -90.
            hand.LocalRotation = Angles.ToRotation(new Vector3(0, 0, (float)(clock.Time * -60)));
            time.Text = $"{time.Object.Parent!.Name}: {clock.Time:0.0} s, × {clock.Scale:0.0}";
        }
    }

    protected override void OnStart()
    {
        var clock = World.Clock;
        // The argument reassigns clock on each pass, so the order of the children is the order of
        // the chain.
        foreach (var face in _clocks.Children) AddFace(face, clock = clock.Child($"Gallery{face.Name}"));

        for (var i = 0; i < 8; i++) AddPart("Tile", _lamps.Object, "").Rect.SizeDelta = new Vector2(64);
        // Needs at least two faces, and is set before the routine starts.
        _lamps.Object.Clock = _faces[1].Clock;
        var routine = _lamps.StartRoutine(LightLamps());
        // The switch halts: on stops the routine, off resumes the same one, so _lit goes on from
        // where it stood.
        _halt.Changed += isOn => (isOn ? (Action)routine.Stop : routine.Resume)();

        // Index counts from 0, so the first tick, half a second in on Hero's clock, is shown as
        // Tick 1.
        Observable.Interval(TimeSpan.FromSeconds(0.5), World.Streams.TimeOf(Hero)).Index()
            .Subscribe(tick => _ticks.Text = $"Tick {tick + 1}, two a second").AddTo(this);
        WaitTwoSeconds().Forget();
    }

    private void AddFace(SceneObject face, Clock clock)
    {
        (clock.Paused, clock.Scale) = (false, 1);
        face.Find("pause")!.Get<Toggle>()!.Changed += isOn => clock.Paused = isOn;
        face.Find("speed")!.Get<Slider>()!.Changed += scale => clock.Scale = scale;
        _faces.Add((clock, face.Find("face/hand")!.Transform, face.Find("time")!.Get<TextLabel>()!));
    }

    private IEnumerator<Yield> LightLamps()
    {
        var lamps = _lamps.Object.Children;
        // Has no end of its own. The count grows only once the wait is over, just before the lamps
        // are coloured again.
        for (; ; _lit++)
        {
            // With eight lamps a count of 10 leaves 2, so lamps 0 to 2 are lit and the others
            // dark.
            for (var i = 0; i < lamps.Count; i++) lamps[i].Get<Graphic>()!.Color = i <= _lit % lamps.Count ? Lit : Dark;
            yield return Yield.Seconds(0.4);
        }
    }

    private async Task WaitTwoSeconds()
    {
        // Measured on Hero's clock, so pausing that holds up the text; the wait is bound to the
        // lifetime of the page's object.
        await Wait.Seconds(2, Object.Lifetime, Hero);
        _waited.Text = "Two seconds have passed.";
    }
}
