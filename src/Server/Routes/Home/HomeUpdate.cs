namespace Tarnel.Server.Routes;

sealed class HomeUpdate : Route<Request.Home.Update, Response.Home.Update>
{
    protected override Response.Home.Update Answer(Request.Home.Update request, Call call)
    {
        Contest.PayClosedRounds(call);
        Invitations.RewardTheSender(call);
        return new()
        {
            receiveFriendApplicationsCount = new Friendships(call).ReceivedCount,
            userStatus = Rules.StaminaGauge.Renew(call),
            gifts = call.Player.GiftsAt(call.Now),
            missions = call.Missions.All,
        };
    }
}
