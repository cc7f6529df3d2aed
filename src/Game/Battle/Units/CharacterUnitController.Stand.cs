using System.Numerics;

namespace Tarnel.Battle;

// A large enemy hides who stands behind it or inside its outline. So the player's fighter has a stand while he strikes one
// from near: before its outline, on the camera's side. There he runs to, there his blows take him and end, and that way he
// is pushed. His companions find places of their own, and leave him that one.
public sealed partial class CharacterUnitController
{
    /// <summary>From this radius on an enemy hides a fighter.</summary>
    private const float LeastLarge = 0.8f;

    /// <summary>Who reaches farther than this isn't near.</summary>
    private const float LongestArm = 1.5f;

    /// <summary>Between him and the box that his blows must meet; less than the shortest reach into the depth.</summary>
    private const float StandGap = 0.15f;

    /// <summary>How far beyond the outline he stands beside an enemy that has no room before it.</summary>
    private const float Beside = 0.35f;

    /// <summary>So near to his stand he takes no step for it.</summary>
    private const float Tolerance = 0.1f;

    public Vector3? FindStand() => TargetController is { } target ? FindStand(target) : null;

    protected internal override Vector3? FindStand(UnitController target)
    {
        if (!IsPlayerCharacter || !HidesFighters(target) || target.DamageTrigger?.Collider is not { } body) return null;
        if (CharacterUnitUtils.GetDistanceThreshold(AIController, this, UnitState.Attack, 1).X > LongestArm) return null;
        var (center, half) = (body.Bounds.Center, body.Bounds.Extents);
        var side = Position.X < center.X ? -1 : 1;
        var front = center with { Y = 0, Z = center.Z - half.Z - StandGap };
        var nearest = StageManager.Instance?.GetNearestPosition(front) ?? front;
        // Where the street ends before it, only who stands beside it is seen.
        var isRoomy = nearest.Z - front.Z < Tolerance;
        var aside = isRoomy ? half.X + StandGap : MathF.Max(half.X, target.UnitRadius) + Beside;
        return new Vector3(center.X + side * aside, 0, nearest.Z);
    }

    /// <summary>Whether who stands behind that unit can't be seen.</summary>
    public static bool HidesFighters(UnitController unit) => unit is EnemyUnitController { UnitRadius: >= LeastLarge };

    /// <summary>In each frame of a blow one pace out to the side of what hides him, then towards the camera.</summary>
    public void StepToStand()
    {
        if (TargetController is not { } target || FindStand() is not { } stand) return;
        if (this.GetTargetDistanceVectorFromDamageCollider().X > LongestArm) return;
        var (way, pace) = (stand - Position, this.RunSpeed);
        var isBeside = way.X * (stand.X - target.Position.X) < Tolerance;
        way = !isBeside ? Vector3.UnitX * way.X : way.Z < -Tolerance ? Vector3.UnitZ * way.Z : default;
        if (way == default || IsLedAgainst(way) || (this.IsDangerous(Position + way) && !this.IsDangerous(Position))) return;
        this.MoveInternal(Vector3.Clamp(way / DepthSpeed, new Vector3(-pace), new Vector3(pace)));
    }

    private bool IsLedAgainst(Vector3 way) =>
        _swipe is { isPress: true } && Vector3.Dot(DirectionOf(_swipe), way) < 0;
}
