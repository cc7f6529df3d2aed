namespace Tarnel.Server.Routes;

/// <summary>Begins the next section. Only a new challenge uses a play.</summary>
sealed class AbyssStart : Route<Request.Abyss.Start, Response.Abyss.Start>
{
    protected override Response.Abyss.Start Answer(Request.Abyss.Start request, Call call)
    {
        var descent = Descent.Open(call, request.masterAbyssId);
        var (progress, ticket) = (descent.Progress, descent.Ticket);
        if (descent.NextFloor is not { } floor) throw new Refused(ErrorCode.Abyss, "There is no further section");
        new Quest(call, floor.MasterQuestChapterId).RequireOpen();
        if (!progress.isChallenging)
        {
            if (descent.PlaysLeft < 1) throw new Refused(ErrorCode.Abyss, "No plays are left");
            (ticket.challengeCount, ticket.lastChallengedAt) = (ticket.challengeCount + 1, call.Now);
            progress.abyssStartedAt = (int)Math.Min(call.Now, int.MaxValue);
        }
        progress.isChallenging = progress.isSectionStarted = true;
        return new() { abyss = progress, abyssTicket = ticket };
    }
}

sealed class AbyssGiveUp : Route<Request.Abyss.Giveup, Response.Abyss.Giveup>
{
    protected override Response.Abyss.Giveup Answer(Request.Abyss.Giveup request, Call call)
    {
        var descent = Descent.Open(call, request.masterAbyssId);
        if (!descent.Progress.isChallenging) throw new Refused(ErrorCode.Abyss, "No challenge is running");
        descent.GiveUp();
        return new() { abyss = descent.Progress, abyssCharacters = descent.Uses };
    }
}

/// <summary>Buys plays back, each for the day's next price.</summary>
sealed class AbyssRecovery : Route<Request.Abyss.Recovery, Response.Abyss.Recovery>
{
    protected override Response.Abyss.Recovery Answer(Request.Abyss.Recovery request, Call call)
    {
        var descent = Descent.Open(call, request.masterAbyssId);
        var (ticket, rules) = (descent.Ticket, descent.Rules);
        if (request.quantity < 0) throw new Refused(ErrorCode.InvalidInputData, "Plays can't be sold");
        for (var i = 0; i < Math.Max(1, request.quantity); i++)
        {
            var step = ticket.dailyRecoveryChallengeCount + 1;
            if (step > rules.MaxRecoveryChallengeCount || descent.PlaysLeft >= rules.MaxChallengeCount
                || call.Master.AbyssProduct.DataList.FirstOrDefault(row => row.SortOrder == step) is not { } product)
                throw new Refused(ErrorCode.Abyss, "No play can be bought now");
            call.Pay(Cost.Gems(product.Price));
            (ticket.dailyRecoveryChallengeCount, ticket.lastRecoveredAt) = (step, call.Now);
            ticket.recoveryChallengeCount++;
        }
        return new() { updatedAbyssTicket = ticket, updatedGem = call.Player.gem };
    }
}
