/*
 * Lets the player send a hero through the yard or one of the game's stages. A press or drag
 * becomes a point on the floor and goes to WalkYard.RunTo, which does the walking; LateUpdate then
 * writes the status and draws the way that is left and, if wanted, the volumes. The place buttons
 * lead to EnterAsync, which loads a stage and hands it to the yard. OnLoadAsync creates the yard
 * and the camera brain, on which the rest depends.
 */
namespace Tarnel;

[Page("In space", "A walk through the stages",
    "Click or drag: the hero runs along the way found. Lamps light up, chests open, cameras take over.")]
public sealed class WalkPage : GamePage, ILateUpdate, IPointerDown, IDrag
{
    private const float DotsApart = 0.45f;
    private const string Yard = "Yard";

    private static readonly Color WayColor = Color.FromBytes(0xFF, 0xED, 0xB8, 230);
    private static readonly Color EdgeColor = Color.FromBytes(0x62, 0xC4, 0xBC);
    private static readonly Color EmptyColor = Color.FromBytes(0x54, 0xA8, 0xF0, 50);
    private static readonly Color TouchedColor = Color.FromBytes(0xF4, 0xC8, 0x6E, 70);

    [Field] private readonly SceneView _view = null!;
    [Field] private readonly TextLabel _status = null!;
    [Field] private readonly Toggle _gate = null!;
    [Field] private readonly Toggle _volumes = null!;
    [Field] private readonly Toggle _flight = null!;
    [Field] private readonly Button _shake = null!;
    [Field] private readonly SceneObject _places = null!;
    /// <summary>
    /// The place last asked for and the place on show; they differ while a stage is loading.
    /// </summary>
    private string _asked = Yard, _place = Yard;
    private WalkYard _yard = null!;
    private CameraBrain _brain = null!;

    /// <summary>
    /// The steps run in one world and build on each other: the gate shut in the third is what sends
    /// the hero round the hedge in the fourth.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        new("Click beside a lamp", driver => driver.Tap(PixelOf(new Vector3(-3.2f, 0, 2.2f)))),
        Check("It lights up", () => _yard.Object.Find("yard/middle")!.Get<LampZone>()!.HasHero && _yard.Way.Count == 0),
        Step("Shut the gate", "click gate"),
        Step("Run to the far lamp", () => _yard.RunTo(new Vector3(3, 0, -2.5f))),
        Check("The way leads round the hedge", () => _yard.Way.Any(corner => corner.Z > 3.8f)),
        Step("Run on to the well", () => _yard.RunTo(new Vector3(5.2f, 0, 1))),
        Check("A closer camera has taken over", () => _brain is { Live.Object.Name: "closeUp", IsBlending: false }),
        Step("Go to Gloamwood", "click places/Battle_Gloamwood"),
        Check("There is a chest", () => _yard.ShutChest is not null),
        Step("Run to it", () => _yard.RunTo(_yard.ShutChest!.Transform.Position)),
        Check("It opens", () => _yard.ShutChest is null),
    ];

    public void OnPointerDown(PointerEvent e) => OnDrag(e);

    public void OnDrag(PointerEvent e)
    {
        var ray = _view.RayAt(e.Position);
        // Only presses that began on the view count, and only rays that point down, since others
        // never meet the floor.
        if (IsShown && e.Pressed == _view.Object && ray.Direction.Y < 0)
        {
            // The floor lies at height 0. From a height of 6 with a direction of -0.5 in Y, the
            // ray meets it at 6 / 0.5 = 12.
            _yard.RunTo(ray.At(-ray.Origin.Y / ray.Direction.Y));
        }
    }

    public void LateUpdate()
    {
        if (!IsShown) return;
        _status.Text = $"{_place}, camera: {_brain.Live?.Object.Name}{(_brain.IsBlending ? ", blending" : "")}";
        DrawWay(_yard.Way);
        if (_volumes.IsOn) DrawVolumes();
    }

    protected override async Task OnLoadAsync()
    {
        _yard = (await CreateAsync("gallery/WalkYard", _view.Stage)).Get<WalkYard>()!;
        _brain = _view.Camera.Object.Add(new CameraBrain { BlendTime = 1.4f });
        _gate.Changed += _yard.SetGate;
        // The name of a button's object is the name of its stage, as in "stages/Battle_Gloamwood";
        // only "Yard" has no template.
        foreach (var place in _places.GetBelow<Button>()) place.Clicked += () => EnterAsync(place.Object.Name).Forget();
        _flight.Changed += _yard.Flyer.SetActive;
        _shake.Clicked += _yard.Tremor.Generate;
        // Loading ends only when the brain has picked a camera, so the page isn't taken as ready
        // before there is a view.
        await Wait.Until(() => _brain.Live is not null, Object.Lifetime);
    }

    private async Task EnterAsync(string place)
    {
        _asked = place;
        var stage = place == Yard ? null : await LoadAsync<Template>($"stages/{place}");
        var chest = await LoadAsync<Template>("stages/props/Chest");
        // Another place may have been asked for during the loading. If Yard is clicked while
        // Gloamwood loads, _asked is "Yard" by now and Gloamwood is dropped.
        if (_asked != place) return;
        _place = place;
        _yard.Enter(stage, chest);
        // The new stage has a gate of its own, which knows nothing of the toggle yet.
        _yard.SetGate(_gate.IsOn);
    }

    /// <summary>From the goal backwards, so that the dots lie still.</summary>
    private static void DrawWay(IReadOnlyList<Vector3> way)
    {
        if (way.Count > 0) DebugDraw.DrawSphere(way[^1], 0.16f, WayColor);
        // Distance from the corner at hand to the next dot, carried over from leg to leg. On a
        // first leg of length 1, dots fall at 0.45 and 0.9; next is then 1.35, and less the length
        // 0.35, which is where the second leg gets its first dot.
        var next = DotsApart;
        for (var i = way.Count - 1; i > 0; i--)
        {
            var length = Vector3.Distance(way[i], way[i - 1]);
            for (; next < length; next += DotsApart)
            {
                DebugDraw.DrawSphere(Vector3.Lerp(way[i], way[i - 1], next / length), 0.06f, WayColor);
            }
            next -= length;
        }
    }

    private void DrawVolumes()
    {
        foreach (var (start, end) in _yard.Floor.Edges)
        {
            // A thin bar, centred between the ends and turned along the edge, with the edge's
            // length as its depth.
            DebugDraw.DrawCube((start + end) / 2, (end - start).ToRotation(),
                new Vector3(0.05f, 0.01f, (end - start).Length()), EdgeColor);
        }
        foreach (var zone in _yard.Object.GetBelow<HeroZone>())
        {
            var (bounds, color) = (zone.Get<Collider>()!.Bounds, zone.HasHero ? TouchedColor : EmptyColor);
            // Spheres take half the width of their bounds as radius; other colliders are drawn as
            // their upright bounds, even if they are turned.
            if (zone.HasComponent<SphereCollider>()) DebugDraw.DrawSphere(bounds.Center, bounds.Extents.X, color);
            else DebugDraw.DrawCube(bounds.Center, Quaternion.Identity, bounds.Size, color);
        }
    }

    /// <summary>
    /// Gives the steps a place to tap. The viewport runs from 0 to 1, so 0.5 falls on the middle of
    /// the view's rectangle, which is then taken to world space.
    /// </summary>
    private Vector2 PixelOf(Vector3 point)
    {
        var area = _view.Object.Rect.LocalRect;
        var local = area.Min + _view.Camera.WorldToViewport(point).AsVector2() * area.Size;
        return _view.Transform.ToWorld(new Vector3(local, 0)).AsVector2();
    }
}
