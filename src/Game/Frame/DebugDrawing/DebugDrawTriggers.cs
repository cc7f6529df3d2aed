namespace Tarnel;

/// <summary>
/// Shows a battle's invisible volumes and a few aids. It searches all scenes in each frame that it is active.
/// </summary>
public sealed class DebugDrawTriggers : Component, ILateUpdate
{
    private const float DirectionArrowLength = 0.5f;
    private const float TargetSphereRadius = 0.8f;
    private const float LineWidth = 0.03f;
    private const float CenterMarkerLengthRate = 0.1f;
    private const int BallsInCapsule = 10;

    [Field] public bool IsActive { get; set; }
    [Field] public bool UseDamage { get; set; }
    [Field] public bool UseCollision { get; set; }
    [Field] public bool UseEfficacy { get; set; }
    [Field] public bool UseAttack { get; set; }
    [Field] public bool UsePreDiction { get; set; }
    [Field] public bool UseDirection { get; set; }
    [Field] public bool UseTarget { get; set; }
    [Field] public bool UseSwitchSpecialRange { get; set; }

    [Field] public Color DamageColliderColor { get; set; }
    [Field] public Color CollisionColliderColor { get; set; }
    [Field] public Color AttackColliderColor { get; set; }
    [Field] public Color EfficacyColliderColor { get; set; }
    [Field] public Color PreDictionColor { get; set; }
    [Field] public Color DirectionColor { get; set; }
    [Field] public Color TargetColor { get; set; }
    [Field] public Color TargetLockedColor { get; set; }
    [Field] public Color SwitchSpecialRangeColor { get; set; }

    public void LateUpdate()
    {
        if (!IsActive) return;
        var units = FindActive<IDebugUnit>().ToList();
        if (UseAttack) DrawVolumes(DebugVolumeKind.Attack, AttackColliderColor);
        if (UsePreDiction) units.ForEach(DrawPredictions);
        if (UseDamage) DrawVolumes(DebugVolumeKind.Damage, DamageColliderColor);
        if (UseCollision) DrawVolumes(DebugVolumeKind.Collision, CollisionColliderColor);
        if (UseEfficacy) DrawVolumes(DebugVolumeKind.Efficacy, EfficacyColliderColor);
        if (UseDirection) units.ForEach(DrawDirection);
        if (UseTarget) units.ForEach(DrawTarget);
        if (UseSwitchSpecialRange) units.ForEach(DrawSwitchSpecialRange);
    }

    private static void DrawCube(Vector3 position, Vector3 size, Color color) =>
        DebugDraw.DrawCube(position, Quaternion.Identity, size, color);

    /// <summary>
    /// With a cross in its middle, and ticks inwards from the corners and the middles of its upright section.
    /// </summary>
    private static void DrawCubeWithMarker(Vector3 position, Vector3 size, Color color)
    {
        DrawCube(position, size, color);
        var length = Math.Min(size.X, size.Y) * CenterMarkerLengthRate;
        for (var i = 0; i < 9; i++)
        {
            var side = new Vector3(i % 3 - 1, i / 3 - 1, 0);
            var (at, reach) = (position + side * size / 2, side == Vector3.Zero ? length : length / 2);
            DrawTick(at, Vector3.UnitX * reach, side.X);
            DrawTick(at, Vector3.UnitY * reach, side.Y);
        }
    }

    /// <summary>To both sides of a point, or from an edge inwards.</summary>
    private static void DrawTick(Vector3 at, Vector3 reach, float edge)
    {
        var (from, to) = edge == 0 ? (at - reach, at + reach) : (at, at - reach * edge);
        DrawCube((from + to) / 2, Vector3.Max(Vector3.Abs(to - from), new Vector3(LineWidth)), Color.Black);
    }

    /// <summary>
    /// A stretched capsule is as high as its ends are apart and four radii more; the balls show those ends.
    /// </summary>
    private static void DrawCapsule(CapsuleCollider capsule, Color color)
    {
        var span = capsule.Height - 4 * capsule.Radius;
        for (var i = 0; span > 0 && i < BallsInCapsule; i++)
        {
            var along = span * (i / (BallsInCapsule - 1f) - 0.5f);
            DebugDraw.DrawSphere(capsule.Transform.Position + capsule.Transform.Up * along, 2 * capsule.Radius, color);
        }
    }

    private IEnumerable<T> FindActive<T>() where T : class =>
        World.Scenes.All<T>().Where(found => found is Component { Object.IsActive: true });

    private void DrawVolumes(DebugVolumeKind kind, Color color)
    {
        foreach (var trigger in FindActive<IDebugVolume>().Where(volume => volume.Kind == kind).Cast<Component>())
        {
            var capsule = kind == DebugVolumeKind.Attack ? trigger.Get<CapsuleCollider>() : null;
            var (ball, box) = (trigger.Get<SphereCollider>()?.Bounds, trigger.Get<BoxCollider>()?.Bounds);
            if (ball is not null) DebugDraw.DrawSphere(ball.Value.Center, ball.Value.Extents.X, color);
            else if (box is not null) DrawCubeWithMarker(box.Value.Center, box.Value.Size, color);
            else if (capsule is not null) DrawCapsule(capsule, color);
        }
    }

    private void DrawPredictions(IDebugUnit unit)
    {
        foreach (var area in unit.Predictions)
        {
            var offset = new Vector2(area.OffsetX + area.Width * (unit.FacesRight ? 0.5f : -0.5f), area.OffsetZ);
            DrawCube(
                (unit.Position.Flat() + offset).AtHeight(), new Vector3(area.Width, 0, area.Depth), PreDictionColor);
        }
    }

    private void DrawDirection(IDebugUnit unit)
    {
        DrawCube(unit.Position + new Vector3(0, 0.15f, 0), new Vector3(0.3f), DirectionColor);
        var ahead = new Vector3(DirectionArrowLength / (unit.FacesRight ? 2 : -2), 0, 0);
        DrawCube(unit.Position + ahead, new Vector3(DirectionArrowLength, 0.1f, 0.1f), DirectionColor);
    }

    private void DrawTarget(IDebugUnit unit)
    {
        if (unit.Target is var (position, isLocked))
        {
            DebugDraw.DrawSphere(position, TargetSphereRadius, isLocked ? TargetLockedColor : TargetColor);
        }
    }

    private void DrawSwitchSpecialRange(IDebugUnit unit)
    {
        if (unit.SearchLength is { } reach)
        {
            DrawCubeWithMarker(unit.Position + Vector3.UnitY, 2 * (reach with { Y = 1 }), SwitchSpecialRangeColor);
        }
    }
}
