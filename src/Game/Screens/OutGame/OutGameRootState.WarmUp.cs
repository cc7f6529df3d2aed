namespace Tarnel;

// On the way back from a battle the large views of quests are made ahead, while the player reads a tip.
public sealed partial class OutGameRootState
{
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private bool IsQuestSelect =>
        _userInfo.currentUIInfo.OutGameTransitionIndex is UIIndex.QuestEpisodeSelect or UIIndex.QuestChapterSelect;

    /// <summary>All others are left to home, which makes them when the player sees it.</summary>
    private IViewWarmUp[] DueViews => UIViewPool.EnableUIViewPoolCache && IsQuestSelect
        ? [.. container.ResolveAll<IViewWarmUp>().Where(views => views.IsForQuests)]
        : [];

    /// <summary>Gives the reload of the parties, which runs on beside the rest of the way in.</summary>
    private async Task<Task> BeginPartyReloadAsync(CancellationToken visit)
    {
        // The choice of the hero may change the parties.
        await SettleGenderAsync(visit);
        return _partyDomainService.RequestPartyGetsAsync();
    }
}
