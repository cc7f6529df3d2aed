namespace Tarnel;

/// <summary>Values of a unit that change all the time. Its owner's game writes them, the mirrors read them in the same
/// order.</summary>
public abstract class UnitSynchronizer : Component, IRoomObservable
{
    protected RemoteUnitController Remote => field ??= Object.GetAbove<RemoteUnitController>()!;

    public void OnSerializeView(RoomStream stream)
    {
        if (Remote.UnitController is not { } unit || !unit.Exists() || !unit.HasParameters) return;
        if (!stream.IsWriting) Read(stream, unit);
        else if (Remote.IsSyncing) Write(stream, unit);
    }

    protected abstract void Write(RoomStream stream, UnitController unit);
    protected abstract void Read(RoomStream stream, UnitController unit);
}

public sealed class UnitParameterSynchronizer : UnitSynchronizer
{
    protected override void Write(RoomStream stream, UnitController unit)
    {
        stream.SendNext(unit.Parameters.CurrentHp);
        stream.SendNext(unit.Parameters.CurrentMp);
        stream.SendNext(unit.Parameters.Current.DurabilityData);
        stream.SendNext(unit.Parameters.IsSuicide);
    }

    protected override void Read(RoomStream stream, UnitController unit) => unit.SetSyncParameters(
        stream.ReceiveNext<int>(), stream.ReceiveNext<int>(), stream.ReceiveNext<UnitDurabilityData>(),
        stream.ReceiveNext<bool>());
}

public sealed class CharacterParameterSynchronizer : UnitSynchronizer
{
    protected override void Write(RoomStream stream, UnitController unit)
    {
        stream.SendNext(unit.Parameters.CurrentHp);
        stream.SendNext(unit.Parameters.CurrentMp);
        stream.SendNext(unit.Parameters.Current.DurabilityData);
        stream.SendNext(BattleManager.Instance?.GetChargePoint(unit.Object) ?? 0);
        stream.SendNext(unit.Parameters.IsSuicide);
    }

    protected override void Read(RoomStream stream, UnitController unit)
    {
        var (hp, mp) = (stream.ReceiveNext<int>(), stream.ReceiveNext<int>());
        var (durability, charge) = (stream.ReceiveNext<UnitDurabilityData>(), stream.ReceiveNext<float>());
        unit.SetSyncParameters(hp, mp, durability, stream.ReceiveNext<bool>());
        BattleManager.Instance?.SetChargePoint(unit.Object, charge);
    }
}

/// <summary>The gauge of an enemy's charge.</summary>
public sealed class EnemyUnitParameterSynchronizer : UnitSynchronizer
{
    protected override void Write(RoomStream stream, UnitController unit) =>
        stream.SendNext(((EnemyUnitController)unit).BreakParam);

    protected override void Read(RoomStream stream, UnitController unit) =>
        ((EnemyUnitController)unit).SetSyncEnemyParamaters(stream.ReceiveNext<BreakParam>());
}

/// <summary>Which way it goes, and whether it runs; heard only while it goes.</summary>
public abstract class MoveParameterSynchronizer : UnitSynchronizer
{
    protected override void Write(RoomStream stream, UnitController unit)
    {
        if (!unit.Object.IsActive) return;
        stream.SendNext((int)unit.Direction);
        stream.SendNext(unit.Status.IsRun);
    }

    protected override void Read(RoomStream stream, UnitController unit)
    {
        var (direction, isRun) = ((Direction)stream.ReceiveNext<int>(), stream.ReceiveNext<bool>());
        if (unit.UnitState != UnitState.Move) return;
        unit.AddStateCommand(UnitState.Move, isRun, (int)MoveParamType.SyncRemote, 0,
            direction == Direction.Left ? -Vector3.UnitX : Vector3.UnitX);
    }
}

public sealed class CharacterMoveParameterSynchronizer : MoveParameterSynchronizer;

public sealed class EnemyMoveParameterSynchronizer : MoveParameterSynchronizer;
