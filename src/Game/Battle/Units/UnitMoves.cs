/*
 * Turns walks, steps, timeline moves, root motion and knock-backs into positions. Walks, steps and
 * timeline moves go through Move, which drops the push of a knock-back, then MoveInternal, which
 * scales by elapsed frames, then SetPositionOnSafe, which minds walls and ground. Root motion
 * joins at that last step. Knock-backs live in unit.Inertia, which UpdateInertiaMove applies and
 * wears down; IsAirDamage marks a thrown unit and ends on landing. Velocities are distances per
 * sixtieth of a second.
 */
using static Tarnel.Battle.UnitController;

namespace Tarnel.Battle;

/// <summary>How fast and where to a unit goes by itself, and which way it faces.</summary>
public static class UnitMoves
{
    /// <summary>
    /// Used when there are no Settings; both are changes of velocity per sixtieth of a second.
    /// </summary>
    private const float FallbackGravity = -0.01f, FallbackFriction = 0.025f;
    private const float AutoZMoveAngle = 45;

    extension(UnitController unit)
    {
        public float RunSpeed => unit.Slowed(unit.Motion.RunSpeed);
        public float WalkSpeed => unit.Slowed(unit.Motion.WalkSpeed);
        public float StepForwardSpeed => unit.Slowed(unit.Motion.StepForwardSpeed);
        public float StepBackwardSpeed => unit.Slowed(unit.Motion.StepBackwardSpeed);
        // The unit's own share of a push, kept as a percentage; it scales the limits for a dying
        // unit as well as the push itself.
        public float ImpactRatio => VALUE_HUNDRED_DIVID * unit.Motion.ImpactRatio;
        public float ImpactSpeedX => unit.ImpactSpeed(unit.Parameters.ImpactX);
        public float ImpactSpeedY => unit.ImpactSpeed(unit.Parameters.ImpactY);
        public float MinLimitImpactSpeedX => unit.ImpactSpeed(Settings?.MinLimitDieImpactX ?? 0);
        public float MinLimitImpactSpeedY => unit.ImpactSpeed(Settings?.MinLimitDieImpactY ?? 0);
        public float DownTime => VALUE_THOUSAND_DIVID * unit.Motion.DownTime;

        private UnitMotionData Motion => unit.Parameters.Origin.MotionData;
        // Sets the height directly, past walls and landing, so Inertia and IsAirDamage stay as
        // they were.
        public void ResetY() => unit.SetPosition(unit.Position with { Y = 0 });

        public void Walk(Vector3 direction, float speed, bool updateDirection)
        {
            // With updateDirection false the unit can walk backwards or sideways without turning.
            if (updateDirection) unit.UpdateDirectionForMove(direction);
            unit.Move(direction * speed);
        }

        public void Run(Vector3 direction, float speed, bool updateDirection) => unit.Walk(direction, speed, updateDirection);
        public void StepForward() => unit.StepForward(unit.DirectionVector);
        public void StepForward(Vector3 direction) => unit.Move(direction * unit.StepForwardSpeed);
        public void StepBackward() => unit.StepBackward(-unit.DirectionVector);
        public void StepBackward(Vector3 direction) => unit.Move(direction * unit.StepBackwardSpeed);
        [Spare] public void StepWhip(Vector3 direction, float speed) => unit.Move(direction * speed);

        /// <summary>Moves by thousandths: ahead, up and into the depth.</summary>
        public void MoveForTimeline(int forward, int up, int depth)
        {
            // Stops the way ahead once the target's stand is reached; moves back, up and into the
            // depth still count. Without a target or a stand the room is infinite, so nothing is
            // stopped.
            if (forward > 0 && unit.RoomAhead() == 0) forward = 0;
            var velocity = new Vector3(unit.DirectionVector.X * forward, up, depth) * VALUE_THOUSAND_DIVID;
            // When the way bends, the whole length of the move goes towards the target: 30 ahead
            // and 40 into the depth become 0.05 along that line.
            unit.Move(unit.BendsTo(out var target) ? target * velocity.Length() : velocity);
        }

        public void ResetImpact() => unit.Parameters.ImpactX = unit.Parameters.ImpactY = 0;

        // Mirrors the model at once, where SwitchDirection leaves it for later.
        public void SetDirection(Direction direction)
        {
            unit.Direction = direction;
            unit.UpdateDirectionScale();
        }

        /// <summary>The model follows with the next animation.</summary>
        public void SwitchDirection() => unit.Direction = unit.Direction == Direction.Left ? Direction.Right : Direction.Left;

