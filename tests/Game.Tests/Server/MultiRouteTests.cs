/*
 * Drives the co-op routes with several signed-in players: open a room, set it to Open, join it by
 * number, start the run, report its end. Joining only hands out what a player needs to get in;
 * Enter then puts him into the room service, and that is when a seat counts as taken. The server
 * keeps rooms and runs between calls, so the steps rest on the ones before. A room is changed by
 * sending back an altered copy of the one received, and refusals are told apart by their error
 * code.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Tests.Server;

/// <summary>The rooms of co-op play and the quests that begin there, on the shipped season.</summary>
public sealed class MultiRouteTests : RouteTest
{
    private const long Boss = 210010001305, Alone = 210010001304;

    [Fact]
    public async Task A_seat_is_taken_by_who_is_there_and_every_ticket_is_one_players_own()
    {
        var (host, first, second, third) = (await SignIn(), await SignIn(), await SignIn(), await SignIn());
        // The chapter Alone is refused a room, and so is a name with a path in it or one already
        // in use.
        await Refused(ErrorCode.MultiRoomCanNotOpen, Open(host, Alone));
        await Refused(ErrorCode.MultiRoomCanNotOpen, Open(host, name: "../room"));
        var room = await Open(host);
        Assert.True(room is { number: >= 10_000_000 and <= 99_999_999, maxUserCount: 3, status: 0 });
        await Refused(ErrorCode.MultiRoomCanNotOpen, Open(first, name: room.roomnetRoomName));

        // Until the host is there it can't be entered.
        Assert.Empty(await List(first));
        await Refused(ErrorCode.MultiJoinNotOpen, Join(first, room.number));
        await Update(host, room with { status = QuestMultiRoomStatus.Open });
        var listed = Assert.Single(await List(first));
        // The list leaves out roomnetConfig; a player gets it by opening or joining.
        Assert.True(listed is { roomnetConfig: null, hostUser.userLevel: > 0 });

        var entered = await Join(first, room.number);
        Assert.Equal(first.XUID(), $"{entered.guestUsers!.Last().userId}");
        // The appId differs between host and guest, so Enter must be given the answer of the very
        // player who enters.
        Assert.NotEqual(room.roomnetConfig!.appId, entered.roomnetConfig!.appId);
        Enter(room);
        // Joins that aren't followed by Enter take no seat, even when repeated: the list shows no
        // guests yet.
        foreach (var player in new[] { second, third, second }) await Join(player, room.number);
        Assert.Empty(Assert.Single(await List(third)).guestUsers!);
        Enter(entered);
        // Host, first and second now fill the three seats. Third is refused and no longer sees the
        // room, while second, who is inside, may join again.
        Enter(await Join(second, room.number));
        await Refused(ErrorCode.MultiJoinNotEmpty, Join(third, room.number));
        Assert.Empty(await List(third));
        await Join(second, room.number);
        await Refused(ErrorCode.MultiJoinNotFound, Join(third, 12_345_678));
    }

    [Fact]
    public async Task Only_its_host_changes_a_room()
    {
        var (host, guest, other) = (await SignIn(), await SignIn(), await SignIn());
        var room = await Open(host) with { status = QuestMultiRoomStatus.Open };
        await Update(host, room);
        await Join(guest, room.number);
        await Refused(ErrorCode.MultiRoomUpdate, Update(guest, room with { status = QuestMultiRoomStatus.Close }));

        // Mixes fields the host may set with some he may not. Seats, host and number stay as they
        // were, and the level of 999 is cut to 50.
        var forged = room with { hostUser = new() { userId = 1 }, maxUserCount = 99, number = 1, needsNumber = true };
        forged = forged with { minCharacterLevel = 999, kickUserIds = [long.Parse(other.XUID())] };
        var kept = await Update(host, forged);
        Assert.True(kept is { maxUserCount: 3, minCharacterLevel: 50, roomnetConfig: null });
        Assert.Equal((host.XUID(), room.number), ($"{kept!.hostUser!.userId}", kept.number));
        // This player never joined, yet the kick holds: he doesn't see the room, and knowing its
        // number doesn't let him in.
        Assert.Empty(await List(other));
        await Refused(ErrorCode.MultiJoinKicked, Join(other, room.number));

        // Closing is final: an update to Open finds no room afterwards, but closing a second time
        // passes without an error.
        await Update(host, room with { status = QuestMultiRoomStatus.Close });
        await Refused(ErrorCode.MultiRoomNotFound, Update(host, room));
        await Update(host, room with { status = QuestMultiRoomStatus.Close });
    }

    [Fact]
    public async Task A_room_to_which_nobody_comes_is_closed()
    {
        var (host, guest) = (await SignIn(), await SignIn());
        var room = await Open(host);
        await Update(host, room with { status = QuestMultiRoomStatus.Open });
        // The host opened the room but never came in through Enter, so two minutes later its
        // number is no longer found.
        Server.Time.Now += TimeSpan.FromMinutes(2);
        await Refused(ErrorCode.MultiJoinNotFound, Join(guest, room.number));
    }

    [Fact]
    public async Task Who_has_not_come_so_far_sees_why_he_can_not_join()
    {
        var host = await SignIn();
        var room = await Open(host);
        await Update(host, room with { status = QuestMultiRoomStatus.Open });
        await IsRefused(await SignIn(PlayerStart.Home), ErrorCode.MultiJoinLocked);
        // The level of 50 is what stops the next guest: players with the same default start get
        // into rooms that don't ask for it.
        await Update(host, room with { status = QuestMultiRoomStatus.Open, minCharacterLevel = 50 });
        await IsRefused(await SignIn(), ErrorCode.MultiJoinNotCleared);

        // A room the guest can't join is still listed, with the same reason that the join then
        // gives.
        async Task IsRefused(TestPlayer guest, ErrorCode why)
        {
            Assert.Equal(why, Assert.Single(await List(guest)).refusal);
            await Refused(why, Join(guest, room.number));
        }
    }

    [Fact]
    public async Task Members_alone_set_out_the_host_pays_and_each_is_rewarded_once()
    {
        var (host, guest, other) = (await SignIn(), await SignIn(), await SignIn());
        var room = await Open(host) with { status = QuestMultiRoomStatus.Open };
        await Update(host, room);
        Enter(room);
        Enter(await Join(guest, room.number));
        // Being inside isn't enough: until the host sets Play, a member can't start.
        await Refused(ErrorCode.InvalidInputData, Start(guest, room));
        await Update(host, room with { status = QuestMultiRoomStatus.Play });
        await Refused(ErrorCode.InvalidInputData, Start(other, room));
        await Refused(ErrorCode.MultiJoinNotOpen, Join(other, room.number));

        var (before, asked) = (await StaminaOf(host), await StaminaOf(guest));
        // The host pays also if he then stays behind.
        await Start(guest, room);
        // The guest's start takes 14 stamina from the host and none from the guest; the host's own
        // start then takes nothing more.
        Assert.Equal((before - 14, asked), (await StaminaOf(host), await StaminaOf(guest)));
        await Start(host, room);
        await Refused(ErrorCode.InvalidInputData, Start(guest, room));
        Assert.Equal((before - 14, asked), (await StaminaOf(host), await StaminaOf(guest)));
        // The open run counts as co-op and not as solo, so the solo finish is refused for the same
        // chapter.
        Assert.Equal((0, 1), await OpenRunsOf(guest));
        await Refused(ErrorCode.InvalidInputData,
            guest.PostAsync<Response.Quest.Finish>(QuestRouteTests.FinishOf(Boss)));

        // With the host's program the room is gone, but not what was won in it.
        await Server.RestartAsync();
        // The run outlasts the restart and is closed by the first finish, so a second one is
        // refused.
        var paid = await Finish(guest);
        Assert.True(paid is { lucre: > 0, userExp: > 0, partyCharacters.Length: 3 });
        Assert.Equal([host.XUID(), guest.XUID()], paid.users!.Select(user => $"{user.userId}"));
        await Refused(ErrorCode.InvalidInputData, Finish(guest));
        await Refused(ErrorCode.InvalidInputData, Finish(other));
        Assert.Equal((0, 0), await OpenRunsOf(guest));
    }

    /// <summary>With the answer that lets a player in.</summary>
    private void Enter(Struct.QuestMultiRoom room) =>
        RoomServiceTests.Enter(Server.Rooms, room.roomnetConfig!.appId!, room.roomnetRoomName!);

    /// <summary>
    /// Makes up a new name unless the test gives one, since two rooms can't share a name.
    /// </summary>
    private static async Task<Struct.QuestMultiRoom> Open(
        TestPlayer player, long chapter = Boss, string? name = null) =>
        (await player.PostAsync<Response.Quest.Multi.Open>(new Request.Quest.Multi.Open
        {
            masterQuestChapterId = chapter, roomnetRoomName = name ?? $"{Guid.NewGuid()}",
        })).room!;

    private static async Task<Struct.QuestMultiRoom> Join(TestPlayer player, int number) =>
        (await player.PostAsync<Response.Quest.Multi.Join>(new Request.Quest.Multi.Join { number = number })).room!;

    private static async Task<Struct.QuestMultiRoom[]> List(TestPlayer player) =>
        (await player.PostAsync<Response.Quest.Multi.Gets>(new Request.Quest.Multi.Gets())).rooms!;

    private static async Task<Struct.QuestMultiRoom?> Update(TestPlayer player, Struct.QuestMultiRoom room) =>
        (await player.PostAsync<Response.Quest.Multi.Update>(new Request.Quest.Multi.Update { room = room })).room;

    /// <summary>
    /// Names the room by its id, not by the number used for joining, and borrows the enemies of the
    /// solo start.
    /// </summary>
    private static Task<Response.Quest.Multi.Start> Start(TestPlayer player, Struct.QuestMultiRoom room) =>
        player.PostAsync<Response.Quest.Multi.Start>(new Request.Quest.Multi.Start
        {
            masterQuestChapterId = Boss,
            questMultiRoomId = room.questMultiRoomId,
            enemies = QuestRouteTests.StartOf(Boss).enemies,
        });

    private static Task<Response.Quest.Multi.Finish> Finish(TestPlayer player) =>
        player.PostAsync<Response.Quest.Multi.Finish>(new Request.Quest.Multi.Finish
        {
            masterQuestChapterId = Boss, isCleared = true, clearTime = 60,
            enemies = QuestRouteTests.FinishOf(Boss).enemies,
        });

    /// <summary>Which can be taken up again, and of which only a win can still be reported.</summary>
    private static async Task<(int Alone, int Together)> OpenRunsOf(TestPlayer player)
    {
        var own = await player.PostAsync<Response.User.Gets>(new Request.User.Gets { tables = ["questStatus"] });
        return (own.questStatuses!.Length, own.multiQuestStatuses!.Length);
    }

    /// <summary>
    /// Asks the server anew, so that the tests compare what it holds and not what a start answered.
    /// </summary>
    private static async Task<int> StaminaOf(TestPlayer player) =>
        (await player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.stamina!.quantity;
}
