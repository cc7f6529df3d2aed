using System.Globalization;
using Tarnel.Server.Players;

namespace Tarnel.Server.Routes;

sealed class InviteCode : Route<Request.Invite.Code, Response.Invite.Code>
{
    protected override Response.Invite.Code Answer(Request.Invite.Code request, Call call)
    {
        if (Invitations.Campaign(call)?.MasterInviteId != request.masterInviteId)
            throw new Refused(ErrorCode.InviteInvalid, "This campaign isn't running");
        call.Player.social.invitingSince ??= call.Today;
        Invitations.RewardTheSender(call);
        return new()
        {
            inviteCode = InvitationCode.Of(call.Player.userId),
            invites = [.. call.Player.social.invitesRewarded
                .Select(done => new Invite { masterInviteConditionId = done.Key, rewardIssueCount = done.Value })],
        };
    }
}

sealed class InviteRegister : Route<Request.Invite.Register, Response.Invite.Register>
{
    protected override Response.Invite.Register Answer(Request.Invite.Register request, Call call)
    {
        var me = call.Player;
        if (Invitations.Campaign(call) is not { } campaign || !campaign.TakesCodesOf(me.status.registeredAt))
            throw new Refused(ErrorCode.InviteInvalid, "This player may enter no code");
        if (me.social.inviterId != 0) throw new Refused(ErrorCode.InviteAlreadyRegister, "He has entered one");
        var userId = InvitationCode.OwnerOf(request.inviteCode);
        if (userId == me.userId) throw new Refused(ErrorCode.InviteUser, "It is his own code");
        if (!call.Documents.StandIns.Any(one => one.userId == userId)) TellTheSender(call, campaign, userId);

        me.social.inviterId = userId;
        foreach (var condition in Invitations.Conditions(call, campaign.ReceiverInviteConditionGroupId))
            Invitations.Present(call, condition);
        return new();
    }

    private static void TellTheSender(Call call, MasterInvite campaign, long userId)
    {
        if (call.Players.Find(userId)?.social is not { invitingSince: not null } sender)
            throw new Refused(ErrorCode.InviteNotFound, "Nobody has this code");
        var conditions = Invitations.Conditions(call, campaign.SenderInviteConditionGroupId);
        if (conditions.All(condition => sender.inviteeIds.Count >= condition.RewardIssueCount))
            throw new Refused(ErrorCode.InviteOverMax, "The code is used up");
        sender.inviteeIds.Add(call.Player.userId);
    }
}

static class Invitations
{
    private const long Reason = 9;

    public static MasterInvite? Campaign(Call call) =>
        call.Master.Invite.DataList.FirstOrDefault(row => call.Releases.IsOpen(row.ReleaseLabel));

    public static IEnumerable<MasterInviteCondition> Conditions(Call call, long groupId) =>
        call.Master.InviteCondition.MasterInviteConditionGroupIdIndexer[groupId];

    /// <summary>
    /// Pays what his invitations have earned. One stand-in joins each day, and plays the story on the next.
    /// </summary>
    public static void RewardTheSender(Call call)
    {
        var mine = call.Player.social;
        if (mine.invitingSince is not { } since || Campaign(call) is not { } campaign) return;
        foreach (var condition in Conditions(call, campaign.SenderInviteConditionGroupId))
        {
            var met = condition.InviteConditionType == InviteConditionType.MainStory
                ? mine.inviteeIds.Count(id => HasCleared(call.Players.Look(id), condition))
                    + Math.Max(0, call.Today - since - 1)
                : mine.inviteeIds.Count + call.Today - since;
            var id = condition.MasterInviteConditionId;
            for (var paid =
                mine.invitesRewarded.GetValueOrDefault(id); paid < Math.Min(met, condition.RewardIssueCount);)
            {
                Present(call, condition);
                mine.invitesRewarded[id] = ++paid;
            }
        }
    }

    public static void Present(Call call, MasterInviteCondition condition)
    {
        foreach (var reward in call.Master.Reward.MasterRewardGroupIdIndexer[condition.MasterRewardGroupId])
            call.Rewards.Present(reward, Reason);
    }

    private static bool HasCleared(Player? player, MasterInviteCondition condition) =>
        long.TryParse(condition.ConditionValue1, CultureInfo.InvariantCulture, out var chapterId)
        && player?.questChapters.Exists(one => one.masterQuestChapterId == chapterId && one.clearCount > 0) == true;
}
