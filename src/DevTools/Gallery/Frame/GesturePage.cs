/*
 * Lets the five gestures steer a lantern on a pad and counts each gesture on a card. OnLoadAsync
 * hooks handlers into the lists of PlayerInputClient; these set a velocity, a brightness or a
 * clip, and Update turns the first two into movement and glow frame by frame. The trace is drawn
 * from the input kept in _held. The steps press and drag through the Driver, then compare the
 * cards' counts and the lantern's place.
 */
using Tarnel.Engine.Driving;

namespace Tarnel;

[Page("Frame", "Gestures and sparks",
    "The five gestures that steer a character, and the sparks that answer every touch.")]
public sealed class GesturePage : GamePage, IUpdate
{
    private const float SteerSpeed = 320;
    private const float DashSpeed = 1500;

    private static readonly Color TraceColor = new(0.68f, 0.76f, 0.81f, 0.7f);

    [Field] private readonly RectTransform _pad = null!;
    [Field] private readonly RectTransform _lantern = null!;
    [Field] private readonly RectTransform _halo = null!;
    [Field] private readonly Sketch _trace = null!;
    [Field] private readonly Toggle _asMenu = null!;
    [Field] private readonly GestureCard _tap = null!;
    [Field] private readonly GestureCard _flick = null!;
    [Field] private readonly GestureCard _swipe = null!;
    [Field] private readonly GestureCard _longPress = null!;
    [Field] private readonly GestureCard _release = null!;
    /// <summary>
    /// The input of the latest gesture. It is null only until the first one and is not cleared on
    /// release.
    /// </summary>
    private TarnelInput? _held;
    private Vector2 _velocity;
    private float _brightness;

    public override IEnumerable<PageStep> Steps =>
    [
        new("Tap", driver => driver.Tap(OnPad(-200, 0))),
        Check("That was a tap", () => _tap.Count > 0),
        new("Flick to the left", driver => Stroke(driver, -260, restFor: 0)),
        Check("The lantern dashes", () => _flick.Count > 0 && _lantern.AnchoredPosition.X < -100),
        new("Drag to the right and stay", driver => Stroke(driver, 260, restFor: 1.2f)),
        Check("It is steered back", () => _release.Count > 0 && _lantern.AnchoredPosition.X > 0),
        new("Hold still", driver => driver.Hold(OnPad(-200, 0))),
        Check("That was a long press", () => _longPress.Count > 0),
        new("A button's touch is no gesture", ClickButton),
    ];

    public void Update()
    {
        // How far the lantern's middle may go from the pad's middle on each axis: a pad 800 wide
        // and a lantern 100 wide leave 350 to either side.
        var room = (_pad.Size - _lantern.Size) / 2;
        _lantern.AnchoredPosition = Vector2.Clamp(_lantern.AnchoredPosition + _velocity * World.FrameTime, -room, room);
        // The damping is per frame, not per second. At 60 frames a second a dash of 1500 starts
        // with a step of 25, and the shrinking steps add up to 25 / 0.12, about 208.
        _velocity *= 0.88f;
        _brightness *= 0.96f;
        _halo.LocalScale = new Vector3(1 + _brightness);
        // Goes on after the release too, so that the sheet is drawn once more and the circles
        // vanish.
        if (_held is not null) _trace.MarkChanged();
    }

    protected override async Task OnLoadAsync()
    {
        var client = Get<PlayerInputClient>()!;
        Listen(client.TapActions, _tap, _ => _lantern.Object.Get<ClipPlayer>()!.Play("Hop"));
        Listen(client.FlickActions, _flick, input => _velocity = DirectionOf(input) * DashSpeed);
        Listen(client.SwipeActions, _swipe, input => _velocity = DirectionOf(input) * SteerSpeed);
        // Each call adds a little while Update takes 4 percent away. Called once a frame, the glow
        // would level off at 1.44 instead of growing without end.
        Listen(client.LongPressActions, _longPress, _ => _brightness += 0.06f);
        Listen(client.ReleaseActions, _release, _ => _velocity = default);
        _trace.Drawing = pen => DrawTrace(pen, client.TapRadius);
        client.activeInput = true;
        // While the toggle is on, the client takes no gestures, as if a menu were open.
        _asMenu.Changed += isOn => client.activeInput = !isOn;
        await PointerInputTapEffect.OpenAsync(Assets);
    }

    /// <summary>
    /// Only the direction of the stroke counts; its length is dropped, and the caller's speed takes
    /// its place.
    /// </summary>
    private static Vector2 DirectionOf(TarnelInput input) => (input.Position - input.StartPosition).Normalized();

    private void Listen(List<Action<TarnelInput>> gesture, GestureCard card, Action<TarnelInput> act)
    {
        // The first handler keeps the input for DrawTrace, the second counts, and the third does
        // what is special to the gesture.
        gesture.Add(input => _held = input);
        gesture.Add(_ => card.Add());
        gesture.Add(act);
    }

    /// <summary>The circle that a touch must leave to swipe, and the one that it is on.</summary>
    private void DrawTrace(UtilDraw2D pen, float tapRadius)
    {
        // Nothing is drawn before the first gesture or once the touch has ended.
        if (_held is not { isPress: true }) return;
        var (start, now) = (_pad.FromPicture(_held.StartPosition), _pad.FromPicture(_held.Position));
        pen.SetLineWidth(2);
        pen.SetLineDot(0);
        pen.DrawCircle(start, tapRadius, TraceColor);
        pen.SetLineDot(8);
        // The radius is the distance from the start, so this dotted circle passes through the
        // touch; when it is larger than the solid one, the touch has left the tap radius.
        pen.DrawCircle(start, Vector2.Distance(start, now), TraceColor.WithAlpha(0.3f));
    }

    /// <summary>
    /// Turns a place measured on the pad into the world position that the driver is given.
    /// </summary>
    private Vector2 OnPad(float x, float y) => _pad.ToWorld(new Vector3(x, y, 0)).AsVector2();

    private async Task Stroke(Driver driver, float by, float restFor)
    {
        // The stroke lies evenly about the pad's middle: -260 goes from x 130 to x -130, and 260
        // the other way. Released at once it is meant as a flick, while a rest before the release
        // keeps it a swipe.
        await driver.Press(OnPad(-by / 2, -120));
        await driver.Drag(OnPad(by / 2, -120));
        if (restFor > 0) await driver.Pause(restFor);
        await driver.Release();
    }

    private async Task ClickButton(Driver driver)
    {
        var before = _tap.Count;
        await driver.Click("button");
        // The pause gives a wrongly reported tap time to arrive; without it the unchanged count
        // would prove nothing.
        await driver.Pause(0.1f);
        await driver.WaitFor(() => _tap.Count == before, 0.1f);
    }
}

/// <summary>Counts a gesture and lights up at it.</summary>
public sealed class GestureCard : Component, IUpdate
{
    [Field] private readonly Image _light = null!;
    [Field] private readonly TextLabel _count = null!;

    public int Count { get; private set; }

    public void Add()
    {
        _count.Text = $"{++Count}";
        _light.RendererAlpha = 1;
    }

    /// <summary>
    /// From full light to dark takes 40 frames, as 1 / 0.025. Until the first gesture the light is
    /// held at 0, whatever the layout gave it.
    /// </summary>
    public void Update() => _light.RendererAlpha = Count == 0 ? 0 : Math.Max(0, _light.RendererAlpha - 0.025f);
}
