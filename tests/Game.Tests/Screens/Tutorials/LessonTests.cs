using Tarnel.Battle;
using Tarnel.Engine.Driving;
using Tarnel.Master;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests;

/// <summary>What a click does while a lesson speaks, and after it.</summary>
public class LessonTests
{
    private const int ReadsOnceASecond = 6;

    /// <summary>Also while they are still being typed.</summary>
    [Theory]
    [InlineData("Auto", 1102, "UIBattleCockpitGameStatusView/autoButton", "")]
    [InlineData("BoardPanels", 1103, "UICharacterDetailsView/bulkUnlockButton", nameof(UIAumraBoardUnlockConfirmModal),
        DoneTutorialAumraBoardPanel)]
    [InlineData("Gems", 1102, "UIQuestSortiePrepView/team1/gemPlace", nameof(UIPartyBuildView),
        DoneTutorialMemoryGemFormation)]
    [InlineData("Pairs", 1103, "UIQuestSortiePrepView/addMemberButton", nameof(UIPartyBuildView),
        DoneTutorialItemStart, DoneTutorialItemEdit, DoneTutorialItemUse, DoneTutorialItemEnd)]
    [InlineData("Missions", 1105, "UIMissionView/missionList/btnGet", nameof(UIMissionRewardReceiveModal),
        DoneTutorialMissionStart, DoneTutorialMission, DoneTutorialMissionEnd, DoneTutorialMissionUnlocked)]
    [InlineData("Bench", 1203, "UIBlacksmithEquipmentModal/enhancementMaterialCellList/maxButton", "",
        DoneTutorialEquipmentStart, DoneTutorialEquipmentHome, DoneTutorialEquipmentChange, DoneTutorialEquipmentRefine,
        DoneTutorialEquipmentEnd, DoneTutorialEquipmentStandby)]
    public void What_a_lessons_last_words_point_at_answers_the_first_click(
        string lesson, int cleared, string path, string opens, params MasterTutorialIds[] unread)
    {
        using var game = Begin(cleared, unread);
        var player = new Beginner(game);
        if (lesson == "Auto") game.Drive("set Stage 1", "set Auto MANUAL", "set Quest 210010001103");
        if (lesson is "Gems" or "Pairs") OpenSortie(game, cell: cleared - 1100);
        if (lesson == "BoardPanels")
        {
            game.Drive("click UIHomeView/character/button", "click UICharacterCollectionView/cell0",
                "click UICharacterDetailsView/aumraBoardTab");
        }
        player.PlayUntil(() => player.Heard.Contains(lesson));

        var stage = new ObjectStage(game.World);
        var place = stage.PlaceOf(stage.Find(path)!);
        game.Drive(FormattableString.Invariant($"tap {place.X} {1080 - place.Y}"), "pause 1.5");
        if (opens != "") Assert.Contains(opens, stage.ShownViews);
        else if (lesson == "Auto") Assert.Equal(BattleAutoMode.SEMI_AUTO, BattleManager.Instance!.AutoMode);
        else Assert.False(game.World.Scenes.All<XIUIBlacksmithEquipmentRefine>().Single().refineButton.isLock);
    }

    /// <summary>Where the lantern was floated, its result has two buttons.</summary>
    [Theory]
    [InlineData("backButton", 810, 1)]
    [InlineData("drawButton", 1100, ReadsOnceASecond)]
    public void Who_clicks_on_through_the_first_draw_hears_what_he_may_do_and_loses_nobody(string button, int x, int clicks)
    {
        using var game = DrawFirst(x);

        var stage = new ObjectStage(game.World);
        Assert.True(stage.Find("UILotteryResultView/" + button)!.Rect.LocalRect.Size.X
            > 2 * Math.Abs(stage.PlaceOf(stage.Find("UILotteryResultView/" + button)!).X - x));
        for (var click = 0; click < clicks; click++) game.Drive($"tap {x} 950", "pause 1");
        Assert.Contains(nameof(UILotteryResultView), stage.ShownViews);

        // Who goes to the way home means it, and so does who clicks on there for some seconds.
        for (var i = 0; i < 4 && button == "backButton"; i++) game.Drive($"tap {x} 950", "pause 1");
        if (button == "drawButton") game.Drive("tap 700 970");
        game.Drive("gone UILotteryResultView");
    }

