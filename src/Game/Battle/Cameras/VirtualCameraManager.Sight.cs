namespace Tarnel.Battle;

// However far apart they fight, the picture holds whom the player fights and all bosses: it leans over to them, and
// widens where that isn't enough.
public sealed partial class VirtualCameraManager
{
    /// <summary>Metres that stay free between the edge and who stands nearest to it.</summary>
    private const float FollowerMargin = 1.9f, EnemyMargin = 1f, FallMargin = 3.5f, LeastMargin = 0.9f;

    /// <summary>Parts of the way that are gone in a frame. It widens soon, and is in no hurry to come back.</summary>
    private const float LeaningPace = 0.1f, WideningPace = 0.07f, NarrowingPace = 0.02f, ZoomingPace = 0.4f;

    /// <summary>
    /// What a tall boss's head leaves free of the picture's height for gauge and messages, in metres what may stand over it,
    /// and how much lower than usual the fight is shown for that at most.
    /// </summary>
    private const float Headroom = 0.13f, OverHead = 0.35f, MostLift = 0.6f;

    /// <summary>The same at its feet, where it stands before the others, near to the camera.</summary>
    private const float Footroom = 0.1f, MostDrop = 2;

    /// <summary>
    /// With it the camera is soon where a timeline directs it, and after a boss's fall back in time for the victors'
    /// pose.
    /// </summary>
    private const float SwiftDamping = 0.35f;

    private float _left, _right, _widest;

    /// <summary>Where the player's own fighter is seen, and how large.</summary>
    private float _own, _scale;

    private Vector3? _damping;
    private float? _height;

    /// <summary>A timeline has the camera look at something of its own.</summary>
    private bool IsDirected => UsingTargetPosition || Weight > 0;

    private void HoldFight()
    {
        var isWon = BattleManager.Instance is { IsWon: true };
        var damping = _damping ??= Body.Damping;
        Body.Damping = isWon || IsDirected ? damping with { X = SwiftDamping, Y = SwiftDamping } : damping;
        // The victors' pose is seen from near, and all of them strike it. An attack comes as near as it can without losing
        // anybody.
        var isNear = Zoom > DefaultZoom && !IsDirected && !isWon;
        var usual = HalfWidth(isWon || isNear ? Zoom : DefaultZoom);
        var half = usual;
        var lean = 0f;
        if (!IsDirected && BattleManager.Instance is { } battle)
        {
            // Who has chosen his own distance keeps it.
            var isFree = Mode == CameraMode.Free;
            _widest = 2 * (isFree ? usual : HalfWidth(MinZoom));
            (_own, _scale) = PlaceInPicture(FollowerPosition);
            (_left, _right) = (_own - FollowerMargin * _scale, _own + FollowerMargin * _scale);
            Include(Target is EnemyUnitController && IsTargetAlive
                ? Target
                : battle.FindEnemyTargetByDistance(FollowerPosition, float.PositiveInfinity));
            if (!isFree) _widest = 2 * HalfWidth(_farZoom);
            var first = battle.GetFirstPriorityBoss();
            Include(first is { IsActive: true, CurrentHp: > 0 } ? first.Ctrl : null);
            for (var i = 0; i < battle.Enemies.Count; i++)
            {
                if (battle.Enemies[i] is { Data.Boss: true, IsActive: true, CurrentHp: > 0 } boss && boss != first)
                    Include(boss.Ctrl);
            }
            for (var i = 0; isWon && i < battle.Party.Count; i++)
            {
                if (battle.Party[i].ActiveMember is { IsDead: false } member) Include(member.Ctrl);
            }
            half = MathF.Max(usual, (_right - _left) / 2);
            var middle = MiddleOfSources();
            // The victors have the middle.
            lean = (isWon && battle.IsLastWave
                ? (_left + _right) / 2
                : MathF.Min(MathF.Max(middle, _right - half), _left + half)) - middle;
        }
        else if (Directors.Count > 1)
        {
            usual = HalfWidth(Zoom);
            half = Math.Clamp(WidthOfFalls() / 2 + FallMargin, usual, MathF.Max(usual, HalfWidth(MinZoom)));
        }
        ShowBoss(half);
        _constraint.Offset = _constraint.Offset with { X = float.Lerp(_constraint.Offset.X, lean, LeaningPace) };
        var widening = usual / half;
        var isSlow = widening > _extraZoom.Widening && !IsDirected;
        _extraZoom.Widening = float.Lerp(
            _extraZoom.Widening, widening, isSlow ? NarrowingPace : isNear ? ZoomingPace : WideningPace);
    }

