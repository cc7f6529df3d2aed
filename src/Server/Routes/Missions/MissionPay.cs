using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Routes;

/// <summary>
/// Pays missions: their rewards, their points, and the rewards of the levels that those points reach.
/// </summary>
sealed class MissionPay(Call call)
{
    public Point Wallet { get; } = WalletOf(call);

    /// <summary>
    /// The client notes what a wallet held before each update, so the missions' own is told only once.
    /// </summary>
    public Reward Reward
    {
        get
        {
            var reward = call.Rewards.Changed;
            reward.points = reward.points?.Where(point => point.masterPointId != Wallet.masterPointId).ToArray();
            return reward;
        }
    }

    /// <param name="reason">What the history of gems says of the missions' own.</param>
    /// <returns>How many of them were due.</returns>
    public int Receive(IEnumerable<MasterMission> rows, KestlibReasonType reason)
    {
        var states = call.Missions.All.ToDictionary(mission => mission.masterMissionId);
        var due = rows.Where(row => states.GetValueOrDefault(row.MasterMissionId)?.status == MissionStatus.Clear)
            .ToList();
        var before = Wallet.quantity;
        foreach (var row in due)
        {
            states[row.MasterMissionId].status = MissionStatus.Received;
            call.Rewards.GiveGroup(row.MasterRewardGroupId);
            Wallet.quantity += Math.Min(row.Point, int.MaxValue - Wallet.quantity);
            call.Missions.Count(MissionType.MissionClear, 1, row.MasterMissionId);
        }
        call.NoteGems(reason);
        foreach (var level in MissionRules.LevelsBetween(
            call.Master.MissionAchievement.DataList, before, Wallet.quantity))
            call.Rewards.GiveGroup(level.MasterRewardGroupId);
        call.NoteGems(KestlibReasonType.MissionLevel);
        if (due.Count > 0) call.Missions.Unlock();
        return due.Count;
    }

    private static Point WalletOf(Call call)
    {
        var id = call.Master.WalletOf(PointCategory.MissionPoint);
        var wallet = call.Player.points.Find(point => point.masterPointId == id);
        if (wallet is null) call.Player.points.Add(wallet = new() { masterPointId = id });
        return wallet;
    }
}
