namespace Tarnel.Battle;

/// <summary>Whether the master of the room is still there: the seconds of the battle are his sign of life.</summary>
public sealed class MasterHeartbeat(World world)
{
    public const float MasterClientHeartbeatLostInterval = 2;

    private double _lastHeartbeatReachedTime;

    public bool IsMasterClientHeartbeatLost { get; private set; }

    public void ResetMasterClientHeartbeatReachedTime() =>
        (_lastHeartbeatReachedTime, IsMasterClientHeartbeatLost) = (world.RealClock.Time, false);

    public void UpdateMasterClientHeartbeatReachedTime()
    {
        if (!Roomnet.InRoom) return;
        if (Roomnet.IsMasterClient) ResetMasterClientHeartbeatReachedTime();
        var silence = world.RealClock.Time - _lastHeartbeatReachedTime;
        if (IsMasterClientHeartbeatLost || silence <= MasterClientHeartbeatLostInterval) return;
        IsMasterClientHeartbeatLost = true;
        BattleManager.Raise(new BattleMasterClientHeartbeatLost());
    }
}
