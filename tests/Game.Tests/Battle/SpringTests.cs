/*
 * Plays a stage with a party of three, has its enemies defeated and then presses attack again and
 * again. The leader's full health at the end is the sign that lever and spring were reached.
 */
using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>Springs that a lever opens, on the stages of the story.</summary>
public sealed class SpringTests
{
    /// <summary>Who leads: from near or from afar, one turns the lever from another place.</summary>
    private const int Bow = 0, Axe = 1;

    [Theory]
    [InlineData(210010001201, 5, Axe)]
    [InlineData(210010001203, 3, Axe)]
    [InlineData(210010001302, 2, Axe)]
    [InlineData(210010001302, 2, Bow)]
    public void Whoever_goes_on_pressing_attack_after_the_fight_turns_the_lever_and_is_led_through_the_spring(
        long chapterId, int stage, int leader)
    {
        using var test = new TestBattle();
        test.LendParty(size: 3, level: 20, leader);
        test.Enter(chapterId, asksServer: false);
        test.Quest.GoToStage(stage - 1);
        test.Quest.AutoMode = BattleAutoMode.SEMI_AUTO;
        test.Reach("Playing");
        test.Run(0.5f);
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        test.Run(2);
        var hero = test.Battle.CurrentPlayer!;
        // Must be below full, or the loop wouldn't press even once.
        hero.Parameters.SetHpByRatio(0.74f);
        // At most 150 presses, 0.2 seconds apart, so 30 seconds. Running out of presses or leaving
        // "Playing" too early shows in the assertion below.
        for (var press = 0; press < 150 && test.Step == "Playing" && hero.Parameters.CurrentHpRatio() < 1; press++)
        {
            hero.OnTapAction(new() { IsButtonAction = true });
            test.Run(0.2f);
        }
        Assert.Equal(1, hero.Parameters.CurrentHpRatio());
    }
}