        /// <summary>A way straight into the depth keeps the facing.</summary>
        public void UpdateDirectionForMove(Vector3 direction)
        {
            var facing = direction.X == 0 ? unit.Direction : Facing(direction.X);
            // Must come before SetDirection, which overwrites the facing it is compared with.
            unit.Status.IsTurn = facing != unit.Direction;
            unit.SetDirection(facing);
            // Told even when the facing stays the same, and with the full direction, so a listener
            // can follow moves into the depth.
            unit.Turned?.Invoke(direction);
        }

        public void UpdateDirection(Vector3 direction) => unit.UpdateDirectionForMove(direction);

        /// <summary>Faces where a hit came from.</summary>
        [Spare] public void UpdateDirectionForImpact(Vector3 impact) =>
            unit.SetDirection(impact.X > 0 ? Direction.Left : Direction.Right);

        [Spare] public void DirectionToTarget()
        {
            if (unit.HasTarget()) unit.Direction = Facing(unit.GetTargetPosition().X - unit.Position.X);
        }

        public void AutoDirection(bool force)
        {
            // Force overrides DisableDirectionSupport, but a unit without a target keeps its
            // facing in any case.
            if ((unit.DisableDirectionSupport && !force) || unit.TargetController is null) return;
            unit.SetDirection(Facing(unit.GetTargetDirection().X));
            unit.OnDirectionUpdated?.Invoke();
        }

        public bool NeedDirectionToTarget() => !unit.DisableDirectionSupport && !unit.DisableAutoDirection && unit.HasTarget()
            && unit.Direction != Facing(unit.GetTargetPosition().X - unit.Position.X);

        public void UpdateDirectionScale()
        {
            var scale = unit.Transform.LocalScale;
            // Flips when scale and facing disagree in sign, so a second call changes nothing: x
            // scale 1.2 with facing -1 becomes -1.2, whose product is then positive. With a Turned
            // listener the scale is left alone.
            if (unit.Turned is null && scale.X * unit.DirectionVector.X < 0) unit.Transform.LocalScale = scale with { X = -scale.X };
        }

        // Without an ailment controller the factor is 1. A factor of 0.5 turns a speed of 80
        // thousandths into 0.04.
        private float Slowed(int thousandths) =>
            (unit.AilmentEfficacyController?.EfficacyValue(EfficacyAilmentType.Slow) ?? 1) * thousandths * VALUE_THOUSAND_DIVID;

        private float ImpactSpeed(int thousandths) => VALUE_THOUSAND_DIVID * thousandths * unit.ImpactRatio;

        /// <summary>How far its own moves may take it towards its target; without end where it has no stand there.</summary>
        internal float RoomAhead() => unit.TargetController is { } target && unit.FindStand(target) is { } stand
            ? MathF.Max(0, (stand.X - unit.Position.X) * unit.DirectionVector.X)
            : float.PositiveInfinity;

        // Tells whether a move may head for the target instead of straight ahead, and gives that
        // direction. A stand is aimed at along the ground; without one the unit's target direction
        // serves. With ZMoveEnable off the target is zero, so the answer is false.
        internal bool BendsTo(out Vector3 target)
        {
            target = !unit.ZMoveEnable ? default
                : unit.TargetController is { } enemy && unit.FindStand(enemy) is { } stand
                    ? ((stand - unit.Position) with { Y = 0 }).Normalized()
                    : unit.GetTargetDirection();
            // An overwrite below 1 degree counts as unset and leaves 45.
            var limit = unit.ZMoveAngleOverwrite >= 1 ? unit.ZMoveAngleOverwrite : AutoZMoveAngle;
            // The cosine shrinks as the angle grows: with a limit of 45 it is about 0.707, so a
            // target 30 degrees off (0.866) bends the way and one at 60 (0.5) does not. The small
            // margin keeps a target right at the limit inside despite rounding.
            return target != Vector3.Zero
                && Vector3.Dot(target, unit.DirectionVector) >= MathF.Cos(float.DegreesToRadians(limit)) - 1e-6f;
        }

        /// <summary>The sixtieths of a second that this frame lasts for it.</summary>
        private float Frames => BattleClocks.BattleDeltaTime * unit.TimeScale * 60;

        public void Move(Vector3 velocity)
        {
            // Returns before Inertia is touched, so a push goes on while the unit's own moves are
            // disabled.
            if (unit.DisableMove) return;
            // One who is thrown keeps falling, or it would hang in the air.
            unit.Inertia = unit.IsAirDamage ? unit.Inertia with { X = 0, Z = 0 } : Vector3.Zero;
            unit.MoveInternal(velocity);
        }

