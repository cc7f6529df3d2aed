namespace Tarnel.Server.Routes;

sealed class HomeTalk : Route<Request.Home.Talk, Response.Home.Talk>
{
    protected override Response.Home.Talk Answer(Request.Home.Talk request, Call call)
    {
        call.Missions.Count(MissionType.TalkAtHome);
        return new() { missions = call.Missions.All };
    }
}
