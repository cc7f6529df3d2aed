namespace Tarnel.Server.Routes;

/// <summary>Tells a device that is about to take an account over whose it is.</summary>
sealed class MigrationNameGets : Route<Request.Migration.Name.Gets, Response.Migration.Name.Gets>
{
    protected override Response.Migration.Name.Gets Answer(Request.Migration.Name.Gets request, Call call) =>
        new() { name = call.Player.status.name, userId = call.Player.userId };
}
