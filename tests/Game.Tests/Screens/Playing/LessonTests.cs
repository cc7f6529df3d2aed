/*
 * Plays the tutorials that come between story quests and checks that a player reaches the end of a
 * lesson from awkward starting points. The tests begin with After, which clears the story up to a
 * chapter without playing it, then change parties, items or gear through the services and jump to
 * a screen. A Beginner follows the lessons from there until a tutorial id is done. What it has
 * heard on the way, in order, shows which route it was led along.
 */
using Tarnel.Master;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests.Screens;

public class LessonTests
{
    [Fact]
    public void Next_leads_nobody_past_the_diaries_and_the_places_in_his_party_into_the_first_boss()
    {
        // After(1102) clears ids up to 210010001102, so this quest is one past what has been won
        // and its first victory happens here.
        const long Reeds = 210010001103;
        using var game = After(1102);
        var player = new Beginner(game);
        game.Await(game.Container.Create<QuickBattle>().StartAsync(Reeds));
        player.PlayUntil(() => game.World.Scenes.All<UIQuestResultView>().Any(view => view.Object.IsActive));
        var result = game.World.Scenes.All<UIQuestResultView>().Single();
        // The condition does the pressing as well: each time it is asked it calls the button's
        // handler, as long as the view still exists, until the lesson sends the player to the
        // board.
        player.PlayUntil(() =>
        {
            if (result.Exists()) result.entity.nextButton.onClick!();
            return player.Heard.Contains("BoardHome");
        });
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        Assert.Equal(["Trained", "TrainingTab", "Training", "StoryTab"], player.Heard.TakeLast(4));

        game.Drive("pause 1", "click UIQuestEpisodeView/episodeCollection/cell0", "wait UIQuestSelectionView",
            "pause 6", "click UIQuestSelectionView/collection/cell3", "pause 2");
        // If no tutorial step has begun after the pause, nobody guides the player yet, and the
        // cell is clicked once more.
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive("click UIQuestSelectionView/collection/cell3");
        player.PlayUntil(DoneTutorialItemEdit);
        Assert.Contains("Pairs", player.Heard);
    }

    [Fact]
    public void Who_has_read_all_his_thin_diaries_is_given_one_for_the_lesson_on_them()
    {
        // The whole stock of this item is spent on a character below, so the lesson finds none
        // left. The item must be held after 1103, or the lookup of its quantity fails.
        const long Thin = 1030001;
        using var game = After(1103);
        var (items, hero) = (game.Get<ItemRepository>(), game.Get<CharacterRepository>().GetsSync().First());
        game.Await(game.Get<CharacterDomainService>().RequestCharacterRefineAsync(
            hero.CharacterId, [new() { masterItemId = Thin, quantity = items.GetSync(Thin)!.Quantity }]));
        game.JumpTo(UIIndex.Home);
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        Assert.Superset(new HashSet<string> { "Diaries", "Train", "Trained", "Training" }, player.Heard.ToHashSet());
    }

    [Fact]
    public void Whose_party_is_full_is_sent_to_no_empty_place_in_it()
    {
        using var game = After(1103);
        // The party is filled from characters who aren't in it yet, and First throws when there
        // are too few of them, so these three are registered beforehand.
        foreach (var companion in new[] { 600210201001, 600210202001, 600210205001 })
            game.Await(game.Get<DebugService>().RegisterCharacterAsync(companion, rarity: 3));
        var characters = game.Get<CharacterRepository>();
        var party = new PartyDraft(game.Get<PartyRepository>().GetSync(1)!, characters, game.Get<MemoryGemRepository>());
        // NoMember is both the mark of a character outside the party and the bound of the places,
        // which run from 1 to NoMember - 1.
        for (var place = 1; place < PartyDraft.NoMember; place++)
        {
            party.Selected = place;
            if (party.SelectedMember is not null) continue;
            party.SetPartyCharacter(
                characters.GetsSync(one => party.GetMemberIdByCharacter(one) == PartyDraft.NoMember).First());
        }
        // The draft is saved and the quest set up before the jump, because the sortie screen is to
        // open on both.
        game.Await(game.Get<PartyDomainService>().SaveAsync(party));
        game.Await(game.Get<QuestDomainService>().SetupQuestInfo(210010001104));
        game.JumpTo(UIIndex.QuestSortie);
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorialItemEdit);
        Assert.Contains("FullPairs", player.Heard);
    }

    /// <summary>As by "Next" after the quest.</summary>
    [Fact]
    public void What_only_waits_for_its_lesson_at_home_says_so_in_every_language()
    {
        using var game = After(1203);
        // Two parts of the board lesson are marked as read while its end is not, so the feature
        // still waits for a lesson and not for a quest.
        game.Await(game.Get<TutorialRepository>()
            .ReadAsync([(long)DoneTutorialAumraBoardStart, (long)DoneTutorialAumraBoardRefine]));
        game.JumpTo(UIIndex.QuestChapterSelect);
        var locks = game.Get<FeatureLockService>();
        game.Drive("click UIQuestRewardResultModal/okButton", "wait UIGenericModal", "key Escape", "gone UIGenericModal");
        game.Drive("pause 1", "click UIFrontView/menuButton", "wait UIGlobalMenuModal", "click multiBanner",
            "expect UIGenericModal/message \"A lesson at home opens Together.\"");
        foreach (var language in TPLanguage.Languages)
        {
            // The switch is awaited first, since both the message and the feature's name are
            // translated in the current language.
            game.Await(game.Get<LanguageSwitch>().SwitchAsync(language));
            var condition = locks.ConditionMessage(locks.EquipmentLockQuest(), "Feature.Blacksmith");
            Assert.Contains(LocalizeTranslator.Translate("Feature.Blacksmith"), condition);
            Assert.DoesNotContain("2-3", condition);
        }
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

    /// <summary>
    /// With None, pieces of every real type are sold; with Head, a head piece is what remains. The
    /// lesson can be finished just in the second case, and in the first the back button has to lead
    /// out.
    /// </summary>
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

    /// <summary>
    /// Clears the uncleared story chapters up to the given number: 1103 stands for the id
    /// 210010001103. The caller disposes the game.
    /// </summary>
    private static TestGame After(int chapter)
    {
        var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        // The list is copied before the loop because clearing a chapter changes the IsCleared by
        // which it was chosen.
        foreach (var won in game.Get<QuestChapterRepository>().GetsSync(it => !it.IsCleared
            && Battle.SeasonPlayer.IsStory(it) && it.MasterQuestChapterId <= 210010000000 + chapter).ToList())
        {
            game.Await(game.Container.Create<QuickBattle>().ClearAsync(won.MasterQuestChapterId));
        }
        return game;
    }
}
