namespace Tarnel;

/// <summary>Episodes that may be played only so often, and the plays that can be bought.</summary>
public sealed class LimitedPlays(QuestChapterPhase phase)
{
    [Inject] private readonly UserQuestEpisodeTicketRepository _userQuestEpisodeTicketRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;

    private UserQuestEpisodeTicket? Ticket =>
        _userQuestEpisodeTicketRepository.GetSync(phase.Episode.MasterQuestEpisodeId);

    public (bool IsPlayable, string Message) CheckPlayable() =>
        phase.Episode.ChapterCategory != QuestChapterCategory.Limited || Ticket is not { CanPlay: false } ticket
            ? (true, "")
            : (false, phase.Text(ticket.UsedUpLabel));

    public void SetPlayCount(UIQuestSelectionView.Entity entity)
    {
        entity.playCount = [Ticket?.RemainingPlayCount ?? phase.Episode.DefaultPlayCount, phase.Episode.DefaultPlayCount];
        entity.isChargePlayCountButtonEnabled = Ticket is { CanCharge: true };
        foreach (var cell in entity.collection.cells ?? []) (cell.isPlayable, cell.requirements) = CheckPlayable();
    }

    public async Task ChargePlayCount(UIQuestSelectionView.Entity entity, CancellationToken visit)
    {
        if (Ticket is not { CanCharge: true } ticket)
        {
            await phase.TellAsync("General.Notice", phase.Text("Quest.ChallengeCountAddLimit"), visit);
        }
        else if (PaymentFor(ticket) is not var (name, amount))
        {
            await phase.TellAsync("Error.Error", phase.Text("Quest.FailedAddChallengeCount"), visit);
        }
        else if (await phase.Screen.AskAsync(
            "General.Confirm", phase.Text("Quest.AddChallengeCountConfirm", name, amount), visit))
        {
            await _questDomainService.EpisodeTicketCharge(ticket.MasterQuestEpisodeId).During(visit);
            SetPlayCount(entity);
            phase.View.UpdateLimitedEpisode();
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
