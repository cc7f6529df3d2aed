using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>The experience from a player's rank to the next, as the table had it when he was last here.</summary>
public sealed record RankSpan
{
    public int level, from, to;

    /// <summary>Where the table has changed, who was half way to the next rank stays half way.</summary>
    public static void Keep(Player player, Masters master)
    {
        var rank = player.status.userRank!;
        var levels = master.UserLevel.DataList;
        var from = levels.Last(row => row.Level <= rank.level).RequiredExp;
        var next = levels.FirstOrDefault(row => row.Level > rank.level)?.RequiredExp ?? from;
        var now = new RankSpan { level = rank.level, from = from, to = next };
        if (player.rankSpan is { } old && old.level == now.level && old != now && old.to > old.from)
            rank.exp = from + (int)((long)(rank.exp - old.from) * (next - from) / (old.to - old.from));
        rank.exp = Math.Max(rank.exp, from);
        player.rankSpan = now;
    }
}
