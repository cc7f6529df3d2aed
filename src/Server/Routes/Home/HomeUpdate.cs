namespace Tarnel.Server.Routes;

sealed class HomeUpdate : Route<Request.Home.Update, Response.Home.Update>
{
    protected override Response.Home.Update Answer(Request.Home.Update request, Call call)
    {
        Contest.PayClosedRounds(call);
        Invitations.RewardTheSender(call);
        // A new day puts what was earned and not collected among the gifts.
        var missions = call.Missions.All;
        return new()
        {
            receiveFriendApplicationsCount = new Friendships(call).ReceivedCount,
            userStatus = Rules.StaminaGauge.Renew(call),
            gifts = call.Player.GiftsAt(call.Now),
            missions = missions,
        };
    }
}