    /// <summary>
    /// Lowers the fight in the picture until a boss's head is below what stands at its top, or lifts it until one sees more
    /// of that boss than its head. One who falls is seen to the ground.
    /// </summary>
    private void ShowBoss(float half)
    {
        var usual = _height ??= Body.Offset.Y;
        var lift = 0f;
        var (aim, lens) = (_constraint.Transform.Position, _virtualCamera.Transform);
        var height = 2 * half * World.Screen.Size.Y / World.Screen.Size.X;
        if (BattleManager.Instance?.GetFirstPriorityBoss() is { IsActive: true, Ctrl: { IsAlive: true } boss })
        {
            // Who stands deeper in the street is seen higher.
            var top = boss.GetModelTopPos().Y + OverHead - aim.Y - usual - (boss.Position.Z - aim.Z) * lens.Forward.Y;
            lift = Math.Clamp(top - (1 - Headroom - Body.ScreenY) * height, 0, MostLift);
            var seen = lens.ToLocal(boss.Position);
            var feet = seen.Y * Body.Distance / MathF.Max(seen.Z, Body.Distance / 2)
                + Vector3.Dot(lens.Position - aim - Vector3.UnitY * usual, lens.Up);
            lift = Math.Clamp(feet + (Body.ScreenY - Footroom) * height, -MostDrop, lift);
        }
        else if (Directors is [var fall, ..] && World.Cameras.Main is { } camera)
        {
            // The limits of the stage may keep the camera nearer than usual to one who falls before it.
            var ground = fall.Place with { Z = MathF.Min(fall.Place.Z, FollowerPosition.Z) };
            var distance = Vector3.Dot(ground - camera.Transform.Position, lens.Forward) / Body.Distance;
            var feet = Vector3.Dot(ground - aim - Vector3.UnitY * usual, lens.Up);
            lift = Math.Clamp(feet + (Body.ScreenY - Footroom) * height * distance, -MostDrop, 0);
        }
        Body.Offset = Body.Offset with { Y = float.Lerp(Body.Offset.Y, usual + lift, LeaningPace / 2) };
    }

    /// <summary>
    /// Stretches the picture to a unit, or as far towards it as it goes. Who stands before the player is seen farther
    /// out than he is, and larger.
    /// </summary>
    private void Include(UnitController? unit)
    {
        if (unit is null) return;
        var (x, scale) = PlaceInPicture(unit.Position);
        var margin = (EnemyMargin + unit.UnitRadius) * scale;
        // The camera stops a little before it has come all the way.
        if (unit.IsBoss) margin += Body.DeadZoneWidth * (_right - _left) / 2;
        // Where that isn't enough, there is less air behind the player.
        var least = LeastMargin * _scale;
        if (x - margin < _left)
        {
            _right = MathF.Max(MathF.Min(_right, _own + least), MathF.Min(_right, x - margin + _widest));
            _left = MathF.Max(x - margin, _right - _widest);
        }
        if (x + margin > _right)
        {
            _left = MathF.Min(MathF.Max(_left, _own - least), MathF.Max(_left, x + margin - _widest));
            _right = MathF.Min(x + margin, _left + _widest);
        }
    }

    /// <summary>
    /// Where somebody is seen who stands nearer than what is looked at, or farther, and how large. The limits of the stage
    /// may keep the camera from going back as far as it would.
    /// </summary>
    private (float X, float Scale) PlaceInPicture(Vector3 place)
    {
        var camera = _virtualCamera.View.Position;
        var depth = Vector3.Dot(place - camera, _virtualCamera.Transform.Forward);
        var scale = Body.Distance / MathF.Max(depth, Body.Distance / 2);
        return (camera.X + (place.X - camera.X) * scale, scale);
    }

    private float WidthOfFalls()
    {
        var (left, right) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (var director in Directors)
        {
            var x = director.Place.X;
            (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
        }
        return right - left;
    }

    private float MiddleOfSources()
    {
        var (follower, target) = (GetConstraintWeight(0), GetConstraintWeight(1));
        return float.Lerp(FollowerPosition.X, _framingTarget.Position.X, target / MathF.Max(follower + target, 1e-6f));
    }

    private float HalfWidth(float zoom) => Body.Distance / zoom * (World.Screen.Size.X / World.Screen.Size.Y)
        * MathF.Tan(float.DegreesToRadians(_virtualCamera.FieldOfView / 2));
}
