/*
 * Drives the mission screen against a server whose data lies in a temporary folder: receiving
 * rewards, bingo sheets, the jumps from a mission to its screen, and the marks for new missions.
 * Tests chain the shared step strings into one script, with Open leading from home to the
 * missions. RestartWithCleared closes the game, edits the player in the server's database and
 * starts again on the same folder, so Shown and Gems look into the current game at each call
 * instead of being kept.
 */
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Screens;

public sealed class MissionScreenTests : IDisposable
{
    private const string Ok = "click UIMissionRewardReceiveModal/okButton",
        Rewards = "wait UIMissionRewardReceiveModal 20";
    private const string Gone = "gone UIMissionRewardReceiveModal";

    private static readonly string[] Open = ["click UIHomeView/mission", "wait UIMissionView 20", "pause 0.5"];

    private readonly TemporaryFolder _folder = new();
    private TestGame _game;

    public MissionScreenTests() => _game = TestGame.StartedAtHome(directory: _folder.Path);

    private UIMissionView Shown => _game.World.Scenes.All<UIMissionView>().Single();
    private int Gems => _game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;

    /// <summary>
    /// The game goes first, because the server's database lies in the folder that is deleted next.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Receiving_all_merges_the_rewards_and_then_pays_each_level_that_the_gauge_passes()
    {
        // The ids 1001 to 1012 make twelve cleared missions.
        RestartWithCleared(id => id is > 1000 and <= 1012);
        var gems = Gems;
        _game.Drive([.. Open, "click tabNormal/button", "click btnGetAll", Rewards]);
        // The rewards of the twelve missions are merged into three cells.
        Assert.Equal(3, _game.World.Scenes.All<UIMissionRewardReceiveModal>().Single().entity.cells!.Length);
        // The first window shows the merged rewards. A second must follow for the levels, and the
        // gauge then stands at level 3 with 30 to go.
        _game.Drive(Ok, Gone, Rewards, "contains UIMissionView/level 3", "contains UIMissionView/next 30", Ok, Gone);

        // Four of the missions pay gems, and so do both levels.
        Assert.Equal(gems + 6 * 20, Gems);
        _game.Drive("click UIFrontView/backButton", "wait UIHomeView");
    }

    [Fact]
    public void A_full_sheet_is_celebrated_paid_once_and_followed_by_the_next()
    {
        // Nine cleared missions, 3001 to 3009, fill a sheet of three by three, which has eight
        // lines: three rows, three columns and two diagonals.
        RestartWithCleared(id => id is > 3000 and <= 3009);
        _game.Drive(Open);
        _game.Drive(
            "click btnBingo", "wait UIBingoLineWordingModal 30", "contains UIBingoLineWordingModal/number 8",
            "key Escape",
            "wait UIBingoCompleteWordingModal 10", "key Escape", Rewards, Ok, "pause 1", Rewards, Ok,
            "wait UIGenericModal", "key Escape", "contains bingoPanelList/cell0/itemName 15", "pause 2");
        // Read after the payment, so that the same amount after the restart shows that reopening
        // the sheet pays nothing more.
        var gems = Gems;

        // The predicate clears no mission; this is a plain restart on the saved state.
        RestartWithCleared(_ => false);
        _game.Drive([.. Open, "click btnBingo", "contains bingoPanelList/cell0/itemName 15", "pause 3"]);
        Assert.Equal(gems, Gems);
        _game.Drive("click UIFrontView/backButton", "wait UIMissionView 20");
    }

    [Fact]
    public void The_tab_of_a_sheet_that_has_closed_meanwhile_goes()
    {
        _game.Drive([.. Open, "click btnBingo", "wait UIBingoTopView 20", "pause 1"]);
        var sheets = _game.Get<BingoMissionRepository>();
        // The sheets leave the client's repository while their tab is still on show, so the click
        // below lands on a tab whose sheet is gone. The view must fall back to the beginner tab
        // and hide the closed one.
        _game.Await(sheets.RemoveModelAsync(sheets.GetsSync(sheet => sheet.GroupId == 2).ToArray()));

        _game.Drive("click eventTab1", "pause 1");
        var shown = _game.World.Scenes.All<UIBingoTopView>().Single().entity;
        Assert.Equal((UIBingoTopView.TabType.BEGINNER, false), (shown.selectedTab, shown.tabVisible1));
    }

