/*
 * Plays through the lobby and the waiting room by clicking and waiting as a player would, then
 * checks the screens, the shared room and the server's answers. Tests for several players use
 * Together, where game 0 hosts and also holds the server; tests for one use a TestGame of their
 * own. Gather brings everybody into one room, and Info, View and Seats read the state of a given
 * player's game. What one player does reaches the others only after a while, so the tests wait
 * with Until or a "wait" step before they compare.
 */
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Tests.Server;
using static Tarnel.Tests.Multi.WaitingRoomSteps;
using Mark = VkoUI.UIQuestConstant.QuestState;

namespace Tarnel.Tests.Multi;

/// <summary>Players who meet in the lobby and the waiting room, each in a whole game of his own.</summary>
public sealed class LobbyTests : IDisposable
{
    private const string Yes = "click UIGenericModal/positiveButton";
    private const string Close = "click UIGenericModal/negativeButton";
    /// <summary>
    /// This goes by a point on the screen and not by a name. The same tap leads from the episodes
    /// to the quests of one, and from there to the choice of how to play.
    /// </summary>
    private const string TapTheFocus = "tap 1430 620";
    private const string Ready = "click UIMultiWaitingRoomView/readyButton/button";

    /// <summary>
    /// Each test that needs several games sets this itself, as their number differs. It stays null
    /// in tests with a single TestGame, hence the null check in Dispose.
    /// </summary>
    private Together _games = null!;

    public void Dispose() => _games?.Dispose();

    [Fact]
    public void Those_who_are_ready_set_out_together_and_who_is_not_stays_behind()
    {
        Gather(3);
        // A mark to look for later: the last assertion on it shows that setting out leaves the
        // player's selected index alone.
        Info(1).currentPartyInfo.selectedIndex = 2;
        _games.Drive(1, Ready);
        // The host must have seen the guest's readiness before he starts, or the guest could be
        // left behind like the third player.
        _games.Until(0, () => Seats(0).SequenceEqual(["PREPARING", "READY", "PREPARING"]));
        _games.Drive(0, Ready, "wait UIGenericModal", Yes);
        for (var i = 0; i < 2; i++) _games.Until(i, () => _games[i].Screen == "Battle", 3600);
        for (var i = 0; i < 2; i++)
        {
            var teams = Info(i).currentPartyInfo.teams;
            // Each player finds his own team first. For game 0 the team ids are 1, 2 and for game
            // 1 they are 2, 1, while the slots are numbered 1, 2 for both.
            Assert.Equal([i + 1, 2 - i], teams.Select(team => team.TeamId));
            Assert.Equal([1, 2], teams.Select(team => team.SlotId));
            Assert.All(teams, team => Assert.True(team.Main.IsValid));
        }
        Assert.Equal(2, Info(1).currentPartyInfo.selectedIndex);
        _games.Drive(2, "wait UIGenericModal", "contains UIGenericModal/message \"went ahead\"", Close,
            "wait UIMultiTopView 20");

        // As for a host who comes back from the battle.
        _games.In(0, () =>
        {
            // Openness is kept twice, as a flag of the live room and as a status in the quest
            // service, so both are set before the third player tries the number again.
            Roomnet.CurrentRoom!.IsOpen = true;
            return _games[0].Get<QuestMultiDomainService>()
                .UpdateAsync(room => room with { status = QuestMultiRoomStatus.Open });
        });
        _games.Drive(2, Join(Info(0).currentMultiInfo.room!.room.number));
        _games.Drive(2, "wait UIMultiWaitingRoomView 20");
    }

