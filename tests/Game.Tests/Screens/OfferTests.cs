/*
 * Checks that the offers on home and the banners in the global menu lead to the screens their
 * master data names, that entries ignored by the server disappear, and that badges count waiting
 * rewards. The tables below replace the master data before home is built, and the expected places
 * and counts follow from their rows. Offer and Banner bring up the right view, pick a button and
 * hand it to Tap, which clicks it and returns the place reached. Quest checks then read the
 * selection left in UserInfo.
 */
using Tarnel.Master;
using MissionStatus = Tarnel.ApiSchema.Struct.Enum.MissionStatus;

namespace Tarnel.Tests.Screens;

/// <summary>Home and the global menu with an offer and a banner of every kind, and with an open well.</summary>
public sealed class OfferTests : IDisposable
{
    /// <summary>
    /// The episodes that the quest jumps must select. The tables also name 210010001102, which is
    /// no episode row of its own and must lead to Story, 210010001100.
    /// </summary>
    private const long Story = 210010001100, Well = 210010001200;

    // Transitions: 1 lottery, 2 shop, 3 quest, 5 campaign missions, 6 invitation.
    private static readonly string Tables = $$"""
        {
          "MasterHomePack": [
            { "MasterHomePackId": 1, "Transition": 1, "TransitionParameter": 700002, "Priority": 9 },
            { "MasterHomePackId": 2, "Transition": 3, "TransitionParameter": 210010001102, "Priority": 8 },
            { "MasterHomePackId": 3, "Transition": 5, "TransitionParameter": 2, "Priority": 7 },
            { "MasterHomePackId": 4, "Transition": 6, "Priority": 6 },
            { "MasterHomePackId": 5, "Transition": 3, "TransitionParameter": 404, "Priority": 5 }
          ],
          "MasterHomeGlobalMenuBanner": [
            { "MasterHomeGlobalMenuBannerId": 1, "Transition": 2, "Priority": 9 },
            { "MasterHomeGlobalMenuBannerId": 2, "Transition": 3, "TransitionParameter": 210010001102, "Priority": 8 },
            { "MasterHomeGlobalMenuBannerId": 3, "Transition": 6, "Priority": 7 }
          ],
          "MasterMission": [
            { "MasterMissionId": 1, "MissionCategory": {{(int)MissionCategory.Daily}} },
            { "MasterMissionId": 2, "MissionCategory": {{(int)MissionCategory.Normal}} },
            { "MasterMissionId": 3, "MissionCategory": {{(int)MissionCategory.Normal}} }
          ],
          "MasterAbyss": [{ "MasterAbyssId": 1, "MasterQuestEpisodeId": {{Well}} }],
          "MasterQuestEpisode": [
            { "MasterQuestEpisodeId": 210010000100, "MasterQuestSeasonId": 280001000001 },
            { "MasterQuestEpisodeId": 210010009000, "MasterQuestSeasonId": 280001000001 },
            { "MasterQuestEpisodeId": {{Story}}, "MasterQuestSeasonId": 280001000001,
              "EpisodeType": {{(int)QuestEpisodeType.Main}} },
            { "MasterQuestEpisodeId": {{Well}}, "MasterQuestSeasonId": 280001000001,
              "EpisodeType": {{(int)QuestEpisodeType.Hard}}, "HardType": {{(int)QuestHardType.Abyss}} }
          ]
        }
        """;

    /// <summary>
    /// The tables go in through prepare, so that they are in place by the time home shows its
    /// offers.
    /// </summary>
    private readonly TestGame _game = TestGame.AtHome(prepare: game => game.UseTables(Tables));

