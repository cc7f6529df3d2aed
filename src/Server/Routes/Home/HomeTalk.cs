namespace Tarnel.Server.Routes;

sealed class HomeTalk : Route<Request.Home.Talk, Response.Home.Talk>
{
    protected override Response.Home.Talk Answer(Request.Home.Talk request, Call call) =>
        new() { missions = [.. call.Player.missions] };
}
