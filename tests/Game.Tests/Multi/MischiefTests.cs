/*
 * Runs each kind of mischief that Mischief.Of yields through one player of a two-player battle,
 * and checks after each that the other's fight goes on and that his effects and efficacies stay
 * within bounds. The mischievous player follows each flood with a numbered property, and HasHeard
 * waits until the other has that number, so the checks come after the flood. One battle serves for
 * several kinds as long as IsWhole finds both still fighting in the room. The second test floods a
 * room of three with events and compares what an Ear has taken down.
 */
using Tarnel.Battle;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>One player's program floods the room. How long the others' frames take, the bench of that name tells.</summary>
public sealed class MischiefTests
{
    /// <summary>Of all units together, and of things in a unit.</summary>
    private const int MostEffects = 1000, MostEfficacies = 250;

    private const string Said = "said";

    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void However_often_somebody_says_anything_the_others_fight_on(int mischievous)
    {
        // Players are 0 and 1, so 1 gives 0 and 0 gives 1. In the room they go by actor number,
        // one more, hence mischievous + 1 further down.
        var other = 1 - mischievous;
        var coop = new CoopBattle(2);
        try
        {
            for (var i = 0; ; i++)
            {
                if (i == 0 || !IsWhole(coop))
                {
                    if (i > 0) coop.Dispose();
                    coop = new CoopBattle(2);
                    coop.Start(TestBattle.LowRoad);
                    coop.Reach("Playing");
                }
                // Asked for anew in each round, after a battle may have been replaced, so that the
                // kinds belong to the games at hand. The loop ends once i has passed the last of
                // them.
                var kinds = Mischief.Of(coop.Games, mischievous);
                if (i == kinds.Length) break;
                kinds[i].Send(coop.Games, mischievous);
                // The marker goes out behind the flood. The mischief may already have cost its
                // maker the room, hence the question mark.
                coop.Games.In(mischievous, () => Roomnet.CurrentRoom?.SetLocalPlayerProperty(Said, i));
                coop.Until(() => HasHeard(coop, other, mischievous + 1, i), $"{kinds[i]} is never worked through");
                // Read before the next run, since the check below wants the clock to have moved on
                // strictly.
                var time = coop.BattleOf(other).ElapsedTime;
                coop.Run(1);
                coop.Games.In(other, () =>
                {
                    // Being out of the room is allowed while the battle still reports a step for
                    // him; only the loss of both fails.
                    Assert.True(Roomnet.InRoom || coop.StepOf(other) is not null, $"{kinds[i]} ends his game");
                    Assert.InRange(VfxManager.Instance!.Playing.Count, 0, MostEffects);
                    if (BattleManager.Instance is not { InQuest: true } battle) return;
                    Assert.True(battle.ElapsedTime > time, $"{kinds[i]} stops the fight");
                    Assert.All(battle.Members, one => Assert.InRange(one.Ctrl?.EfficacyCount ?? 0, 0, MostEfficacies));
                });
            }
        }
        finally
        {
            // The variable changes its battle within the loop, so a using could not hold it; this
            // disposes of the last one.
            coop.Dispose();
        }
    }

    [Fact]
    public void What_matters_comes_whole_and_in_its_order_and_of_endless_talk_only_some()
    {
        using var games = new Together(3);
        games.EnterRoom();
        var ear = games.In(2, () => new Ear());
        games.In(1, () =>
        {
            for (var i = 0; i < Mischief.Times; i++)
            {
                // The number i travels along, so a lost, doubled or swapped event shows in the
                // comparison with 0 to Times - 1. The chat icons all say the same and are only
                // counted.
                Roomnet.CurrentRoom!.RaiseEvent((byte)RaiseEventSender.RaiseEventType.Recover, i, RoomReceivers.Others);
                RaiseEventSender.SendChatIconEvent(1, 2);
            }
        });
        games.In(0, () => Roomnet.CurrentRoom!.RaiseEvent(
            (byte)RaiseEventSender.RaiseEventType.Retire, "last", RoomReceivers.Others));
        games.Until(2, () => ear.Heard.Count(news => news.StartsWith("2 says 11")) == Mischief.Times);

        Assert.Equal(Enumerable.Range(0, Mischief.Times).Select(i => $"2 says 11 {i}"),
            ear.Heard.Where(news => news.StartsWith("2 says 11")));
        Assert.InRange(ear.Heard.Count(news => news.StartsWith("2 says 6")), 10, 1000);
        // There is no wait for this one: by the time the whole flood of player 2 is heard, the
        // single word of player 1 must have come through as well.
        Assert.Contains("1 says 8 last", ear.Heard);
    }

    /// <summary>All of it, or the one who said it has been thrown out.</summary>
    private static bool HasHeard(CoopBattle coop, int player, int from, int what) => coop.Games.In(player, () =>
        (Roomnet.Players.FirstOrDefault(one => one.ActorNumber == from) is not { } other
            || other.Properties.GetValueOrDefault(Said) is int said && said == what)
        && (coop.StepOf(player) != "Playing"
            || World.Current.Scenes.All<BattleMainState>().First().EarlyNews.Count == 0));

    /// <summary>Both are in the fight and in the room: some mischief ends the one or the other for him who makes it.</summary>
    private static bool IsWhole(CoopBattle coop) => coop.Everyone.All(
        player => coop.StepOf(player) == "Playing" && coop.Games.In(player, () => Roomnet.Players.Count) == 2);
}
