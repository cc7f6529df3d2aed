/*
 * Checks that RankSpan.Keep carries a player's progress within a rank over to a changed level
 * table, using a small table in which rank 2 begins at 100 and rank 3 at 300.
 */
using Tarnel.Master;
using Tarnel.Server.Players;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

public sealed class RankSpanTests() : Data.DataFixture(
    """
    { "MasterUserLevel": [
      { "MasterUserLevelId": 1, "Level": 1 }, { "MasterUserLevelId": 2, "Level": 2, "RequiredExp": 100 },
      { "MasterUserLevelId": 3, "Level": 3, "RequiredExp": 300 } ] }
    """)
{
    /// <summary>
    /// 3000 is half way from 1000 to 5000, so it becomes 100 + 200 / 2 = 200. Rank 3 is the table's
    /// last and has no width, so there the result is its beginning, 300.
    /// </summary>
    [Theory]
    [InlineData(2, 100, 300, 150, 150)]
    [InlineData(2, 1000, 5000, 3000, 200)]
    [InlineData(2, 20, 60, 20, 100)]
    [InlineData(3, 1000, 5000, 3000, 300)]
    public void Who_is_half_way_to_a_rank_stays_half_way_when_the_table_changes(
        int level, int from, int to, int exp, int expected)
    {
        Game.Await(Get<Masters>().Load());
        var player = new Player { rankSpan = new() { level = level, from = from, to = to } };
        player.status.userRank = new() { level = level, exp = exp };

        // The second visit must change nothing, which fails if the old span is applied again to
        // converted experience.
        for (var visit = 0; visit < 2; visit++) RankSpan.Keep(player, Get<Masters>());
        Assert.Equal(expected, player.status.userRank.exp);
    }
}
