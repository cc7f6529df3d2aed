using Tarnel.Battle;
using static Tarnel.TarnelInput;

namespace Tarnel;

/// <summary>
/// Tries out a model and effects on a stage: the left hand leads the model about, the right one plays effects.
/// </summary>
public sealed class DummyInputClient : PointerInputClient, IUpdate
{
    public const long StartEffect = 10500000000012, TapEffect = 10500000000001;

    /// <summary>What is far away looks shorter, so one walks there faster.</summary>
    private const float DepthSpeed = 1.4f;

    private const float LineSeconds = 1;

    private static readonly Color LineColor = Color.FromBytes(0x30, 0x60, 0xFF);

    private Vector3? _safePos;
    private (Vector3 From, Vector3 To, float Seconds) _line;

    [Field] private EffectController? _effectController;

    /// <summary>Mirrored to face the other way.</summary>
    [Field] public SceneObject? ModelObject { get; set; }

    /// <summary>In metres per second.</summary>
    [Field] public float Speed { get; set; } = 3.5f;

    /// <summary>Whether it comes back from wherever the stage has no floor.</summary>
    [Field] public bool UseNavMesh { get; set; }

    [Field] public bool activeInput { get; set; }

    public Action<TarnelInput>? LongPressCallback { get; set; }

    public Vector3 Position { get => Transform.Position; set => Transform.Position = value; }

    /// <summary>The developers' own displays, which have "SR_" in their names, don't count.</summary>
    public static bool IsUIHit(Vector2 screenPosition)
    {
        List<PointerHit> hits = [];
        World.Current.Pointers.FindAt(screenPosition, hits);
        return hits.Exists(hit => !hit.Object.Name.Contains("SR_"));
    }

    public override void Input(TarnelInput input)
    {
        if (!activeInput) return;
        if (IsUIHit(input.Position))
        {
            if (!input.LongPress) return;
            input.State = InputState.RELEASE;
            LongPressCallback?.Invoke(input);
        }
        else if (input.Hand == InputSide.LEFT && input.isPress)
        {
            Walk(PlayerInputClient.GetWorldDirection(input.Position - input.StartPosition));
        }
        else if (input.Hand == InputSide.RIGHT)
        {
            if (input.LongPress) LongPressCallback?.Invoke(input);
            else if (input.isRelease) VfxManager.Instance?.PlayVfx(_effectController, TapEffect);
        }
    }

    public void Update()
    {
        if (UseNavMesh && StageManager.Instance is { } stage)
        {
            if (stage.CheckNavMeshCollider(Position)) _safePos = Position;
            else if (_safePos is { } safe) (_line, Position) = ((Position, safe, LineSeconds), safe);
        }
        if (_line.Seconds <= 0) return;
        _line.Seconds -= Object.Clock.Delta;
        var (middle, way) = ((_line.From + _line.To) / 2, _line.To - _line.From);
        DebugDraw.DrawCube(middle, way.ToRotation(), new Vector3(0.03f, 0.03f, way.Length()), LineColor);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _effectController ??= Object.GetOrAdd<EffectController>();
        ModelObject ??= Object.Find("Model");
    }

    protected override void OnStart()
    {
        BootInput();
        _effectController!.PlayVfx(StartEffect);
    }

    private void Walk(Vector3 direction)
    {
        if (direction == Vector3.Zero) return;
        if (ModelObject?.Transform is { } model)
        {
            var scale = model.LocalScale;
            model.LocalScale = scale with { X = MathF.CopySign(scale.X, direction.X > 0 ? 1 : -1) };
        }
        Position += direction * new Vector3(1, 1, DepthSpeed) * Speed * Object.Clock.Delta;
    }
}