    [Fact]
    public void Every_open_mission_leads_to_a_screen_or_says_why_not()
    {
        _game.Drive([.. Open, "click tabNormal/button"]);
        // The count is fixed up front, but the list is fetched anew in each round, because the
        // jumps away and back replace the view.
        var count = Shown.entity.missionList!.Length;
        for (var row = 0; row < count; row++)
        {
            Shown.entity.missionList![row].btnChallenge.onClick!();
            _game.Drive("pause 2");
            // A dialog counts as the reason why not; without one the game must have left the
            // mission screen.
            if (_game.World.Scenes.All<UIGenericModal>().Any()) _game.Drive("key Escape");
            else Assert.NotEqual("Mission", _game.Place);
            _game.JumpTo(UIIndex.Mission);
            _game.Drive("wait UIMissionView 20", "pause 0.5", "click tabNormal/button");
        }
    }

    [Fact]
    public void Go_leads_to_the_very_bench_that_a_mission_asks_for_and_the_list_is_found_again_as_it_was()
    {
        _game.Drive([.. Open, "click tabNormal/button"]);
        // If no description mentioned equipment, the row would be -1 and the access below would
        // throw.
        var row = Array.FindIndex(Shown.entity.missionList!, one => one.description!.Contains("equipment"));
        Shown.missionList.scrollPositionY = 300;
        Shown.entity.missionList![row].btnChallenge.onClick!();
        _game.Drive("wait UIEquipmentCollectionView 20", "pause 1");

        ReopenFromHome();
        // The first return restores the tab and the scroll position of 300. The second begins at
        // the daily tab and 0 again, so the remembered state serves one return only.
        Assert.Equal((UIMissionView.TabType.Normal, 300), Tab());
        ReopenFromHome();
        Assert.Equal((UIMissionView.TabType.Daily, 0), Tab());

        _game.JumpTo(UIIndex.EquipmentSell);
        _game.Drive("wait UIBlacksmithSellCollectionView 20", "click UIFrontView/backButton", "wait UIHomeView 20");

        void ReopenFromHome() =>
            _game.Drive(["click UIFrontView/backButton", "wait UIHomeView 20", "pause 1", .. Open]);
        (UIMissionView.TabType, float) Tab() => (Shown.entity.selectedTab, Shown.missionList.scrollPositionY);
    }

    [Fact]
    public void New_event_missions_mark_their_tab_until_it_is_looked_at_though_none_is_due()
    {
        var marks = _game.Get<ReadStateService>();
        _game.Drive([.. Open, "expect tabLimited/badge \"!\""]);
        Assert.True(marks.ExistsNewMission());
        _game.Drive("click tabLimited/button", "pause 0.5");
        // Looking at the tab must clear both the badge on show and the mark in the service.
        Assert.Equal(
            (XIUIBadge.BadgeType.NONE, false), (Shown.entity.tabLimited.button.badge.badgeType, marks.ExistsNewMission()));
    }

    [Fact]
    public void A_mission_about_other_missions_leads_where_the_first_open_one_of_them_does()
    {
        _game.Dispose();
        // The field takes the new game, so Dispose closes this one at the end.
        _game = TestGame.Veteran();
        _game.Drive([.. Open, "click tabLimited/button", "click UIMissionView/cell3/btnChallenge"]);
        _game.Drive("wait UIQuestSelectionView 20");
    }

    private void RestartWithCleared(Func<long, bool> isCleared)
    {
        // The user id is taken before the running game is disposed.
        var userId = long.Parse(HTTPComm.SignatureProvider.Instance!.XUID());
        _game.Dispose();
        // The block closes the database before the new game opens the same file. At least one
        // start must have created it, or the index throws.
        using (var database =
            new Database(Directory.GetFiles(_folder.Path, "server.db", SearchOption.AllDirectories)[0]))
        {
            new PlayerStore(database).Change(userId, player =>
            {
                // Only missions that the player already holds are changed; an id that is missing
                // is not added.
                foreach (var mission in player.missions.Where(one => isCleared(one.masterMissionId)))
                    mission.status = MissionStatus.Clear;
                return player;
            });
        }
        _game = TestGame.StartedAtHome(directory: _folder.Path);
    }
}
