/*
 * Asks the server for the player's invitation code in a campaign, and hands in a code received
 * from another player.
 */
namespace Tarnel.Services;

public sealed class FriendInvitationService(ServerRequest server)
{
    public Task<Response.Invite.Code> RequestFriendInviteCodeAsync(long inviteId) =>
        server.PostAsync(new Request.Invite.Code { masterInviteId = inviteId });

    /// <returns>The result code.</returns>
    public async Task<int> RequestFriendInviteRegisterAsync(string code) =>
        (await server.PostAsync(new Request.Invite.Register { inviteCode = code })).code;
}