    /// <summary>The first click ends the words, whatever it is for.</summary>
    [Fact]
    public void Who_goes_to_the_next_draw_while_he_hears_of_it_draws_with_his_second_click()
    {
        using var game = DrawFirst(960);
        game.Drive("pause 3", "tap 1132 970", "pause 1", "tap 1132 970", "wait UILotterySkipView");
    }

    /// <summary>Up to what he may do then. He clicks at one place.</summary>
    private static TestGame DrawFirst(int x)
    {
        var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorial01);
        game.Get<UserStartupStatusRepository>().SetTutorialSkipAvailableKey(true);
        game.ReturnToTheTitle();
        player.PlayUntil(() => player.Heard.Contains("Draw"));
        game.Drive($"tap {x} 950", $"tapuntil {x} 950 UILotteryResultView 90", "see UITutorial/Tutorial.Keep");
        return game;
    }

    [Theory]
    [InlineData("looks at his items")]
    [InlineData("has just chosen one")]
    [InlineData("has used one before")]
    public void The_lesson_about_items_ends_and_costs_one_for_who_is_ahead_of_it(string player)
    {
        using var game = Begin(1102, DoneTutorialItemUse, DoneTutorialItemEnd);
        var tutorials = game.Get<TutorialRepository>();
        var items = game.Await(game.Get<ItemRepository>().GetBattleItems())!.Select(item => item.MasterId).Take(2);
        game.Await(game.Get<PartyDomainService>().SetBattleItemsAsync(game.Get<PartyRepository>().Require(1), [.. items]));
        game.Drive("set Stage 2", "set Auto MANUAL", "set Quest 210010001103");
        Assert.True(game.World.StepUntil(() => BattleManager.Instance is { InQuest: true }, 3600));
        game.Drive("pause 2", "key Tab", "pause 0.5");
        Assert.Equal(UIBattleConstant.CommandType.ITEM, BattleCache.Instance.UiBattleCockpitView!.commandMenu.commandType);
        var battle = BattleManager.Instance!;
        var before = battle.GetItemCount(1);
        string[] use = ["key H", "pause 0.3", "key D1", "pause 0.5"];
        if (player == "has used one before") game.Drive(use);
        else
        {
            // The key that it names is that of the first.
            battle.Items[0].Count = 0;
            Hurt();
            Assert.False(game.Get<UserInfo>().IsTutorialPlaying);
            battle.Items[0].Count = before;
            Hurt();
            Assert.True(game.Get<UserInfo>().IsTutorialPlaying);
            game.Drive(player == "has just chosen one"
                ? ["key H", "see UITutorial/Tutorial.ItemTarget", "key D1", "pause 0.5"]
                : ["see UITutorial/Tutorial.UseItem", .. use]);
        }
        Hurt();
        Assert.True(tutorials.IsRead(DoneTutorialItemUse));
        Assert.False(game.Get<UserInfo>().IsTutorialPlaying || AIManager.Instance!.IsPauseEnemy);
        Assert.Equal(before - 1, battle.GetItemCount(1));

        void Hurt()
        {
            var fighter = battle.Party[1].ActiveMember.Ctrl!.Parameters;
            fighter.Current.StatusData.Hp = fighter.MaxHp / 2;
            game.Get<TutorialUIHandlerItemUseBattle>().Notice(BattleMoment.PlayerHit);
            game.World.Step();
        }
    }

    /// <param name="unread">All others are read.</param>
    private static TestGame Begin(int cleared, params MasterTutorialIds[] unread)
    {
        var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        game.Await(game.Get<TutorialRepository>().ReadAsync(
            Enum.GetValues<MasterTutorialIds>().Except(unread).Select(step => (long)step)));
        foreach (var chapter in (int[])[1101, 1102, 1103, 1104, 1105, 1201, 1202, 1203])
        {
            if (chapter <= cleared) game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
        }
        game.JumpTo(UIIndex.Home);
        return game;
    }

    private static void OpenSortie(TestGame game, int cell)
    {
        game.Get<UserInfo>().currentQuestInfo.Select(game.Get<Masters>().QuestEpisode.Require(210010001100));
        game.JumpTo(UIIndex.QuestChapterSelect);
        var click = $"click UIQuestSelectionView/collection/cell{cell}";
        game.Drive("pause 6", click, "pause 2");
        // The list may have had news to tell.
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive(click);
    }
}
