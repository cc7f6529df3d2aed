/*
 * Shows one player's profile to another by copying a few chosen fields of the status, and the
 * weapon levels in order of weapon type.
 */
namespace Tarnel.Server.Routes;

/// <summary>What anybody may know of a player.</summary>
sealed class UserProfileGets : Route<Request.User.Profile, Response.User.Profile>
{
    protected override Response.User.Profile Answer(Request.User.Profile request, Call call)
    {
        var player = call.Players.Look(request.targetUserId)
            ?? throw new Refused(ErrorCode.UserNotFound, "There is no such player");
        var status = player.status;
        return new()
        {
            userStatus = new()
            {
                name = status.name, gender = status.gender, userRank = status.userRank,
                comment = StandIn.IsOne(request.targetUserId) ? StandIn.CommentFor(call.Player) : status.comment,
                favoriteMasterCharacterId = status.favoriteMasterCharacterId,
            },
            weaponLevels = [.. player.weaponLevels.OrderBy(skill => skill.weaponType)],
        };
    }
}
