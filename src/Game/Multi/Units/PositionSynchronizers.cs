using System.Numerics;
using Tarnel.Battle;

namespace Tarnel;

/// <summary>Lets a mirror glide to where its owner's unit stands.</summary>
public abstract class PositionSynchronizer : UnitSynchronizer, IUpdate
{
    private const float InterpolationDuration = 0.2f, Threshold = 0.0001f, FarthestPlace = 1000;

    private Vector3 _startPosition, _endPosition;
    private float _elapsedTime;
    private bool _hasSyncPosition;

    public void Update()
    {
        if (!_hasSyncPosition || !Remote.IsRemoteControlledMode || !Remote.UnitController.Exists()) return;
        var unit = Remote.UnitController;
        _elapsedTime += World.FrameTime;
        if (!Follows(unit) && !unit.IsTouching) return;
        var place = Vector3.Lerp(_startPosition, _endPosition, Math.Min(_elapsedTime / InterpolationDuration, 1));
        if (Vector3.Distance(place, unit.Position) > Threshold) unit.SetPosition(place);
    }

    /// <summary>It has been put there, and stays until it hears of another place.</summary>
    public void Settle(Vector3 position) => (_startPosition, _endPosition) = (position, position);

    /// <summary>In all other states its animation leads it.</summary>
    protected abstract bool Follows(UnitController unit);

    protected override void Write(RoomStream stream, UnitController unit)
    {
        if (unit.Object.IsActive) stream.SendNext(unit.Position);
    }

    protected override void Read(RoomStream stream, UnitController unit)
    {
        var place = stream.ReceiveNext<Vector3>();
        if (place.Length() > FarthestPlace) throw new FormatException($"A unit can't stand at {place}");
        (_startPosition, _endPosition, _elapsedTime, _hasSyncPosition) = (unit.Position, place, 0, true);
    }
}

public sealed class CharacterPositionSynchronizer : PositionSynchronizer
{
    protected override bool Follows(UnitController unit) => unit.UnitState is UnitState.Move or UnitState.Wait;
}

public sealed class EnemyPositionSynchronizer : PositionSynchronizer
{
    protected override bool Follows(UnitController unit) => unit.UnitState == UnitState.Move;
}
