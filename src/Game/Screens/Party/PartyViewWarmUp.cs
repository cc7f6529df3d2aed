namespace Tarnel;

/// <summary>
/// Makes the carousel's pages and the build screen ahead, so that the first visit is as quick as later ones.
/// </summary>
public sealed class PartyViewWarmUp(PartyRepository parties, PartyFormationEntityFactory factory) : IViewWarmUp
{
    public bool IsForQuests => false;

    public IEnumerable<Task> Create()
    {
        yield return UIViewPool.CreateCache<UIPartyFormationView>();
        yield return UIViewPool.CreateCache<UIPartyBuildView>();
    }

    public async Task FillAsync()
    {
        await factory.Initialize();
        if (UIViewPool.GetCache<UIPartyFormationView>() is not { HasView: true } kept) return;
        var pages = parties.GetsSync().Select(party => factory.CreatePartyEntity(party, new(PartyType.Single)));
        kept.view.Set(new() { partySelection = { partyList = [.. pages] } });
    }
}
