namespace Tarnel;

// Episodes that may be played only so often, and the plays that can be bought.
public sealed partial class QuestChapterPhase
{
    [Inject] private readonly UserQuestEpisodeTicketRepository _userQuestEpisodeTicketRepository = null!;

    private UserQuestEpisodeTicket? Ticket => _userQuestEpisodeTicketRepository.GetSync(Episode.MasterQuestEpisodeId);

    private (bool IsPlayable, string Message) CheckPlayable() =>
        Episode.ChapterCategory != QuestChapterCategory.Limited || Ticket is not { CanPlay: false } ticket
            ? (true, "")
            : (false, Text(ticket.PlayCountResetType == QuestEpisodePlayCountResetType.Weekly
                ? "Quest.PlayCountLimitReachedWeekly"
                : "Quest.PlayCountLimitReached"));

    private void SetPlayCount()
    {
        var entity = _questSelectionEntity;
        entity.playCount = [Ticket?.RemainingPlayCount ?? Episode.DefaultPlayCount, Episode.DefaultPlayCount];
        entity.isChargePlayCountButtonEnabled = Ticket is { CanCharge: true };
        foreach (var cell in entity.collection.cells ?? []) (cell.isPlayable, cell.requirements) = CheckPlayable();
    }

    private async Task ChargePlayCount(CancellationToken visit)
    {
        if (Ticket is not { CanCharge: true } ticket)
        {
            await TellAsync("General.Notice", Text("Quest.ChallengeCountAddLimit"), visit);
        }
        else if (PaymentFor(ticket) is not var (name, amount))
        {
            await TellAsync("Error.Error", Text("Quest.FailedAddChallengeCount"), visit);
        }
        else if (await Screen.AskAsync("General.Confirm", Text("Quest.AddChallengeCountConfirm", name, amount), visit))
        {
            await _questDomainService.EpisodeTicketCharge(ticket.MasterQuestEpisodeId).During(visit);
            SetPlayCount();
            View.UpdateLimitedEpisode();
        }
    }

    /// <summary>What the server will take: the episode's item, or gems for want of it.</summary>
    private (string Name, int Amount)? PaymentFor(UserQuestEpisodeTicket ticket)
    {
        var (item, gems) = (_itemRepository.GetSync(ticket.ChargePlayCountMasterItemId), _pointRepository.GetGemSync());
        if (item?.Quantity >= ticket.ChargePlayCountItemQuantity)
            return (item.Name, ticket.ChargePlayCountItemQuantity);
        return gems?.CurrentQuantity >= ticket.ChargePlayCountGemAmount
            ? (gems.Name, ticket.ChargePlayCountGemAmount)
            : null;
    }
}
