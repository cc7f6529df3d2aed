using Tarnel.Server.Players;

namespace Tarnel.Server.Store;

/// <summary>Writes down every change of a player's gems, so that no route has to think of it.</summary>
static class GemLedger
{
    private const int KeptChanges = 300;

    private static readonly Dictionary<string, KestlibReasonType> Reasons = new()
    {
        ["api/stamina/recovery"] = KestlibReasonType.StaminaRecover,
        ["api/stamina/event/recovery"] = KestlibReasonType.EventStaminaRecover,
        ["api/lottery/draw"] = KestlibReasonType.Lottery,
        ["api/shop/exchange"] = KestlibReasonType.Exchange,
        ["api/character/aumraboard/refine"] = KestlibReasonType.AumraBoardRefine,
        ["api/quest/continue"] = KestlibReasonType.QuestContinue,
        ["api/quest/episodeticket/charge"] = KestlibReasonType.QuestEpisodeTicketCharge,
        ["api/bingomission/receive"] = KestlibReasonType.BingoMission,
        ["api/user/linklevel/receive"] = KestlibReasonType.LinkLevel,
        ["api/user/linklevel/receiveall"] = KestlibReasonType.LinkLevel,
        ["api/abyss/recovery"] = KestlibReasonType.AbyssRecovery,
        ["api/invite/code"] = KestlibReasonType.Invite,
        ["api/invite/register"] = KestlibReasonType.Invite,
        ["debug/gem/sets"] = KestlibReasonType.DebugAdd,
    };

    /// <summary>What a route's changes are put down to.</summary>
    public static KestlibReasonType ReasonOf(string route) => Reasons.GetValueOrDefault(route, KestlibReasonType.Gift);

    public static void Note(Player player, Gem before, KestlibReasonType reason, long now)
    {
        var (charge, free) = (player.gem.chargeAmount - before.chargeAmount, player.gem.freeAmount - before.freeAmount);
        if (charge != 0 || free != 0)
            Note(player, new GemChange(now, $$"""{"kestlibReasonType":{{(int)reason}}}""", charge, free));
    }

    public static void Note(Player player, GemChange change)
    {
        player.store.ledger.Add(change);
        if (player.store.ledger.Count > KeptChanges) player.store.ledger.RemoveAt(0);
    }
}
