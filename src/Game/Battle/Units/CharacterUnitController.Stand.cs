namespace Tarnel.Battle;

// A large enemy hides who stands behind it or inside its outline. So the player's fighter has a stand while he strikes one
// from near: before its outline, on the camera's side. There he runs to, there his blows take him and end, and that way he
// is pushed; and his steps lead past its side. His companions find places of their own, and leave him that one.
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

    /// <summary>How far beyond the outline a step leads past it; a fighter is broader there than where he stands.</summary>
    private const float Aside = 0.6f;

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
        var stand = At(side);
        // At the end of the street there is room on one side only.
        return HasRoom(stand) || !HasRoom(At(-side)) ? stand : At(-side);

        Vector3 At(int way) => new(center.X + way * aside, 0, nearest.Z);
        static bool HasRoom(Vector3 place) => StageManager.Instance?.GetNearestPosition(place) is not { } found
            || MathF.Abs(found.X - place.X) < Tolerance;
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

    /// <summary>What of a step would lead behind a large enemy, or stay there, leads out to the side where he is.</summary>
    public Vector3 PastLargeEnemies(Vector3 pace)
    {
        if (!IsPlayerCharacter || BattleManager.Instance is not { } battle) return pace;
        foreach (var enemy in battle.Enemies)
        {
            if (enemy is not { CurrentHp: > 0, Ctrl: { } unit } || !HidesFighters(unit)) continue;
            if (unit.DamageTrigger?.Collider is not { } body) continue;
            var (center, half) = (body.Bounds.Center, body.Bounds.Extents);
            var next = Position + pace * new Vector3(1, 1, DepthSpeed);
            var side = Position.X < center.X ? -1 : 1;
            var missing = MathF.Max(half.X, unit.UnitRadius) + Aside - side * (next.X - center.X);
            if (missing <= 0 || next.Z < center.Z - half.Z) continue;
            var length = pace.Length();
            var outward = MathF.Min(length, missing + side * pace.X);
            // Who wants to the other side comes before it.
            var depth = MathF.Sqrt(MathF.Max(0, length * length - outward * outward));
            return new Vector3(side * outward, pace.Y, pace.Z > 0 ? depth : -depth);
        }
        return pace;
    }

    private bool IsLedAgainst(Vector3 way) =>
        _swipe is { isPress: true } && Vector3.Dot(DirectionOf(_swipe), way) < 0;
}
