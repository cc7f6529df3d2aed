using Asked = Tarnel.ApiSchema.Payload.Request.Api.Friend;
using Told = Tarnel.ApiSchema.Payload.Response.Api.Friend;

namespace Tarnel.Tests.Server;

public sealed class FriendRouteTests : RouteTest
{
    [Fact]
    public async Task A_full_list_takes_nobody_and_applications_wait_for_room()
    {
        var (full, asking, stranger) =
            (await SignIn(PlayerStart.New), await SignIn(PlayerStart.New), await SignIn(PlayerStart.New));
        await ApplyAsync(asking, full);
        // As many as a player of the first rank may have.
        await Server.ChangeAsync(
            full, stored => stored.friendUserIds.AddRange(Enumerable.Range(1, 30).Select(id => (long)id)));

        await Refused(ErrorCode.FriendMaxSelf, ApplyAsync(full, stranger));
        await Refused(ErrorCode.FriendMaxTarget, ApplyAsync(stranger, full));
        await Refused(ErrorCode.FriendMaxSelf, ApproveAsync(full, asking));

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
}
