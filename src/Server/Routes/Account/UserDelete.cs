namespace Tarnel.Server.Routes;

/// <summary>The device's next sign-in makes a new player.</summary>
sealed class UserDelete : Route<Request.User.Delete, Response.User.Delete>
{
    protected override Response.User.Delete Answer(Request.User.Delete request, Call call)
    {
        new Friendships(call).EndAll();
        call.Players.DeletedId = call.Player.userId;
        return new();
    }
}