    /// <summary>All have trained the same people.</summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 2)]
    public void Guests_are_led_by_others_than_their_host_unless_they_have_chosen_him(bool hasChosen, int leaders)
    {
        // Without a choice the three seats show three different leaders. In the other case the
        // first guest has saved a party led by the same person as the host's, so only two differ.
        _games = new(3, withServer: true);
        for (var i = 0; i < 3; i++) _games.GoToTheLobby(i);
        if (hasChosen)
        {
            _games.Await(1, () =>
            {
                var parties = _games[1].Get<MultiPartyRepository>();
                var first = parties.GetsSync().Single(party => party.PartyId == 1).UserData;
                var slots = first.slots!;
                // The leader in slot 0 stays and the two behind him change places. The party thus
                // differs from the one that was there, yet still has the leader whom the host has
                // too.
                return _games[1].Get<PartyDomainService>().RequestMultiPartySetsAsync(
                    1, [first with { slots = [slots[0], slots[2], slots[1]] }]);
            });
        }
        _games.Meet();
        _games.Until(0, () => Seats(0).All(seat => seat == "PREPARING"));
        // Member 0 of a seat is its leader. Seat 0 is the host's and seat 1 that of the guest who
        // may have chosen.
        var shown = View(0).entity.playes.Select(seat => seat.members![0].character).ToArray();
        Assert.Equal(leaders, shown.Distinct().Count());
        Assert.Equal(hasChosen, shown[0] == shown[1]);
    }

