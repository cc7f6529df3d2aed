/*
 * Shows curves as flat drawings and the debug volumes of a battle on a small stage. CurvePage
 * copies its toggles to the triggers each frame, swings the camera and counts the painter's shapes
 * for its checks. CurveCard draws the curve component found on its own object, while SampleVolume
 * and SampleUnit carry plain values behind the interfaces for debug drawing.
 */
namespace Tarnel;

[Page("In space", "Curves and debug drawing",
    "Lines through control points, and the invisible volumes of a battle as developers can have them shown.")]
public sealed class CurvePage : GamePage, IUpdate
{
    [Field] private readonly SceneView _view = null!;
    [Field] private readonly DebugDrawTriggers _triggers = null!;
    [Field] private readonly Toggle _attack = null!;
    [Field] private readonly Toggle _damage = null!;
    [Field] private readonly Toggle _efficacy = null!;
    [Field] private readonly Toggle _prediction = null!;
    [Field] private readonly Toggle _direction = null!;
    [Field] private readonly SceneObject _units = null!;
    private int _drawn;

    /// <summary>
    /// A box with its 18 marks makes 19 shapes, so the two boxes add 38 to the 11 that were left,
    /// 49 in all.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Step("Hide all but the attacks", "click damage", "click efficacy", "click prediction", "click direction"),
        Check("Ten balls and one are left", () => _drawn == 11),
        Step("Show the damage volumes", "click damage"),
        Check("Two boxes with 18 marks each", () => _drawn == 11 + 2 * 19),
    ];

    public void Update()
    {
        (_triggers.UseAttack, _triggers.UseDamage, _triggers.UseEfficacy) =
            (_attack.IsOn, _damage.IsOn, _efficacy.IsOn);
        (_triggers.UsePreDiction, _triggers.UseDirection) = (_prediction.IsOn, _direction.IsOn);
        var camera = _view.Camera.Transform;
        // The yaw swings between -16 and 16 degrees, once there and back in 4π, about 12.6
        // seconds. The rotation has to be set before the position, which is reckoned from Forward:
        // 12 units back from (0, 1, 0), so that point stays in the middle of the view.
        camera.Rotation = Angles.ToRotation(new Vector3(18, 16 * MathF.Sin((float)World.Clock.Time / 2), 0));
        camera.Position = new Vector3(0, 1, 0) - camera.Forward * 12;
    }

    protected override void OnCreate()
    {
        _view.Camera.FieldOfView = 22;
        // Counted in the frame's last phase, so the checks see the number for a whole frame.
        World.On(FramePhase.End, () => _drawn = World.Only<DebugPainter>().Shapes.Count).AddTo(this);
    }

    /// <summary>
    /// The units move from the page's layout into the stage of the view whose camera Update steers.
    /// </summary>
    protected override void OnStart() => _units.SetParent(_view.Stage);
}

/// <summary>Draws the curve on its object, with its control points.</summary>
public sealed class CurveCard : Component
{
    private static readonly Color Line = Color.FromBytes(0xF4, 0xC8, 0x6E);
    private static readonly Color Guide = Color.FromBytes(0x6C, 0x83, 0x99);

    [Field] private readonly Sketch _sheet = null!;

    protected override void OnStart() => _sheet.Drawing = pen =>
    {
        var curve = Get<CurveBase>()!;
        pen.SetLineWidth(1.5f);
        pen.SetLineDot(5);
        pen.DrawLines([.. curve.Points.Select(Vector.AsVector2)], Guide);
        pen.SetLineWidth(3.5f);
        // The pen keeps its settings between calls; without this the curve would be dotted like
        // the guide.
        pen.SetLineDot(0);
        Vector2[] line = [.. curve.Evaluate().Select(Vector.AsVector2)];
        // A closed curve gets its first point again at the end, so A, B, C is drawn as A, B, C, A.
        // This needs at least one evaluated point.
        pen.DrawLines(curve.Closed ? [.. line, line[0]] : line, Line);
        foreach (var point in curve.Points) pen.DrawCircleFill(point.AsVector2(), 5, Color.White);
    };
}

public sealed class SampleVolume : Component, IDebugVolume
{
    [Field] public DebugVolumeKind Kind { get; set; }
}

public sealed class SampleUnit : Component, IDebugUnit
{
    [Field] public bool FacesRight { get; set; }
    [Field] public float Reach { get; set; }

    public Vector3 Position => Transform.Position;
    /// <summary>
    /// A reach of zero or less gives no prediction at all.
    /// </summary>
    public IEnumerable<PredictionArea> Predictions => Reach > 0 ? [new PredictionArea(-1, 0, Reach, 2)] : [];
}
