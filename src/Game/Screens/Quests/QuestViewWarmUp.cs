namespace Tarnel;

/// <summary>Makes the views of the quest screen, and the pages of its carousel, ahead of their use.</summary>
public sealed class QuestViewWarmUp(PartyRepository parties, PartyFormationEntityFactory factory) : IViewWarmUp
{
    public bool IsForQuests => true;

    public IEnumerable<Task> Create()
    {
        yield return UIViewPool.CreateCache<UIQuestEpisodeView>();
        yield return UIViewPool.CreateCache<UIQuestSelectionView>();
        yield return UIViewPool.CreateCache<UIQuestSortiePrepView>();
        yield return UIViewPool.CreateCache<UIQuestTransitionView>();
    }

    public async Task FillAsync()
    {
        await factory.Initialize();
        if (UIViewPool.GetCache<UIQuestSortiePrepView>() is not { HasView: true, view: var sortie }) return;
        sortie.partySelection.SetFormationLayout(UIConstant.PartyFormationType.SEXTET);
        sortie.partySelection.Set(new XIUIPartySelection.Entity
        {
            partyList =
                [.. parties.GetsSync().Select(party => factory.CreatePartyEntity(party, new(PartyType.Single)))],
        });
    }
}