    [Fact]
    public void A_room_that_was_opened_from_the_quests_leads_back_to_all_of_them()
    {
        const long lampsOnTheWater = 210010001202;
        _games = new(1, withServer: true);
        var game = _games[0];
        _games.Await(0, () => game.Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran), 20_000);
        _games.In(0, () =>
        {
            // The quest is selected and its screen opened directly, without passing the lobby,
            // because the way back depends on where the room was opened from.
            Info(0).currentQuestInfo.Select(game.Get<QuestChapterRepository>().Require(lampsOnTheWater));
            game.World.Messages.Publish(new OutGameTransition(UIIndex.QuestChapterSelect, Info(0)));
        });
        _games.Drive(0, "wait UIQuestSelectionView 20", TapTheFocus, "wait UIMultiSelectPlayTypeModal",
            "click createRoomButton", "wait UIMultiRoomSettingModal", "click createButton",
            "wait UIMultiWaitingRoomView 20", "click leaveRoomButton", "wait UIGenericModal", Yes,
            "wait UIQuestSelectionView 20");
        // Opening the room had turned the quest into one for several; leaving has to undo that
        // too.
        Assert.Equal(VkoUI.UIBattleConstant.GameMode.SINGLE, Info(0).currentQuestInfo.gameMode);
    }

    [Theory]
    [InlineData("Enemy/Hushling/HushlingDefault/Field/HushlingDefault/HushlingDefault")]
    [InlineData("")]
    public void Who_waits_sees_the_quests_own_preview_or_else_one_of_its_enemies(string chosen)
    {
        using var game = TestGame.Veteran(edits: new()
        {
            ["MasterQuestChapter"] = row => row["PreviewObject"] = chosen,
        });
        game.JumpTo(UIIndex.MultiTop);
        game.Drive("click questSelectionButton", "wait UIQuestEpisodeView 20", TapTheFocus,
            "wait UIQuestSelectionView", TapTheFocus, "wait UIMultiSelectPlayTypeModal", "click createRoomButton",
            "wait UIMultiRoomSettingModal", "click createButton", "wait UIMultiWaitingRoomView 20");
        var shown = game.World.Scenes.All<UIMultiWaitingRoomView>().Single().entity.enemyPreview;
        Assert.NotEmpty(shown!);
        // The two must be equal just when the quest names a preview. Otherwise something else has
        // to be shown, and the line before demands that it is there at all.
        Assert.Equal(chosen != "", shown == chosen);
    }

    [Fact]
    public void Only_quests_that_can_be_played_together_are_news_in_the_lobby()
    {
        const long theLetter = 210010001203, theTollhouse = 210010001205;
        using var game = TestGame.Veteran();
        // Each pair holds the mark of the same episode, first as seen from the quests for one
        // player and then as seen from the lobby. Once the letter is played the two differ; once
        // the tollhouse is, both are new.
        Assert.Equal((Mark.NEW, Mark.NONE), MarksWithout(theLetter));
        Assert.Equal((Mark.NEW, Mark.NEW), MarksWithout(theTollhouse));

        (Mark Alone, Mark Together) MarksWithout(long played)
        {
            game.Await(game.Get<QuestChapterRepository>().UpdateDataAsync([new() { masterQuestChapterId = played }]));
            GoTo(UIIndex.QuestEpisodeSelect);
            var alone = MarkOfEpisode();
            GoTo(UIIndex.MultiTop);
            game.Drive("wait UIMultiTopView 20", "click questSelectionButton");
            return (alone, MarkOfEpisode());
        }

        void GoTo(UIIndex screen)
        {
            // Going home first takes down the episode view of the step before, as MarkOfEpisode
            // expects exactly one.
            game.JumpTo(UIIndex.Home);
            game.World.Messages.Publish(new OutGameTransition(screen, game.Get<UserInfo>()));
        }

        Mark MarkOfEpisode()
        {
            game.Drive("wait UIQuestEpisodeView 20");
            var cells = game.World.Scenes.All<UIQuestEpisodeView>().Single().entity.episodeCollection.cells!;
            return cells.Single(cell => cell.episodeNumber == 2).questState;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_waits_where_nobody_gets_in_is_told_so(bool isHost)
    {
        using var game = TestGame.Veteran(host: plain => plain with { HostCode = isHost ? "ABCD" : null });
        // The text is fetched by its key, so the test doesn't depend on the wording.
        var news = game.Get<MessageRepository>().GetMessage("Multi.Closed");
        game.JumpTo(UIIndex.MultiTop);
        game.Drive("click roomListButton", "wait UIMultiRoomListModal", "see emptyRoom");
        // Asked twice, since the notice belongs both in the empty room list and in the waiting
        // room. A host code is what makes it disappear.
        Assert.Equal(!isHost, IsTold());
        game.Drive("click closeButton", "gone UIMultiRoomListModal", "click questSelectionButton",
            "wait UIQuestEpisodeView 20", TapTheFocus, "wait UIQuestSelectionView", TapTheFocus,
            "wait UIMultiSelectPlayTypeModal", "click createRoomButton", "wait UIMultiRoomSettingModal",
            "click createButton", "wait UIMultiWaitingRoomView 20");
        Assert.Equal(!isHost, IsTold());

        // Only an active label with exactly this text counts, so one that is loaded but hidden
        // doesn't pass for a notice.
        bool IsTold() => game.World.Scenes.All<TextLabel>().Any(label => label.Object.IsActive && label.Text == news);
    }

    [Fact]
    public void Who_has_not_come_to_a_rooms_quest_is_told_which_one_opens_it()
    {
        const string told = "This quest isn't open to you yet. Win quest 3-5 first.";
        _games = new(2, withServer: true);
        _games.GoToTheLobby(0);
        // This player starts at an earlier point than the host, so the quest of the room is still
        // closed to him.
        _games.GoToTheLobby(1, PlayerStart.Home);
        var number = _games.OpenRoom();

        // The same words are expected in two places: beside the room in the list, and in a dialog
        // when he tries its number. After the dialog the entry of the number is still open.
        _games.Drive(1, "click roomListButton", "wait UIMultiRoomListModal", $"expect rooms/cell0/message \"{told}\"",
            "click UIMultiRoomListModal/closeButton", "gone UIMultiRoomListModal");
        _games.Drive(1, Join(number));
        _games.Drive(1, "wait UIGenericModal", $"expect UIGenericModal/message \"{told}\"", Close,
            "gone UIGenericModal", "shown UIMultiRoomJoinModal");
    }

    [Fact]
    public void A_guest_takes_over_from_a_host_who_is_gone_and_closes_the_room_behind_him()
    {
        Gather(2);
        _games.Drive(1, Ready);
        // Only the host's connection is cut. His game runs on, so he gets a message of his own to
        // close.
        _games.RoadOf(0).Cut();
        _games.Drive(0, "wait UIGenericModal 20", Close);
        // A button that starts the quest is the sign that the guest is host now. His own readiness
        // is gone with it: his seat is back from READY to PREPARING.
        _games.Until(1, () => View(1).readyButton.entity.state == XIUIMultiWaitingRoomReadyButton.State.QUEST_START);
        Assert.Equal(["PREPARING", "WAITING", "WAITING"], Seats(1));

        // The number is read while he is still in the room, because it is needed after he has
        // left.
        var number = Info(1).currentMultiInfo.room!.room.number;
        _games.Drive(1, "click leaveRoomButton", "wait UIGenericModal", Yes, "wait UIMultiTopView 20");
        Assert.False(_games.In(1, () => Roomnet.InRoom));
        // Nobody was left in the room, so its number must now be refused, with the entry of
        // numbers still open behind the message.
        _games.Drive(1, Join(number));
        _games.Drive(1, "wait UIGenericModal", Close, "shown UIMultiRoomJoinModal");
    }

    [Fact]
    public void A_guest_whose_host_has_ended_the_program_is_told_once()
    {
        Gather(2);
        // The server stops before the connection is cut, so the guest finds nothing to come back
        // to.
        _games[0].Server!.Condition = ServerCondition.Stopped;
        _games.RoadOf(1).Cut();
        // The pause gives a second message time to appear; without it the check for a single one
        // could pass too early.
        _games.Drive(1, "wait UIGenericModal 20", "pause 3");
        Assert.Single(_games.In(1, () => _games[1].World.Scenes.All<UIGenericModal>().ToList()));

        // The server is open again before he agrees, so that the way back to the lobby can
        // succeed. There one more message waits for him.
        _games[0].Server!.Condition = ServerCondition.Open;
        _games.Drive(1, Yes, "wait UIMultiTopView 20", "wait UIGenericModal", Close, "gone UIGenericModal");
    }

    [Theory]
    [InlineData(false, "closed the game")]
    [InlineData(true, "on another device")]
    public void Who_waits_is_told_when_the_host_closes_his_game_and_when_he_comes_from_another_machine(
        bool comesAgain, string told)
    {
        Gather(2);
        var (server, room) = (_games[0].Server!, Info(1).currentMultiInfo.room!.roomnetRoomName);
        var guest = long.Parse(_games.In(1, () => SignatureProvider.Instance!.XUID()));
        // Either the same guest enters the same room a second time with a fresh ticket, or the
        // server announces its end. Both lead him to the title and not to the lobby, but with
        // different words.
        if (comesAgain) RoomServiceTests.Enter(server.Rooms, server.RoomTickets.Issue(guest, room).appId!, room);
        else server.Rooms.TellOfEnd();
        _games.Drive(1, "wait UIGenericModal 20", $"contains UIGenericModal/message \"{told}\"", Close,
            "wait UITitleView 30", "gone UIGenericModal");
    }

    [Fact]
    public void A_host_who_comes_back_from_a_battle_opens_the_room_again()
    {
        Gather(1);
        _games.In(0, () =>
        {
            // The room is closed as for a battle and then the sortie screen is entered again.
            // Nothing in the test reopens it, so the wait ends only if the game does.
            Roomnet.CurrentRoom!.IsOpen = false;
            _games[0].World.Messages.Publish(new OutGameTransition(UIIndex.MultiSortie, Info(0)));
        });
        _games.Until(0, () => Roomnet.CurrentRoom!.IsOpen);
    }

    [Fact]
    public void Who_is_sent_away_is_told_and_can_not_come_back()
    {
        Gather(2);
        var number = Info(1).currentMultiInfo.room!.room.number;
        _games.Drive(0, "click seats/b/playerParts/detailsButton", "wait UIMultiPartyDetailsModal");
        var seen = _games[0].World.Scenes.All<UIMultiPartyDetailsModal>().Single().entity.team.main.status;
        var own = MultiPartyInfo.CreateFrom(_games[1].Get<MultiPartyRepository>().GetCurrentParty()!)
            .userMultiPartySlots[0]!.OutGameParameters;
        // The host's view of the guest's leader is compared with what the guest's own game works
        // out. Taking both defences as a pair also shows when one stands in the other's place.
        Assert.Equal((own.phyDef, own.magDef), (seen.physicalDefence, seen.magicalDefence));
        _games.Drive(0, "click leaveButton", "wait UIGenericModal", Yes);
        _games.Drive(1, "wait UIGenericModal 20", "contains UIGenericModal/message \"asked you to leave\"", Close,
            "wait UIMultiTopView 20");
        _games.Drive(0, "wait UIGenericModal", Close, "gone UIMultiPartyDetailsModal");
        // Of three seats only the host's is taken again, which makes two that wait.
        _games.Until(0, () => Seats(0).Count(seat => seat == "WAITING") == 2);
        _games.Drive(1, Join(number));
        _games.Drive(1, "wait UIGenericModal", "contains UIGenericModal/message \"asked you to leave\"");
    }

    [Fact]
    public void A_start_that_fails_for_one_leads_him_back_and_lets_the_others_go()
    {
        Gather(2);
        _games.Drive(1, Ready);
        // The server knows him as no member any more.
        _games.In(1, () => Info(1).currentMultiInfo.room!.room = new() { questMultiRoomId = "gone" });
        // The guest's own record now names a room that the server doesn't know, so his part of the
        // start fails while the host's goes through.
        _games.Drive(0, Ready, "wait UIGenericModal", Yes);
        _games.Until(0, () => _games[0].Screen == "Battle", 3600);
        _games.Drive(1, "wait UIGenericModal 20", Close, "wait UITitleView 30");
        Assert.False(_games.In(1, () => Roomnet.InRoom));
        // The host must still lead the live room, which the other's failure may not end.
        Assert.True(_games.In(0, () => Roomnet.IsMasterClient));
    }

    [Fact]
    public void Who_wants_to_leave_when_the_room_has_set_out_goes_along()
    {
        // Ear writes an event as sender, "says", code and data. The blank at the end keeps a code
        // such as 1 from also matching 12.
        var start = $"says {(byte)RaiseEventSender.RaiseEventType.BattleStart} ";
        Gather(2);
        // The question whether to leave is opened but not answered, so that it still stands when
        // the start arrives.
        _games.Drive(1, Ready, "click leaveRoomButton", "wait UIGenericModal", "pause 1");
        var ear = _games.In(1, () => new Ear());
        // The guest is held up while the host sets out and let go only afterwards, so the start
        // can't overtake the open question.
        _games.Stuck = 1;
        _games.Drive(0, Ready, "wait UIGenericModal", Yes, "pause 0.1");
        _games.Stuck = null;
        _games.Until(1, () => ear.Heard.Exists(news => news.Contains(start)));
        // The button's action is called directly, right after the start was heard, so that no
        // further steps of a drive come between the two.
        _games.In(1, () => _games[1].World.Scenes.All<UIGenericModal>().Single().entity.positiveButton.onClick!());
        _games.Until(1, () => _games[1].Screen == "Battle", 3600);
        Assert.Equal(2, _games.In(1, () => Roomnet.Players.Count));
    }

    [Fact]
    public void Who_carries_too_much_to_set_out_is_led_to_the_sale_and_out_of_the_room()
    {
        Gather(2);
        var status = _games[1].Get<UserStatusRepository>().GetUserStatus().userStatus;
        // A hugely negative extension pushes the limit below whatever he carries, which saves
        // filling his bags.
        _games.In(1, () => status.extendEquipmentCount = -9999);
        _games.Drive(1, Ready, "click UIEquipmentLimitExcessModal/sellButton");
        // Leaving the room mustn't pull him off the sale screen a little later, so it is looked
        // for again after the pause.
        _games.Drive(1, "wait UIBlacksmithSellCollectionView 20", "pause 3", "shown UIBlacksmithSellCollectionView");
        Assert.False(_games.In(1, () => Roomnet.InRoom));
        _games.Until(0, () => Seats(0).Count(seat => seat == "WAITING") == 2);
    }

    private UserInfo Info(int player) => _games[player].Get<UserInfo>();

    private UIMultiWaitingRoomView View(int player) =>
        _games[player].World.Scenes.All<UIMultiWaitingRoomView>().Single();

    /// <summary>
    /// The states are turned into text so that a test can list them. View throws unless exactly one
    /// waiting room is on the screen.
    /// </summary>
    private string[] Seats(int player) => Array.ConvertAll(View(player).entity.playes, seat => $"{seat.playerStatus}");

    /// <summary>The first opens a room, and the others join it by its number.</summary>
    private void Gather(int players)
    {
        _games = new(players, withServer: true);
        _games.Gather();
        // Joining isn't enough: the host's view must show everyone. For two players that is two
        // seats with another state than WAITING and one still free.
        _games.Until(0, () => Seats(0).Count(seat => seat != "WAITING") == players);
    }
}
