using Tarnel.Master;

namespace Tarnel.Tests.Battle;

public sealed class SeasonTests(ITestOutputHelper output)
{
    /// <summary>He neither reads a book nor changes a thing: whoever does has it easier.</summary>
    [Fact]
    public void A_new_player_grows_through_the_story_on_what_its_quests_give()
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var (game, quests) = (test.Game, test.Game.Get<QuestDomainService>());
        var story = game.Get<QuestChapterRepository>().GetsSync(chapter =>
            chapter is { masterEpisode.EpisodeType: QuestEpisodeType.Main, Difficulty: QuestChapterDifficulty.Normal });
        foreach (var chapter in story.ToList())
        {
            var id = chapter.MasterQuestChapterId;
            if (chapter.IsStoryType)
            {
                game.Await(quests.RequestQuestFinishAsync(id, null));
                continue;
            }

            game.Await(game.Get<PartyDomainService>().RequestPartyGetsAsync());
            var power = (int)game.Get<PartyRepository>().GetSync(1)!.PartySlots.Average(slot => slot.MainCombatPower);
            test.Start(id);
            var won = test.FightToEnd();
            test.Run(1);
            var result = test.Quest.BattleResultData;
            var hp = string.Join(" ", test.Battle.Members.Select(m => $"{m.Ctrl!.Parameters.CurrentHp}"));
            test.Leave();
            result.IsCleared = true;
            var finish = game.Await(quests.RequestQuestFinishAsync(id, result));
            var status = game.Get<UserStatusRepository>().GetUserStatus();
            Console.WriteLine($"XX {chapter.GetQuestNumber()} won {won}: power {power} of {chapter.RecommendCombatPower}, {result.ClearTime} s rank {finish.clearTimeRank} "
                + $"lv {finish.partyCharacters![0].level} {status} combo {result.ComboMaxCount} sp {result.SpecialAttacks.Count} missions {finish.clearQuestMissionIds!.Length} hp {hp}");
        }
        output.WriteLine("");
        test.AssertNoErrors();
    }
}
