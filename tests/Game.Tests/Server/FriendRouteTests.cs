using Tarnel.ApiSchema.Struct.Enum;
using Asked = Tarnel.ApiSchema.Payload.Request.Api.Friend;
using Told = Tarnel.ApiSchema.Payload.Response.Api.Friend;

namespace Tarnel.Tests.Server;

public sealed class FriendRouteTests
{
    [Fact]
    public async Task A_full_list_takes_nobody_and_applications_wait_for_room()
    {
        await using var server = await TestServer.StartAsync(new BuiltInContent(ContentFolder.OfProgram()));
        using var full = await TestPlayer.SignInAsync(server);
        using var asking = await TestPlayer.SignInAsync(server);
        using var stranger = await TestPlayer.SignInAsync(server);
        await ApplyAsync(asking, full);
        // As many as a player of the first rank may have.
        await server.ChangeAsync(
            full, stored => stored.friendUserIds.AddRange(Enumerable.Range(1, 30).Select(id => (long)id)));

        Assert.Equal(ErrorCode.FriendMaxSelf, await RefusalAsync(ApplyAsync(full, stranger)));
        Assert.Equal(ErrorCode.FriendMaxTarget, await RefusalAsync(ApplyAsync(stranger, full)));
        Assert.Equal(ErrorCode.FriendMaxSelf, await RefusalAsync(ApproveAsync(full, asking)));

        await full.PostAsync<Told.Delete>(new Asked.Delete { targetUserId = 1 });
        await ApproveAsync(full, asking);
        var friends = (await asking.PostAsync<Told.Gets>(new Asked.Gets())).userProfiles!;
        Assert.Equal([IdOf(full)], friends.Select(profile => profile.userId));
    }

    private static long IdOf(TestPlayer player) => long.Parse(player.XUID());

    private static Task ApplyAsync(TestPlayer from, TestPlayer to) =>
        from.PostAsync<Told.Apply>(new Asked.Apply { targetUserId = IdOf(to) });

    private static Task ApproveAsync(TestPlayer player, TestPlayer other) =>
        player.PostAsync<Told.Application.Approve>(new Asked.Application.Approve { applicationId = $"{IdOf(other)}" });

    private static async Task<ErrorCode> RefusalAsync(Task request) =>
        (await Assert.ThrowsAsync<ResultCode>(() => request)).Code;
}
