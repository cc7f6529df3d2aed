/*
 * Takes a character out of danger, or to the middle of the walking area. Subclasses choose the
 * place in FindWayOut, often by handing a danger's shape to LeaveRectangle or LeaveCircle; Order
 * keeps it in TargetPosition, and Watch runs there frame by frame. On arrival FindWayOn may name a
 * further place. A null place ends the action, so one that finds no danger is done at its first
 * Watch.
 */
namespace Tarnel.Battle;

/// <summary>Runs to a place that it works out at its start, and gives up after a time.</summary>
public abstract class EscapeCommandAction(float moveTimeLimit = 1.5f, float nearEnough = 0.1f)
    : CommandAction<CharacterUnitController>
{
    private const float Margin = 1, LongestFlight = 3;

    /// <summary>None where there is nothing to flee from.</summary>
    protected Vector3? TargetPosition { get; set; }

    protected virtual bool IsOver => false;

    /// <summary>The shortest way out of a rectangle on the ground, and a little farther.</summary>
    public static Vector3 LeaveRectangle(Vector3 own, Vector3 anchor, float width, float depth)
    {
        var off = own - anchor;
        // The way to Margin beyond the nearer edge, on each axis. Width 4, depth 2 and an offset
        // of (1.5, 0, 0.2) give 2 - 1.5 + 1 = 1.5 along X and 1 - 0.2 + 1 = 1.8 along Z, so it
        // leaves along X.
        var (alongX, alongZ) =
            (MathF.Abs(width) / 2 - MathF.Abs(off.X) + Margin, depth / 2 - MathF.Abs(off.Z) + Margin);
        // Near the middle line a fixed side is taken, since a sign of zero would leave no way to
        // go.
        var toSide = Vector3.UnitX * (MathF.Abs(off.X) < 0.1f ? -1 : MathF.Sign(off.X)) * alongX;
        var side = MathF.Abs(off.Z) < 0.1f ? 1 : MathF.Sign(off.Z);
        var way = MathF.Abs(alongX) < MathF.Abs(alongZ) ? toSide : Vector3.UnitZ * side * alongZ;
        // With its back to a wall it crosses the patch instead.
        var isWalled = Navigation.Raycast(own, own + way * 0.7f, out _);
        // The crossing runs along Z even if the blocked way ran along X. In the example it is 1 +
        // 0.2 + 1 = 2.2, which ends Margin beyond the far edge.
        return own + (isWalled ? Vector3.UnitZ * -side * (depth / 2 + MathF.Abs(off.Z) + Margin) : way);
    }

    protected override void Order() => TargetPosition = FindWayOut();

    protected override void Watch()
    {
        // Elapsed is not set back for a further place, so the limit covers the whole flight.
        if (TargetPosition is not { } place || AiController is { IsPause: true } || Elapsed > moveTimeLimit || IsOver)
        {
            Finish();
        }
        else if (Vector2.Distance(place.Flat(), Controller.Position.Flat()) >= nearEnough)
        {
            MoveTo(isRun: true, place);
        }
        else
        {
            // No move is given in the frame of arrival; a null ends the action in the next one.
            TargetPosition = FindWayOn();
        }
    }

    protected abstract Vector3? FindWayOut();

    /// <summary>Where to go once it has arrived.</summary>
    protected virtual Vector3? FindWayOn() => null;

    /// <summary>
    /// Out of a marker on the ground. From a boss's it circles the boss, whose next one is sure to follow.
    /// </summary>
    protected Vector3 LeaveCircle(BulletController bullet, Vector3 center, float radius)
    {
        var own = Controller.Position with { Y = 0 };
        Vector3 place;
        if (bullet.Owner is { IsBoss: true } boss)
        {
            var pivot = (Controller.TargetController ?? boss).Position with { Y = 0 };
            // Keeps its distance from the pivot within 4 to 10 and goes 30 degrees round: one who
            // stands 2 away heads for a point 4 away.
            var (way, distance) = ((own - pivot).Normalized(), Math.Clamp(Vector3.Distance(own, pivot), 4, 10));
            place = pivot + Turned(way, 30) * distance;
            // If that arc is walled off, it makes for a point 240 degrees round and farther out by
            // the radius. This return skips the cap on the flight below.
            if (Navigation.Raycast(own, place, out _)) return pivot + Turned(way, 240) * (distance + radius);
        }
        else
        {
            var way = (own - center) with { Y = 0 };
            place = center + (way.LengthSquared() < 0.01f ? -Vector3.UnitX : way.Normalized()) * (radius + Margin);
            if (Navigation.Raycast(own, place, out var wall))
            {
                return center + (own - wall.Position).Normalized() * radius;
            }
        }
        // Cuts a long flight to its first 3: at distance 10 the 30 degrees span about 5.2, of
        // which it runs 3.
        var flight = place with { Y = 0 } - own;
        return own + flight.Normalized() * Math.Min(flight.Length(), LongestFlight);
    }

    private static Vector3 Turned(Vector3 way, float degrees) =>
        Vector3.Transform(way, Angles.ToRotation(new Vector3(0, degrees, 0)));
}

