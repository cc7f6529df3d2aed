namespace Tarnel.Server.Routes;

sealed class TitleStart : Route<Request.Title.Start, Response.Title.Start>
{
    protected override Response.Title.Start Answer(Request.Title.Start request, Call call) =>
        new() { userStatus = call.Player.status, ignoreMasters = [], announcements = [] };
}
