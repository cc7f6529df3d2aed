namespace Tarnel.Tests.Battle;

/// <summary>Whole quests, played by the party itself.</summary>
public sealed class AutoPlayTests
{
    [Fact]
    public void A_new_party_walks_through_the_first_quest()
    {
        using var test = TestBattle.Begin();

        Assert.True(test.FightToEnd(), $"{test}");
        Assert.Empty(test.Errors);
    }
}
