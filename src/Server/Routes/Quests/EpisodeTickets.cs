/*
 * Counts the plays of limited episodes and sells further ones. A DefaultPlayCount of 0 marks an
 * episode without a limit, which needs no ticket. Both the purchase and Consume get their ticket
 * from Of, which renews the player's tickets first, so that no count of an earlier period is
 * judged. Whoever reads a ticket by another way must call Renew himself.
 */
namespace Tarnel.Server.Routes;

/// <summary>Buys a full set of plays, for the episode's item or, for want of it, gems.</summary>
sealed class EpisodeTicketCharge : Route<Request.Quest.EpisodeTicket.Charge, Response.Quest.EpisodeTicket.Charge>
{
    protected override Response.Quest.EpisodeTicket.Charge Answer(Request.Quest.EpisodeTicket.Charge request, Call call)
    {
        if (call.Master.QuestEpisode.Find(request.masterQuestEpisodeId) is not { DefaultPlayCount: > 0 } episode)
            throw new Refused(ErrorCode.InvalidInputData, "This episode isn't limited");
        var ticket = EpisodeTickets.Of(call, episode);
        // Plays are sold only when none are left, and the maximum is for purchases in a period,
        // not for the plays that they bring.
        if (EpisodeTickets.PlaysLeft(ticket, episode) > 0 || ticket.chargedCount >= episode.MaxChargePlayCount)
            throw new Refused(ErrorCode.InvalidInputData, "No plays can be bought now");

        var (itemId, quantity) = (episode.ChargePlayCountMasterItemId, episode.ChargePlayCountItemQuantity);
        // One row must hold the whole quantity; otherwise the full price is asked in gems, never a
        // mix of both.
        var hasItem = call.Player.items.Exists(item => item.masterItemId == itemId && item.quantity >= quantity);
        var paid = call.Pay(hasItem ? Cost.Item(itemId, quantity) : Cost.Gems(episode.ChargePlayCountGemAmount));
        ticket.chargedTicketCount += episode.DefaultPlayCount;
        (ticket.chargedCount, ticket.lastChargedAt) = (ticket.chargedCount + 1, call.Now);
        return new() { ticket = ticket, item = paid.Items.FirstOrDefault(), gem = paid.Gem };
    }
}

/// <summary>The plays of limited episodes.</summary>
static class EpisodeTickets
{
    /// <summary>
    /// With 3 plays by default, 3 bought and 4 used, 3 + 3 - 4 = 2 are left.
    /// </summary>
    public static int PlaysLeft(QuestEpisodeTicket ticket, MasterQuestEpisode episode) =>
        episode.DefaultPlayCount + ticket.chargedTicketCount - ticket.consumedTicketCount;

    public static QuestEpisodeTicket Of(Call call, MasterQuestEpisode episode)
    {
        Renew(call);
        var tickets = call.Player.questEpisodeTickets;
        var ticket = tickets.Find(held => held.masterQuestEpisodeId == episode.MasterQuestEpisodeId);
        if (ticket is null) tickets.Add(ticket = new() { masterQuestEpisodeId = episode.MasterQuestEpisodeId });
        return ticket;
    }

    public static void Consume(Call call, MasterQuestEpisode episode)
    {
        // Leaves before Of, so that an unlimited episode gets no ticket.
        if (episode.DefaultPlayCount == 0) return;
        var ticket = Of(call, episode);
        if (PlaysLeft(ticket, episode) < 1) throw new Refused(ErrorCode.InvalidInputData, "No plays are left");
        (ticket.consumedTicketCount, ticket.lastConsumedAt) = (ticket.consumedTicketCount + 1, call.Now);
    }

    /// <summary>
    /// In a new period the counts begin again. Of the bought plays, only those that weren't used stay.
    /// </summary>
    public static void Renew(Call call)
    {
        var now = GameDay.In(call.Now, call.Player.region);
        foreach (var ticket in call.Player.questEpisodeTickets)
        {
            if (call.Master.QuestEpisode.Find(ticket.masterQuestEpisodeId) is not { } episode) continue;
            // Other reset types begin at the earliest time there is, so no use falls before their
            // period.
            var start = episode.PlayCountResetType switch
            {
                QuestEpisodePlayCountResetType.Daily => GameDay.Start(now),
                QuestEpisodePlayCountResetType.Weekly => GameDay.StartOfWeek(now, DayOfWeek.Monday),
                _ => DateTimeOffset.MinValue,
            };
            var consumed = PeriodCount.Since(start, ticket.consumedTicketCount, ticket.lastConsumedAt);
            // Must come before the used count is overwritten, as PlaysLeft reads the old one. With
            // 3 by default, 3 bought and 4 used, 2 bought plays stay; with only 1 used, 5 are left
            // and the clamp keeps the 3 bought. Where nothing was used, the bought count comes out
            // unchanged.
            if (consumed == 0)
                ticket.chargedTicketCount = Math.Clamp(PlaysLeft(ticket, episode), 0, ticket.chargedTicketCount);
            ticket.consumedTicketCount = consumed;
            ticket.chargedCount = PeriodCount.Since(start, ticket.chargedCount, ticket.lastChargedAt);
        }
    }
}
