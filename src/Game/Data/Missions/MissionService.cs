/*
 * Collects the rewards of missions and bingo sheets, and fetches the missions again when new ones
 * have opened. Each method waits for the server's answer and then hands its parts to the
 * repositories one after the other, so local models change only after the server has answered.
 * ReceiveAsync turns a failure into null, while the other two let it reach the caller.
 */
namespace Tarnel.Services;

public sealed class MissionService(
    ServerRequest server, BingoMissionRepository sheets, MissionRepository missions, PointRepository points,
    ReleaseRepository releases, Masters masters, ReadStateService readState, RewardUpdater rewards)
{
    /// <returns>The missions that changed; null after a failure, which the player has been told of.</returns>
    public async Task<Struct.Mission[]?> ReceiveAsync(long[] masterMissionIds)
    {
        try
        {
            var request = new Request.Mission.Receive { masterMissionIds = masterMissionIds };
            var response = await server.PostAsync(request);
            await missions.UpdateDataAsync(response.updatedMissions);
            await points.UpdateDataAsync(response.updatedPoints);
            await rewards.UpdateDataAsync(response.reward);
            // An answer without missions gives an empty array, because null is kept for failure.
            return response.updatedMissions ?? [];
        }
        catch (Exception e)
        {
            // A cancellation is not logged, but it gives null like other exceptions.
            if (e is not OperationCanceledException) DefaultLogger.LogException(e);
            return null;
        }
    }

    /// <returns>Whether a sheet or a mission changed.</returns>
    public async Task<bool> BingoMissionReceiveAsync(long masterBingoMissionSheetId)
    {
        var request = new Request.BingoMission.Receive { masterBingoMissionSheetId = masterBingoMissionSheetId };
        var response = await server.PostAsync(request);
        await sheets.UpdateDataAsync(response.updatedBingoMissionSheets);
        await missions.UpdateDataAsync(response.updatedMissions);
        await points.UpdateDataAsync(response.updatedPoints);
        await rewards.UpdateDataAsync(response.rewardMission);
        await rewards.UpdateDataAsync(response.reward);
        // A missing array compares as false, so rewards or points alone don't count as a change.
        return response.updatedBingoMissionSheets?.Length > 0 || response.updatedMissions?.Length > 0;
    }

    /// <summary>Asks the server only when a mission has been released since it was last asked.</summary>
    public async Task RefreshMissions()
    {
        // The read state has to be prepared before the last time is read from it.
        await readState.Prepare();
        var last = readState.GetMissionLastUpdatedAt();
        if (!masters.Mission.DataList.Any(mission => releases.HasOpenedSince(mission.ReleaseLabel, last))) return;

        var response = await server.PostAsync(new Request.Mission.Gets());
        await missions.UpdateDataAsync(response.missions);
        // Set only once the missions are stored: if the request or the update throws, the old time
        // stays and the next call asks again.
        readState.SetMissionLastUpdatedAt();
    }
}
