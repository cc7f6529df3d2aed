namespace Tarnel.Battle;

/// <summary>
/// The patch on the ground that tells where an enemy is about to strike. It stays where it was aimed.
/// </summary>
public sealed class Prediction : Component, ILateUpdate
{
    private (Direction Direction, Vector4 Place) _shown;

    /// <summary>While it is set, the patch goes along with its enemy.</summary>
    public bool Paused { get; set; }

    /// <summary>The attack that showed it is still running.</summary>
    public bool IsAttackAnimeContinuous { get; set; }

    /// <summary>The middle of the edge that is nearest to the enemy.</summary>
    public Vector3 BasePosition { get; private set; }

    public Vector3 AnchoredPosition => BasePosition + Vector3.UnitX * SpriteWidth / 2;

    /// <summary>Below 0 where it reaches to the left.</summary>
    public float SpriteWidth { get; private set; }

    public float SpriteDepth { get; private set; }
    public bool IsActiveSelf => Object.ActiveSelf;

    private UnitController Unit => field ??= Object.GetAbove<UnitController>()!;
    private BattleAttackPrediction? Area => field ??= Get<BattleAttackPrediction>();

    /// <summary>A timeline calls this in every frame; only other values aim it anew.</summary>
    public void Play(Direction direction, float offsetX, float offsetZ, float width, float depth)
    {
        var place = new Vector4(offsetX, offsetZ, width, depth);
        if (direction == _shown.Direction && Vector4.Distance(place, _shown.Place) < 1e-5f) return;
        _shown = (direction, place);
        var scale = Unit.HasParameters ? Unit.Parameters.Origin.MotionData.Scale : 1;
        var ahead = direction == Direction.Left ? -scale : scale;
        (SpriteWidth, SpriteDepth) = (width * ahead, depth * scale);
        BasePosition = new Vector3(Unit.Position.X + offsetX * ahead, 0, Unit.Position.Z + offsetZ * scale);
        UpdatePosition();
        Area?.SetSize(new(SpriteWidth, SpriteDepth), BattleAttackPrediction.Anchor.LEFT);
        Object.ActiveSelf = IsAttackAnimeContinuous = true;
    }

    public void Stop() => (_shown, Object.ActiveSelf) = (default, false);

    public void UpdatePosition()
    {
        // The sign of its width says which way it reaches, so it must not be mirrored with its enemy.
        Transform.LocalScale = new Vector3(MathF.CopySign(1, Unit.Transform.LocalScale.X), 1, 1);
        Transform.Position = BasePosition;
    }

    public bool TestInsidePosition(Vector3 position, Vector2 margin)
    {
        var way = Vector2.Abs((position - AnchoredPosition).Flat());
        return IsActiveSelf && way.X <= MathF.Abs(SpriteWidth) / 2 + margin.X && way.Y <= SpriteDepth / 2 + margin.Y;
    }

    public void LateUpdate()
    {
        if (!Paused) UpdatePosition();
    }
}
