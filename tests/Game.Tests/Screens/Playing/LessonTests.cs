using Tarnel.Master;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests.Screens;

public class LessonTests
{
    [Fact]
    public void Next_leads_nobody_past_the_diaries_and_the_places_in_his_party_into_the_first_boss()
    {
        const long Reeds = 210010001103;
        using var game = After(1102);
        var player = new Beginner(game);
        game.Await(game.Container.Create<QuickBattle>().StartAsync(Reeds));
        player.PlayUntil(() => game.World.Scenes.All<UIQuestResultView>().Any(view => view.Object.IsActive));
        var result = game.World.Scenes.All<UIQuestResultView>().Single();
        player.PlayUntil(() =>
        {
            if (result.Exists()) result.entity.nextButton.onClick!();
            return player.Heard.Contains("BoardHome");
        });
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        Assert.Equal(["Trained", "TrainingTab", "Training", "StoryTab"], player.Heard.TakeLast(4));

        game.Drive("pause 1", "click UIQuestEpisodeView/episodeCollection/cell0", "wait UIQuestSelectionView",
            "pause 6", "click UIQuestSelectionView/collection/cell3", "pause 2");
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive("click UIQuestSelectionView/collection/cell3");
        player.PlayUntil(DoneTutorialItemEdit);
        Assert.Contains("Pairs", player.Heard);
    }

    [Fact]
    public void Who_comes_to_the_next_quests_without_the_lesson_of_growth_is_led_to_it_from_there()
    {
        using var game = After(1103);
        game.JumpTo(UIIndex.QuestChapterSelect);
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        Assert.Equal(["BoardHome", "Characters"], player.Heard.Take(2));
    }

    /// <summary>He has his own errands, and lessons come between them.</summary>
    [Theory]
    [InlineData(1103)]
    [InlineData(1105)]
    [InlineData(1203)]
    [InlineData(1205)]
    public void Who_grows_his_party_while_lessons_are_due_gets_everywhere(int chapter)
    {
        using var game = After(chapter);
        game.JumpTo(UIIndex.QuestEpisodeSelect);
        var trainer = new Trainer(new Player(game));
        trainer.Receive();
        trainer.Grow();
    }

    [Theory]
    [InlineData(EquipmentType.None)]
    [InlineData(EquipmentType.Head)]
    public void Who_has_sold_his_gear_is_not_held_by_the_lesson_on_it(EquipmentType kept)
    {
        using var game = After(1203);
        var gear = game.Get<EquipmentRepository>().GetsSync(piece => piece.EquipmentType != kept);
        game.Await(game.Get<EquipmentDomainService>()
            .RequestEquipmentSellAsync([.. gear.Select(piece => piece.EquipmentId)]));
        game.JumpTo(UIIndex.Home);
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Arm"));
        player.Obey();
        player.Obey();
        if (kept != EquipmentType.None)
            player.PlayUntil(DoneTutorialEquipmentEnd);
        else
            game.Drive("pause 1", "click UIFrontView/backButton", "gone UIEquipmentChangeView");
    }

    private static TestGame After(int chapter)
    {
        var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        foreach (var won in game.Get<QuestChapterRepository>().GetsSync(it => !it.IsCleared
            && Battle.SeasonPlayer.IsStory(it) && it.MasterQuestChapterId <= 210010000000 + chapter).ToList())
        {
            game.Await(game.Container.Create<QuickBattle>().ClearAsync(won.MasterQuestChapterId));
        }
        return game;
    }
}