public sealed class CharacterRunToCenterOfStageCommandAction() : EscapeCommandAction(moveTimeLimit: 2, nearEnough: 0.5f)
{
    protected override Vector3? FindWayOut() => Navigation.GetCenterPositionOfWalkingArea();
}

public sealed class CharacterLeavePredictionCommandAction : EscapeCommandAction
{
    private Prediction? _prediction;

    /// <summary>
    /// Also true for null. Order sets the prediction before Watch first reads this.
    /// </summary>
    protected override bool IsOver => _prediction is not { IsActiveSelf: true, Paused: false };

    protected override Vector3? FindWayOut()
    {
        _prediction = Controller.FindPredictionAimingEnemy(Controller.Position, false)?.Prediction;
        if (_prediction is null) return null;
        AiController?.ExecLeavePrediction();
        return LeaveRectangle(
            Controller.Position, _prediction.AnchoredPosition, _prediction.SpriteWidth, _prediction.SpriteDepth);
    }
}

public sealed class CharacterLeaveGroundAttackBulletCommandAction : EscapeCommandAction
{
    protected override Vector3? FindWayOut()
    {
        var own = Controller.Position;
        if (BulletSpawner.Instance?.FindDangerGroundAttackBullet(own) is not { BulletController: var bullet } blast)
        {
            return null;
        }
        if (blast.HitSphere is not { } ball)
        {
            // A blast without a sphere must have a box.
            var size = blast.HitBox!.Bounds.Size;
            return LeaveRectangle(own, bullet.Position, size.X, size.Z);
        }
        // The direction is away from the target, or else the bullet's owner, but the distance
        // counts from the bullet: radius 2 puts the place 3 from its centre.
        var away = (own - (Controller.TargetController ?? bullet.OwnerOrSelf).Position) with { Y = 0 };
        return (bullet.Position + away.Normalized() * (ball.Radius + 1)) with { Y = 0 };
    }
}

public sealed class CharacterLeaveImpactPointCommandAction : EscapeCommandAction
{
    protected override Vector3? FindWayOut() =>
        BulletSpawner.Instance?.FindDangerImpactPointBullet(Controller.Position) is { } bullet
            ? LeaveCircle(bullet, bullet.ImpactPointEffectPosition, bullet.ImpactPointEffectRadius)
            : null;
}

/// <summary>
/// Looks again at each arrival, and so ends when no sign threatens it or the time is up.
/// </summary>
public sealed class CharacterLeaveTargetSignCommandAction : EscapeCommandAction
{
    protected override Vector3? FindWayOut() =>
        BulletSpawner.Instance?.FindDangerTargetSignBullet(Controller.Position) is { } bullet
            ? LeaveCircle(bullet, bullet.TargetSignPosition, bullet.TargetSignRadius)
            : null;

    /// <summary>A sign may follow whom it is meant for.</summary>
    protected override Vector3? FindWayOn() => FindWayOut();
}
