/*
 * Checks friend applications, the limit of the friend list and the invitation of newcomers by
 * posting requests as one or several signed-in players. Server.ChangeAsync writes stored state
 * directly where playing up to it would take too long, and Server.Time.Now moves the clock.
 * ApplyAsync and ApproveAsync name the other player by the number that IdOf parses from the XUID.
 */
using Tarnel.Server.Routes;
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
        // The application has to come before the list is filled, as the third refusal needs one
        // that is already waiting.
        await ApplyAsync(asking, full);
        // As many as a player of the first rank may have.
        await Server.ChangeAsync(
            full, stored => stored.friendUserIds.AddRange(Enumerable.Range(1, 30).Select(id => (long)id)));

        await Refused(ErrorCode.FriendMaxSelf, ApplyAsync(full, stranger));
        await Refused(ErrorCode.FriendMaxTarget, ApplyAsync(stranger, full));
        await Refused(ErrorCode.FriendMaxSelf, ApproveAsync(full, asking));

        // One of the thirty goes, and the same application that was refused above can now be
        // approved.
        await full.PostAsync<Told.Delete>(new Asked.Delete { targetUserId = 1 });
        await ApproveAsync(full, asking);
        var friends = (await asking.PostAsync<Told.Gets>(new Asked.Gets())).userProfiles!;
        Assert.Equal([IdOf(full)], friends.Select(profile => profile.userId));
    }

    [Fact]
    public async Task A_stand_in_answers_also_whoever_asked_while_his_clock_ran_ahead()
    {
        var player = await SignIn(PlayerStart.New);
        Server.Time.Now += TimeSpan.FromDays(400);
        await player.PostAsync<Told.Apply>(new Asked.Apply { targetUserId = StandIn.FirstId });
        Assert.Empty(await Friends());
        Server.Time.Now -= TimeSpan.FromDays(400);
        Assert.Equal([StandIn.FirstId], await Friends());

        async Task<IEnumerable<long>> Friends() =>
            (await player.PostAsync<Told.Gets>(new Asked.Gets())).userProfiles!.Select(profile => profile.userId);
    }

    [Fact]
    public async Task Whose_clock_stood_still_at_the_first_start_is_a_newcomer_when_it_goes()
    {
        var player = await SignIn(PlayerStart.New);
        // This is one day after the start of Unix time, as a clock that was never set would show.
        await Server.ChangeAsync(player, stored => stored.status.registeredAt = 86_400);
        var code = new Request.Invite.Register { inviteCode = InvitationCode.Of(StandIn.FirstId) };
        await Refused(ErrorCode.InviteInvalid, player.PostAsync<Response.Invite.Register>(code));

        // Starting the title replaces the impossible time with the present one, after which the
        // refused code is accepted. The start a day later must keep that time, or a player would
        // stay a newcomer for ever.
        var begun = (await player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.registeredAt;
        Assert.Equal(Server.Time.Now.ToUnixTimeSeconds(), begun);
        await player.PostAsync<Response.Invite.Register>(code);
        Server.Time.Now += TimeSpan.FromDays(1);
        Assert.Equal(begun,
            (await player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.registeredAt);
    }

    private static long IdOf(TestPlayer player) => long.Parse(player.XUID());

    private static Task ApplyAsync(TestPlayer from, TestPlayer to) =>
        from.PostAsync<Told.Apply>(new Asked.Apply { targetUserId = IdOf(to) });

    /// <summary>
    /// An application is addressed by the applicant's user id, written as text.
    /// </summary>
    private static Task ApproveAsync(TestPlayer player, TestPlayer other) =>
        player.PostAsync<Told.Application.Approve>(new Asked.Application.Approve { applicationId = $"{IdOf(other)}" });
}