        public void MoveInternal(Vector3 velocity)
        {
            if (unit.DisableMoveInternal || velocity == Vector3.Zero) return;
            // Frames is 2 for a thirtieth of a second at normal time scale, so a velocity of 0.05
            // moves 0.1. DepthSpeed applies here and not to root motion.
            unit.SetPositionOnSafe(unit.Position + velocity * new Vector3(1, 1, DepthSpeed) * unit.Frames);
        }

        /// <summary>The one place where walls stop a unit and the ground ends its fall.</summary>
        public void SetPositionOnSafe(Vector3 target)
        {
            if (!unit.IgnoreStageWall && StageManager.Instance is { } stage)
            {
                // The stage corrects x and z; the height is kept from the target, or a wall would
                // disturb a throw.
                target = stage.GetSafePosition(unit.Position, target) with { Y = target.Y };
            }
            // Lands a falling unit below a height of 0.01: 0.009 gives 0 and lands, 0.015 gives 1
            // and falls on. Inertia must point down, otherwise a throw from the ground would end
            // in its first step. Landing also clears the sideways push.
            if (MathF.Floor(target.Y * 100) <= 0 && unit.Inertia.Y < 0) (unit.IsAirDamage, unit.Inertia, target.Y) = (false, default, 0);
            unit.SetPosition(target);
        }
        // Gravity needs IsAirDamage as well, which this does not set.
        public void SetInertia(Vector3 inertia) => unit.Inertia = inertia;

        /// <summary>Only the way along x counts: the figure's turn to the camera must not lead it into the depth.</summary>
        public void OnRootMotionMove(Vector3 rootPosition, Vector3 delta)
        {
            // Neither the jump to another animation nor a turn is motion.
            var isJump = unit.TimelineAnimator.IsChanged || unit.IsChangeAnimationTrackBind || unit.Direction != unit.PreviousDirection;
            // Stored before the return below, so a turn costs a single step of root motion instead
            // of blocking the following ones.
            unit.PreviousDirection = unit.Direction;
            if (unit.DisableRootMotion || unit.DisableMoveInternal || isJump || delta == Vector3.Zero) return;
            // Above 0 means forwards for either facing: facing left, a delta of -0.1 times -1
            // gives 0.1.
            var ahead = delta.X * unit.DirectionVector.X;
            // Cut to the room left before the target's stand; motion backwards is neither cut nor
            // bent.
            if (ahead > 0) ahead = MathF.Min(ahead, unit.RoomAhead());
            var way = ahead > 0 && unit.BendsTo(out var target) ? target : unit.DirectionVector;
            // The delta is a distance already, so it is not multiplied by Frames.
            unit.SetPositionOnSafe(unit.Position + way * ahead + Vector3.UnitY * delta.Y);
        }

        public bool IsRiseDamage() => unit.IsAirDamage && unit.Inertia.Y > 0;
        [Spare] public bool IsFallDamage() => unit.IsAirDamage && unit.Inertia.Y < 0;

        // Plays one step of a push: gravity, then the move, then friction. The move may land the
        // unit, so IsAirDamage is asked again after it.
        internal void UpdateInertiaMove()
        {
            // A thrown unit goes on even with zero inertia, so that gravity can pull it down from
            // the top of its arc. A hit stop pauses the push without losing it.
            if (unit.DisableInertiaMove || unit.IsHitStop || (unit.Inertia == Vector3.Zero && !unit.IsAirDamage)) return;
            if (unit.IsAirDamage) unit.Inertia.Y += (Settings?.Gravity ?? FallbackGravity) * unit.Frames;
            unit.MoveInternal(unit.Inertia);
            // In the air the sideways push keeps its full speed.
            if (unit.IsAirDamage) return;
            // Must not be negative, since Math.Clamp throws when its lower bound is above the
            // upper one.
            var friction = (Settings?.Friction ?? FallbackFriction) * unit.Frames;
            // The clamp ends the slide at exactly 0 instead of reversing it: with friction 0.025,
            // a speed of 0.04 goes to 0.015 and then 0.
            unit.Inertia.X -= Math.Clamp(unit.Inertia.X, -friction, friction);
            unit.Inertia.Z -= Math.Clamp(unit.Inertia.Z, -friction, friction);
        }
    }

    /// <summary>
    /// An x of 0 gives Left, which is why UpdateDirectionForMove tests for 0 itself.
    /// </summary>
    private static Direction Facing(float x) => x > 0 ? Direction.Right : Direction.Left;
}
