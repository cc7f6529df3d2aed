namespace Tarnel.Server.Routes;

sealed class LinkLevelReceive : Route<Request.User.LinkLevel.Receive, Response.User.LinkLevel.Receive>
{
    protected override Response.User.LinkLevel.Receive Answer(Request.User.LinkLevel.Receive request, Call call)
    {
        var link = call.Player.linkLevels.Find(link => link.masterIdentityId == request.masterIdentityId)
            ?? throw new Refused(ErrorCode.InvalidInputData, "The player has not met this person");
        LinkLevels.GiveUpTo(call, link, Math.Min(link.level, link.receivedLevel + 1));
        return new() { linkLevel = link, reward = call.Rewards.Changed };
    }
}

sealed class LinkLevelReceiveAll : Route<Request.User.LinkLevel.ReceiveAll, Response.User.LinkLevel.ReceiveAll>
{
    protected override Response.User.LinkLevel.ReceiveAll Answer(Request.User.LinkLevel.ReceiveAll request, Call call)
    {
        var due = call.Player.linkLevels.FindAll(link => link.receivedLevel < link.level);
        foreach (var link in due) LinkLevels.GiveUpTo(call, link, link.level);
        return new() { linkLevels = [.. due], reward = call.Rewards.Changed };
    }
}

/// <summary>
/// Notes that these levels were seen. Nothing else in the rows is believed, and people whom the player hasn't met are
/// passed over.
/// </summary>
sealed class LinkLevelSets : Route<Request.User.LinkLevel.Sets, Response.User.LinkLevel.Sets>
{
    protected override Response.User.LinkLevel.Sets Answer(Request.User.LinkLevel.Sets request, Call call)
    {
        var people = (request.linkLevels ?? []).Select(row => row?.masterIdentityId).ToHashSet();
        var seen = call.Player.linkLevels.FindAll(link => people.Contains(link.masterIdentityId));
        foreach (var link in seen) link.isConfirmed = true;
        return new() { updatedLinkLevels = [.. seen] };
    }
}

static class LinkLevels
{
    public static void GiveUpTo(Call call, LinkLevel link, int level)
    {
        var due = call.Master.Table<Master.MasterUserLinkLevelContainer>()
            .MasterIdentityIdIndexer[link.masterIdentityId]
            .Where(row => row.Level > link.receivedLevel && row.Level <= level && row.MasterRewardGroupId != 0);
        foreach (var row in due) call.Rewards.GiveGroup(row.MasterRewardGroupId);
        link.receivedLevel = level;
    }
}
