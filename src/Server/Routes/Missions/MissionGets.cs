namespace Tarnel.Server.Routes;

sealed class MissionGets : Route<Request.Mission.Gets, Response.Mission.Gets>
{
    protected override Response.Mission.Gets Answer(Request.Mission.Gets request, Call call) =>
        new() { missions = call.Missions.All };
}
