/*
 * Takes a beginner with three cleared chapters through the training walk and on to packing items,
 * and prints the messages heard after both parts. The same Beginner plays throughout, so the
 * second list repeats the first. It passes when the commands and waits get through without
 * throwing.
 */
using Tarnel.Battle;
using Tarnel.Engine.Driving;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests;

public class TempTests
{
    [Fact]
    public void Next()
    {
        using var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        var quick = game.Container.Create<QuickBattle>();
        foreach (var chapter in new[] { 1101, 1102, 1103 }) game.Await(quick.ClearAsync(210010000000 + chapter));
        game.JumpTo(UIIndex.QuestChapterSelect);
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        Console.WriteLine(string.Join(",", player.Heard));
        game.Drive("pause 1", "click UIQuestEpisodeView/episodeCollection/cell0", "pause 4", "click UIQuestSelectionView/collection/cell3");
        player.PlayUntil(DoneTutorialItemEdit);
        Console.WriteLine(string.Join(",", player.Heard));
    }
}
