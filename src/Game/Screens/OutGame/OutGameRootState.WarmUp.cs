namespace Tarnel;

// The large views of quests and parties are made ahead, while the player reads a tip.
public sealed partial class OutGameRootState
{
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private bool IsQuestSelect =>
        _userInfo.currentUIInfo.OutGameTransitionIndex is UIIndex.QuestEpisodeSelect or UIIndex.QuestChapterSelect;

    private IViewWarmUp[] DueViews =>
    [
        .. container.ResolveAll<IViewWarmUp>().Where(views => UIViewPool.EnableUIViewPoolCache
            && (UIViewPool.NeedCreateFullCache || (IsQuestSelect && views.IsForQuests))),
    ];

    /// <summary>Gives the reload of the parties, which runs on beside the rest of the way in.</summary>
    private async Task<Task> BeginWarmUpAsync(CancellationToken visit)
    {
        if (!Root.IsShowingLoading()) await VisitWaits.Until(Root.ShowLoadingRandomTips, visit);
        // The choice of the hero may change the parties.
        await SettleGenderAsync(visit);
        return _partyDomainService.RequestPartyGetsAsync();
    }

    private static async Task CreateUIViewPoolCache(IViewWarmUp[] due, CancellationToken visit)
    {
        if (due is []) return;
        UIViewPool.ResetNeedCreateFullCache();
        await Task.WhenAll(due.Select(views => views.FillAsync())).During(visit);
    }
}
