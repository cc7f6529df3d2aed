using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests;

public class OpeningTests
{
    private const long Heroine = 600211102001;

    [Fact]
    public void The_opening_leads_a_heroine_home_through_every_lesson()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        game.Drive("wait UIGenderSelectView 30", "pause 0.5", "click UIGenderSelectView/femaleButton");
        player.PlayUntil(() => player.Heard.Contains("Episode"));

        // Nothing beside the frame answers.
        game.Drive("key Escape", "tap 80 60", "pause 1");
        Assert.Equal("Quest", game.Place);
        Assert.Equal("Tutorial.Episode", game.Get<UITutorialPresenter>().Step?.Label);

        // A request that fails and is sent again takes nothing from the tutorial.
        player.PlayUntil(() => player.Heard.Contains("PartyDone"));
        game.Server!.Condition = ServerCondition.Stopped;
        game.Drive("click UIFrontView/backButton", "wait UIGenericModal 120");
        game.Server.Condition = ServerCondition.Open;

        var owned = game.Get<CharacterRepository>().GetsSync().Count;
        player.PlayUntil(DoneTutorial12);
        game.WaitForHome();

        Assert.Superset(
            new HashSet<string> { "Move", "Step", "Attack", "Skill", "Special", "Element", "Switch", "Keep" },
            player.Heard.ToHashSet());
        Assert.True(game.Get<TutorialRepository>().IsReadAllForcedTutorial());
        Assert.False(game.Get<UserInfo>().IsTutorialPlaying);
        var characters = game.Get<CharacterRepository>().GetsSync();
        Assert.Equal(owned + 1, characters.Count);
        Assert.Contains(characters, character => character.MasterCharacterId == Heroine);
        Assert.Equal(3, game.Get<PartyRepository>().Require(1).FindCharacterIds().Count(id => id != ""));
    }

    [Fact]
    public void The_opening_goes_on_after_a_return_to_the_title_in_each_step()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        foreach (var message in (string[])["Attack", "Element", "StoryChapter", "ThirdTeam", "Switch", "Keep"])
        {
            player.PlayUntil(() => player.Heard.Contains(message));
            game.ReturnToTheTitle();
            game.Drive("click UITitleView/touchArea");
        }
        player.PlayUntil(DoneTutorial12);
    }

    [Fact]
    public void Each_feature_opens_with_its_chapter_and_its_walk()
    {
        using var game = Beginner.Start();
        var (player, locks) = (new Beginner(game), game.Get<FeatureLockService>());
        player.PlayUntil(DoneTutorial01);
        game.Get<UserStartupStatusRepository>().SetTutorialSkipAvailableKey(true);
        game.ReturnToTheTitle();
        game.Drive("click UITitleView/touchArea");
        player.PlayUntil(DoneTutorial12);
        game.SkipTheNewsOfTheDay();
        Assert.True(locks.IsTrainingTabLocked() && locks.IsMissionLocked() && locks.IsEventTabLocked());

        Clear(1101, 1102, 1103);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        game.Drive("click UIQuestEpisodeView/mainTab", "pause 1", "click UIQuestEpisodeView/episodeCollection/cell0");
        player.PlayUntil(() => game.World.Scenes.All<UIQuestSelectionView>().Any(view => view.Object.IsActive));
        game.Drive("pause 6", "click UIQuestSelectionView/collection/cell3", "pause 2");
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive("click UIQuestSelectionView/collection/cell3");
        player.PlayUntil(DoneTutorialItemEdit);
        player.PlayUntil(
            () => game.Get<QuestChapterRepository>().IsClearedChapter(210010001104) && game.Place == "Quest");

        var stamina = game.Get<UserStatusRepository>().GetUserStatus().userStatus.stamina!.quantity;
        game.Await(game.Container.Create<QuickBattle>().StartAsync(210010001105));
        Assert.True(game.Get<UserStatusRepository>().GetUserStatus().userStatus.stamina!.quantity < stamina);
        player.PlayUntil(DoneTutorialMissionEnd);
        Assert.Superset(
            new HashSet<string> { "Explore.Ways", "Explore.Boss", "MissionHome" }, player.Heard.ToHashSet());
        Clear(1201, 1202, 1203, 1204, 1205);
        player.PlayUntil(DoneTutorialEquipmentEnd);
        game.JumpTo(UIIndex.Home);
        player.PlayUntil(DoneTutorialEventEnd);
        game.JumpTo(UIIndex.Home);
        player.PlayUntil(DoneTutorialMultiUnlocked);

        Assert.Superset(
            new HashSet<string> { "Training", "PackItems", "Bingo", "Wear", "Bench", "Events" },
            player.Heard.ToHashSet());
        Assert.False(locks.IsTrainingTabLocked() || locks.IsItemEditLocked() || locks.IsMissionLocked()
            || locks.IsBlackSmithLocked() || locks.IsEventTabLocked() || locks.IsHardTabLocked());

        void Clear(params int[] chapters)
        {
            foreach (var chapter in chapters)
                game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
            game.JumpTo(UIIndex.Home);
        }
    }
}