    private UserInfo Info => _game.Get<UserInfo>();
    private UIHomeView.Entity Home => _game.World.Scenes.All<UIHomeView>().Single().entity;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_offer_leads_to_what_it_names_and_one_that_names_nothing_stays_at_home()
    {
        Assert.Equal("Lottery", Offer(0));
        // The first offer carries 700002 and must open the lottery at page index 1, not merely at
        // its first page.
        Assert.Equal(1, _game.World.Scenes.All<UILotteryTopView>().Single().entity.currentPageIndex);
        // The tuple is evaluated from left to right, so the tap in Offer(1) has happened before
        // the selected episode is read.
        Assert.Equal(("Quest", Story), (Offer(1), Info.currentQuestInfo.SelectedMasterEpisodeId));
        Assert.Equal(QuestViewType.QuestChapterSelect, Info.currentQuestInfo.CurrentQuestViewType);
        Assert.Equal("BingoMission", Offer(2));
        Assert.Equal(
            UIBingoTopView.TabType.EVENT1, _game.World.Scenes.All<UIBingoTopView>().Single().entity.selectedTab);
        Assert.Equal("FriendInvitation", Offer(3));
        // No episode has the id 404, so the tap must leave the player at home. The gift button is
        // used next to show that home still responds.
        Assert.Equal("HomeScreen", Offer(4));
        _game.Drive("click UIHomeView/gift", "gone UIHomeView");

        string? Offer(int place)
        {
            // A jump back home comes before each tap, as the previous offer may have left it.
            // Places follow falling priority: place 0 is the pack with priority 9 and place 4 the
            // one with 5.
            _game.JumpTo(UIIndex.Home);
            return Tap(Home.packItems![place].button);
        }
    }

    [Fact]
    public void Every_banner_of_the_menu_leads_to_what_it_names()
    {
        Assert.Equal("Shop", Banner(menu => menu.adBannerCells![0].button));
        Assert.Equal("Quest", Banner(menu => menu.adBannerCells![1].button));
        Assert.Equal(Story, Info.currentQuestInfo.SelectedMasterEpisodeId);
        Assert.Equal("FriendInvitation", Banner(menu => menu.adBannerCells![2].button));
        // This banner comes from the MasterAbyss row, whose episode is Well, and not from the
        // banner table.
        Assert.Equal("Abyss", Banner(menu => menu.expeditionBanner.button));
        Assert.Equal(Well, Info.currentQuestInfo.SelectedMasterEpisodeId);
        Assert.Equal(QuestViewType.Abyss, Info.currentQuestInfo.CurrentQuestViewType);

        // The button is passed as a function because the menu it belongs to exists only after
        // OpenMenu.
        string? Banner(Func<UIGlobalMenuModal.Entity, XIUIButton.ActionEntity> button)
        {
            _game.OpenMenu();
            return Tap(button(_game.Menu.entity));
        }
    }

    [Fact]
    public void What_the_server_has_switched_off_is_not_offered()
    {
        // The start response is loaded once and changed in place. The reset that follows makes the
        // repository take up the longer list, so it has to come after the change.
        var start = _game.Await(_game.Get<CompositeRepositoryLoader<Response.Title.Start>>().GetOrLoadAsync())!;
        start.ignoreMasters =
        [
            .. start.ignoreMasters!,
            new() { masterType = Struct.Enum.MasterType.MasterHomePack, masterId = 4 },
            new() { masterType = Struct.Enum.MasterType.MasterHomeGlobalMenuBanner, masterId = 1 },
        ];
        _game.Get<IgnoreMasterRepository>().Reset();

        _game.JumpTo(UIIndex.Home);
        _game.OpenMenu();

        // Pack 4 and banner 1 are ignored, which leaves 5 - 1 = 4 offers and 3 - 1 = 2 banners.
        Assert.Equal((4, 2), (Home.packItems!.Length, _game.Menu.entity.adBannerCells!.Length));
    }

    [Fact]
    public void Home_and_the_menu_count_the_errands_whose_reward_waits()
    {
        // One daily and one normal mission are cleared and count 1 + 1 = 2. The third has been
        // received already and must not count.
        _game.Await(_game.Get<MissionRepository>().UpdateDataAsync(
        [
            new Struct.Mission { masterMissionId = 1, status = MissionStatus.Clear },
            new Struct.Mission { masterMissionId = 2, status = MissionStatus.Clear },
            new Struct.Mission { masterMissionId = 3, status = MissionStatus.Received },
        ]));

        _game.JumpTo(UIIndex.Home);
        _game.Drive("expect UIHomeView/mission/badge 2");
        _game.OpenMenu();
        _game.Drive($"expect {_game.Tile(GlobalMenuSubFuncCellSetting.ButtonLabelType.MISSION)}/badge 2");
    }

    /// <summary>
    /// Calls the click handler directly, so the button need not be visible or within reach of a
    /// tap. The pause gives the jump time to finish before the place is read.
    /// </summary>
    private string? Tap(XIUIButton.ActionEntity button)
    {
        button.onClick!();
        _game.Drive("pause 1.5");
        return _game.Place;
    }
}
