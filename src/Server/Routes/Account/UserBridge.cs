using System.Security.Cryptography;

namespace Tarnel.Server.Routes;

/// <summary>
/// Gives the token for the newsletter's page. It ends up in a browser's history, so it is new each time, says nothing
/// about the player and opens nothing here.
/// </summary>
sealed class UserBridge : Route<Request.User.Bridge, Response.User.Bridge>
{
    protected override Response.User.Bridge Answer(Request.User.Bridge request, Call call)
    {
        call.Missions.Count(MissionType.BridgeToken);
        return new() { token = RandomNumberGenerator.GetHexString(32, lowercase: true), missions = call.Missions.All };
    }
}
