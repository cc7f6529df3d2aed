namespace Tarnel;

/// <summary>Brings a mirror to where its owner's unit stands, without a jump that anyone could see.</summary>
public abstract class PositionSynchronizer : UnitSynchronizer, IUpdate
{
    private const float InterpolationDuration = 0.2f, Threshold = 0.0001f, FarthestPlace = 1000, LongestGlide = 3;
    private const float FarthestApart = 0.3f, ShortestRest = 0.1f;

    private Vector3 _startPosition, _endPosition, _lag, _lastPosition;
    private float _elapsedTime, _lagTime, _restTime;
    private bool _hasSyncPosition, _isFollowing;

    public void Update()
    {
        if (!Remote.IsRemoteControlledMode || !Remote.UnitController.Exists()) return;
        var unit = Remote.UnitController;
        var wasFollowing = _isFollowing;
        _isFollowing = _hasSyncPosition && (Follows(unit) || unit.IsTouching);
        _restTime = unit.Position == _lastPosition ? _restTime + World.FrameTime : 0;
        _lastPosition = unit.Position;
        if (!_isFollowing)
        {
            if (StandsApart(unit)) (_lag, _lagTime) = (_endPosition - unit.Position, 0);
            CatchUp(unit);
            return;
        }
        if (!wasFollowing) (_startPosition, _elapsedTime) = (unit.Position, 0);
        _elapsedTime += World.FrameTime;
        var place = Vector3.Lerp(_startPosition, _endPosition, Math.Min(_elapsedTime / InterpolationDuration, 1));
        if (Vector3.Distance(place, unit.Position) > Threshold) unit.SetPosition(place);
    }

    /// <summary>Where it begins an action, during which it makes up for what it is behind.</summary>
    public void Begin(UnitController unit, Vector3 place)
    {
        if (Vector3.Distance(unit.Position, place) > LongestGlide || !unit.Object.IsActive) unit.SetPosition(place);
        (_lag, _lagTime) = (place - unit.Position, 0);
        Follow(unit, place);
    }

    /// <summary>A blow that throws it is followed when both are on the ground; else its animation leads it.</summary>
    private bool Follows(UnitController unit) => unit.UnitState is UnitState.Move or UnitState.Wait
        || (unit is { UnitState: UnitState.Down or UnitState.KnockBack, IsAirDamage: false } && _endPosition.Y <= 0);

    protected override void Write(RoomStream stream, UnitController unit)
    {
        if (unit.Object.IsActive) stream.SendNext(unit.Position);
    }

    protected override void Read(RoomStream stream, UnitController unit)
    {
        var place = stream.ReceiveNext<Vector3>();
        if (place.Length() > FarthestPlace) throw new FormatException($"A unit can't stand at {place}");
        if (place != _endPosition) _restTime = 0;
        Follow(unit, place);
    }

    private void Follow(UnitController unit, Vector3 place) =>
        (_startPosition, _endPosition, _elapsedTime, _hasSyncPosition) = (unit.Position, place, 0, true);

    /// <summary>An attack may take it elsewhere than its owner's unit, and then go on for long where both stand.</summary>
    private bool StandsApart(UnitController unit) => _hasSyncPosition && _restTime > ShortestRest
        && unit.Position.Y <= 0 && _endPosition.Y <= 0
        && Vector3.Distance(unit.Position, _endPosition) is > FarthestApart and < LongestGlide;

    private void CatchUp(UnitController unit)
    {
        if (_lagTime >= InterpolationDuration || _lag == default) return;
        _lagTime += World.FrameTime;
        unit.SetPosition(unit.Position + (_lag * (World.FrameTime / InterpolationDuration)));
    }
}

public sealed class CharacterPositionSynchronizer : PositionSynchronizer;

public sealed class EnemyPositionSynchronizer : PositionSynchronizer;
