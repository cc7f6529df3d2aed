namespace Tarnel.Battle;

/// <summary>Members of a party make room for each other, and step out of whom they meet.</summary>
public static class CharacterCrowding
{
    private const float YieldSpeed = 0.03f;

    extension(CharacterUnitController unit)
    {
        /// <summary>
        /// Whoever the player leads stands where he likes. Of two players' figures that of the later one yields, so that
        /// both are seen: were each to yield to where the other was a moment ago, they could drift on together.
        /// </summary>
        public bool GivesWayTo(CharacterUnitController other) => !unit.IsActiveInput
            || (other.DisableParametersUpdate && unit.BattleTeamData?.TeamId > other.BattleTeamData?.TeamId);

        /// <summary>
        /// Members of the party push each other apart, also while they strike, and the player's all others. It is slower
        /// than any walk: nobody is stopped.
        /// </summary>
        internal void GiveWay()
        {
            if (unit.DisableParametersUpdate || unit.IsHelpless || unit.AIController is not { IsReady: true } ai
                || unit.UnitState is UnitState.Change or UnitState.Special or UnitState.UseMagicSpecial or UnitState.Step)
            {
                return;
            }
            unit.MoveInternal(Vector3.UnitX * Math.Clamp(ai.Places.GiveWay() / 2, -YieldSpeed, YieldSpeed));
        }

        /// <summary>
        /// Steps back along the axis on which the two have met, so that it slides along the other: round a large enemy on the
        /// camera's side.
        /// </summary>
        internal void PushOutOf(UnitController other, Collider body)
        {
            if (unit.CollisionCollider is not { } own) return;
            var (a, b) = (own.Transform.Position, body.Transform.Position);
            if (!Penetration.ComputePenetrationBox(own, a, body, b, out var pushX, out var pushZ)) return;
            Penetration.GetBoxDistance(own, unit.PrevPosition + a - unit.Position, body, other.PrevPosition + b - other.Position,
                out var gapX, out var gapZ);
            var (alongX, alongZ) = (unit.Position + Vector3.UnitX * pushX, unit.Position + Vector3.UnitZ * pushZ);
            // After a push the gap is 0, give or take a rounding error.
            var place = (gapX > -1e-4f, gapZ > -1e-4f) switch
            {
                (true, false) => alongX,
                (false, true) => alongZ,
                _ => Vector3.Distance(alongX, unit.PrevPosition) < Vector3.Distance(alongZ, unit.PrevPosition) ? alongX : alongZ,
            };
            if (StageManager.Instance?.CheckNavMeshCollider(place) != false) unit.SetPosition(place);
            if (place == alongX && unit.FindStand(other) is { } stand && unit.Position.Z > stand.Z)
                unit.SetPositionOnSafe(unit.Position - Vector3.UnitZ * Math.Min(MathF.Abs(pushX), unit.Position.Z - stand.Z));
            (unit.CollidingUnitController, other.CollidingUnitController) = (other, unit);
        }

        /// <summary>
        /// Along the side on which the two have met to that end of it from which the target is nearer; to the other one where
        /// that is no floor, somebody else stands or something is about to strike there, and none where both are so.
        /// </summary>
        /// <param name="heading">The way that it was running when the other one stopped it.</param>
        internal Vector3? FindWayRound(UnitController other, Vector3 heading)
        {
            // More than the step within which a way round counts as reached.
            const float margin = 0.15f;
            if (unit.CollisionCollider is not { } own || other.CollisionCollider is not { } body) return null;
            var gap = own.Bounds.Center - body.Bounds.Center;
            var reach = own.Bounds.Extents + body.Bounds.Extents;
            var (apartX, apartZ) = (MathF.Abs(gap.X) - reach.X, MathF.Abs(gap.Z) - reach.Z);
            // Between two pushes it gets a step deep, so that at a corner only its heading tells on which side they have met.
            var isAtCorner = MathF.Abs(apartX - apartZ) < unit.RunSpeed * UnitController.DepthSpeed;
            var isStoppedInX = isAtCorner ? MathF.Abs(heading.X) > MathF.Abs(heading.Z) : apartX > apartZ;
            var axis = isStoppedInX ? Vector3.UnitZ : Vector3.UnitX;
            var (length, start) = (Vector3.Dot(reach, axis) + margin, unit.Position - axis * Vector3.Dot(gap, axis));
            var (one, another) = (start - axis * length, start + axis * length);
            if (LengthBy(another) < LengthBy(one)) (one, another) = (another, one);
            return IsFree(one) ? one : IsFree(another) ? another : null;

            float LengthBy(Vector3 place) =>
                Vector3.Distance(unit.Position, place) + Vector3.Distance(place, unit.GetTargetPosition());
            bool IsFree(Vector3 place) => StageManager.Instance?.CheckNavMeshCollider(place) != false
                && !unit.IsDangerous(place) && !IsTaken(own.Transform.Position - gap + place - start);
            // Beside the other one, on the way past. The target itself is no hindrance.
            bool IsTaken(Vector3 place) => BattleManager.Instance?.Enemies.Exists(enemy =>
                enemy is { IsActive: true, Ctrl: { IsAlive: true, CollisionCollider: { } third } }
                && third != body && enemy.Ctrl != unit.TargetController
                && Penetration.ComputePenetrationBox(own, place, third, third.Transform.Position, out _, out _)) == true;
        }
    }
}
