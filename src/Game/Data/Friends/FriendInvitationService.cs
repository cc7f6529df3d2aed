namespace Tarnel.Services;

public sealed class FriendInvitationService(ServerRequest server)
{
    public Task<Response.Invite.Code> RequestFriendInviteCodeAsync(long inviteId) =>
        server.PostAsync<Response.Invite.Code>(
            "api/invite/code", new Request.Invite.Code { masterInviteId = inviteId });

    /// <returns>The result code.</returns>
    public async Task<int> RequestFriendInviteRegisterAsync(string code) =>
        (await server.PostAsync<Response.Invite.Register>(
            "api/invite/register", new Request.Invite.Register { inviteCode = code })).code;
}
