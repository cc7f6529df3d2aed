namespace Tarnel.Battle;

/// <summary>Where a unit and its target stand to each other. Reach is measured to the edge of the main damage box.</summary>
public static class UnitTargets
{
    extension(UnitController unit)
    {
        /// <summary>All that an enemy could go for: the characters, whoever steers them.</summary>
        [Spare] public SceneObject[] FindTargets() =>
            [.. unit.World.Scenes.All<UnitController>().Select(one => one.Object).Where(static one => one.Tag == "Player")];

        public bool HasTarget() => unit.TargetController is not null || unit.TargetObject is not null;
        [Spare] public UnitController? GetTargetController() => unit.TargetController;
        public Transform? GetTargetTransform() => unit.TargetController?.Transform ?? unit.TargetObject?.Transform;
        [Spare] public Transform? GetTargetFloorTransform() => unit.TargetController?.Floor;

        public Transform? GetTargetColliderCenterTransform() =>
            unit.TargetController?.ColliderCenterTransform ?? unit.TargetController?.Transform;

        /// <summary>Zero without a target.</summary>
        public Vector3 GetTargetPosition() => unit.GetTargetTransform()?.Position ?? Vector3.Zero;

        public float GetTargetDistance() => unit.HasTarget() ? Vector3.Distance(unit.Position, unit.GetTargetPosition()) : 0;
        public Vector3 GetTargetDirection() => (-unit.GetTargetAwayDirection() with { Y = 0 }).Normalized();
        public Vector3 GetTargetAwayDirection() => unit.Position - unit.TargetController?.Position ?? Vector3.Zero;
        public bool IsTargetBehindMe() => unit.GetTargetAwayDirection().X * unit.DirectionVector.X > 0;

        [Spare] public float GetTargetDistanceFromDamageCollider() =>
            unit.TargetController is { } target ? unit.GetTargetDistanceVectorFromDamageCollider(target).Length() : 0;

        /// <summary>The gap to a unit's damage box along x and z.</summary>
        public Vector3 GetTargetDistanceVectorFromDamageCollider(UnitController target)
        {
            if (target.DamageTrigger?.Collider is not BoxCollider box) return Vector3.Zero;
            var (center, size) = (box.Transform.ToWorld(box.Center), Vector3.Abs(box.Size * box.Transform.WorldScale));
            return PointRectDistVector(unit.Position.X, unit.Position.Z, center.X, center.Z, size.X, size.Z).AtHeight();
        }

        public Vector3 GetTargetDistanceVectorFromDamageCollider() =>
            unit.TargetController is { } target ? unit.GetTargetDistanceVectorFromDamageCollider(target)
            : unit.TargetObject is { } place ? Vector3.Abs(unit.Position - place.Transform.Position) with { Y = 0 }
            : Vector3.Zero;

        /// <summary>Whether both gaps to its target are below a reach.</summary>
        public bool IsTargetWithin(Vector3 threshold) =>
            unit.GetTargetDistanceVectorFromDamageCollider() is var gap && gap.X < threshold.X && gap.Z < threshold.Z;

        /// <summary>Where to go so that its target is within a reach.</summary>
        public Vector3 GetAttackTargetPosition(Vector3 threshold)
        {
            // Stopping exactly at the reach would leave it a rounding error short for ever.
            const float overshoot = 0.02f;
            var (target, own, gap) = (unit.GetTargetPosition(), unit.Position, unit.GetTargetDistanceVectorFromDamageCollider());
            var way = target - own;
            var place = new Vector3(
                own.X + (gap.X < threshold.X ? way.X * 0.0001f : MathF.CopySign(gap.X - threshold.X + overshoot, way.X)),
                target.Y,
                own.Z + (gap.Z < threshold.Z ? 0 : MathF.CopySign(gap.Z - threshold.Z + overshoot, way.Z)));
            if (gap.X >= threshold.X && gap.Z < threshold.Z) place.X = target.X;
            if (unit.TargetController is { } enemy && unit.FindStand(enemy) is { } stand && own.Z > stand.Z)
            {
                place = new Vector3(gap.X < threshold.X ? own.X : stand.X, target.Y, stand.Z);
            }
            return Navigation.Raycast(own, place, out _) ? target : place;
        }
    }

    [Spare] public static float PointRectDist(float px, float py, float rx, float ry, float width, float height) =>
        PointRectDistVector(px, py, rx, ry, width, height).Length();

    public static Vector2 PointRectDistVector(float px, float py, float rx, float ry, float width, float height) =>
        Vector2.Max(Vector2.Abs(new Vector2(px - rx, py - ry)) - new Vector2(width, height) / 2, Vector2.Zero);
}
