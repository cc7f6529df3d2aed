using System.Numerics;

namespace Tarnel.Battle;

// A target is a unit, or only an object such as an exit. Reach is measured to the edge of a unit's main damage box.
public abstract partial class UnitController
{
    public UnitController? TargetController { get => field.Exists() ? field : null; private set; }
    public SceneObject? TargetObject { get => field.Exists() ? field : null; private set; }

    /// <summary>Whom its AI has chosen to help.</summary>
    public UnitController? AllyTargetController { get; set; }

    /// <summary>Nobody can take it as a target.</summary>
    public bool IgnoreTarget { get; set; }

    public bool DisableTargetSelectSupport { get; set; }

    public static float PointRectDist(float px, float py, float rx, float ry, float width, float height) =>
        PointRectDistVector(px, py, rx, ry, width, height).Length();

    public static Vector2 PointRectDistVector(float px, float py, float rx, float ry, float width, float height) =>
        Vector2.Max(Vector2.Abs(new Vector2(px - rx, py - ry)) - new Vector2(width, height) / 2, Vector2.Zero);

    public virtual void SetTargetObject(UnitController unit)
    {
        if (!unit.Exists()) throw new ArgumentException("[SetTargetObject] set null");
        if (!unit.IgnoreTarget)
        {
            (TargetController, TargetObject) = (unit, unit.Object);
            LockCameraOn(unit.Transform);
        }
        else if (unit == TargetController)
        {
            (TargetController, TargetObject) = (null, null);
        }
    }

    public void SetTargetObject(SceneObject target) => TargetObject = target;

    public virtual void ClearTargetObject()
    {
        (TargetController, TargetObject) = (null, null);
        LockCameraOn(null);
    }

    /// <summary>All that an enemy could go for: the characters, whoever steers them.</summary>
    public SceneObject[] FindTargets() =>
        [.. World.Scenes.All<UnitController>().Select(unit => unit.Object).Where(static one => one.Tag == "Player")];

    public bool HasTarget() => TargetController is not null || TargetObject is not null;
    public UnitController? GetTargetController() => TargetController;
    public Transform? GetTargetTransform() => TargetController?.Transform ?? TargetObject?.Transform;
    public Transform? GetTargetFloorTransform() => TargetController?.Floor;

    public Transform? GetTargetColliderCenterTransform() =>
        TargetController?.ColliderCenterTransform ?? TargetController?.Transform;

    /// <summary>Zero without a target.</summary>
    public Vector3 GetTargetPosition() => GetTargetTransform()?.Position ?? Vector3.Zero;

    public float GetTargetDistance() => HasTarget() ? Vector3.Distance(Position, GetTargetPosition()) : 0;
    public Vector3 GetTargetDirection() => (-GetTargetAwayDirection() with { Y = 0 }).Normalized();
    public Vector3 GetTargetAwayDirection() => Position - TargetController?.Position ?? Vector3.Zero;
    public bool IsTargetBehindMe() => GetTargetAwayDirection().X * DirectionVector.X > 0;

    public float GetTargetDistanceFromDamageCollider() =>
        TargetController is { } target ? GetTargetDistanceVectorFromDamageCollider(target).Length() : 0;

    /// <summary>The gap to a unit's damage box along x and z.</summary>
    public Vector3 GetTargetDistanceVectorFromDamageCollider(UnitController target)
    {
        if (target.DamageTrigger?.Collider is not BoxCollider box) return Vector3.Zero;
        var (center, size) = (box.Transform.ToWorld(box.Center), Vector3.Abs(box.Size * box.Transform.WorldScale));
        return PointRectDistVector(Position.X, Position.Z, center.X, center.Z, size.X, size.Z).AtHeight();
    }

    public Vector3 GetTargetDistanceVectorFromDamageCollider() =>
        TargetController is { } target ? GetTargetDistanceVectorFromDamageCollider(target)
        : TargetObject is { } place ? Vector3.Abs(Position - place.Transform.Position) with { Y = 0 }
        : Vector3.Zero;

    /// <summary>Whether both gaps to its target are below a reach.</summary>
    public bool IsTargetWithin(Vector3 threshold) =>
        GetTargetDistanceVectorFromDamageCollider() is var gap && gap.X < threshold.X && gap.Z < threshold.Z;

    /// <summary>Where to go so that its target is within a reach.</summary>
    public Vector3 GetAttackTargetPosition(Vector3 threshold)
    {
        // Stopping exactly at the reach would leave it a rounding error short for ever.
        const float overshoot = 0.02f;
        var (target, own, gap) = (GetTargetPosition(), Position, GetTargetDistanceVectorFromDamageCollider());
        var way = target - own;
        var place = new Vector3(
            own.X + (gap.X < threshold.X ? way.X * 0.0001f : MathF.CopySign(gap.X - threshold.X + overshoot, way.X)),
            target.Y,
            own.Z + (gap.Z < threshold.Z ? 0 : MathF.CopySign(gap.Z - threshold.Z + overshoot, way.Z)));
        if (gap.X >= threshold.X && gap.Z < threshold.Z) place.X = target.X;
        if (TargetController is { } unit && FindStand(unit) is { } stand && own.Z > stand.Z)
        {
            place = new Vector3(gap.X < threshold.X ? own.X : stand.X, target.Y, stand.Z);
        }
        return Navigation.Raycast(own, place, out _) ? target : place;
    }

    /// <summary>Where it is seen while it strikes that target; none where any place in reach will do.</summary>
    protected virtual Vector3? FindStand(UnitController target) => null;

    /// <summary>The camera frames what the player's character aims at, not what others do.</summary>
    private void LockCameraOn(Transform? target)
    {
        if (IsPlayerCharacter) BattleManager.Instance?.LockFollowCamTarget(target);
    }
}
