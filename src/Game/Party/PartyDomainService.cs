namespace Tarnel.Services;

/// <summary>
/// Fetches and saves the player's parties. A save sends all of one kind, the edited one as a copy: the repositories
/// change only with the server's answer.
/// </summary>
public sealed partial class PartyDomainService(
    ServerRequest server, PartyRepository parties, MultiPartyRepository multiParties,
    RankingPartyRepository rankingParties, UserStatusRepository status, CharacterRepository characters,
    MemoryGemRepository memoryGems, MemoryGemDomainService memoryGemService)
{
    /// <summary>What the screen that was left last still saves.</summary>
    public Task PartingSave { get; private set; } = Task.CompletedTask;

    public async Task RequestPartyGetsAsync()
    {
        await Task.WhenAny(PartingSave);
        var response = await server.PostAsync(new Request.Party.Gets());
        await parties.UpdateDataAsync(response.parties);
    }

    public async Task RequestMultiPartyGetsAsync()
    {
        await Task.WhenAny(PartingSave);
        var request = new Request.Party.Multi.Gets();
        var response = await server.PostAsync(request);
        await multiParties.UpdateDataAsync(response.multiParties);
    }

    public async Task RequestRankingPartyGetsAsync(long questEpisodeId)
    {
        await Task.WhenAny(PartingSave);
        var request = new Request.Party.Ranking.Gets { masterQuestEpisodeId = questEpisodeId };
        var response = await server.PostAsync(request);
        await rankingParties.UpdateDataAsync(response.rankingParties);
    }

    /// <param name="partyId">The party that is the player's choice from then on.</param>
    public async Task RequestPartySetsAsync(int partyId, IEnumerable<Struct.Party> records)
    {
        var request = new Request.Party.Sets { partyId = partyId, parties = [.. records] };
        var response = await server.PostAsync(request);
        await status.UpdateDataAsync(response.updatedUserStatus);
        await parties.UpdateDataAsync(response.updatedParties);
    }

    /// <summary>Sends the co-op parties as they stand.</summary>
    public async Task RequestMultiPartySetsAsync()
    {
        var records = (await multiParties.Gets() ?? []).Select(party => party.UserData);
        await RequestMultiPartySetsAsync(multiParties.CurrentPartyId, [.. records]);
    }

    /// <param name="partyId">The party that is the player's choice from then on.</param>
    public async Task RequestMultiPartySetsAsync(int partyId, Struct.MultiParty[] records)
    {
        var request = new Request.Party.Multi.Sets { partyId = partyId, multiParties = records };
        var response = await server.PostAsync(request);
        await status.UpdateDataAsync(status.GetUserStatus().userStatus with { multiPartyId = partyId });
        await multiParties.UpdateDataAsync(response.multiParties);
    }

    /// <param name="records">Without them, the ranking parties as they stand.</param>
    public async Task RequestRankingPartySetsAsync(IEnumerable<Struct.RankingParty>? records = null)
    {
        var request = new Request.Party.Ranking.Sets
        {
            rankingParties = [.. records ?? rankingParties.GetRankingPartyDataList()],
        };
        var response = await server.PostAsync(request);
        await rankingParties.UpdateDataAsync(response.rankingParties);
    }

    /// <summary>Sends the single-play parties as they stand, after any gem that doesn't know who carries it.</summary>
    public async Task SavePartiesAsync(int partyId)
    {
        var strays = new Dictionary<string, ModelMemoryGem?>();
        foreach (var id in parties.GetPartyCharacterIds())
        {
            var gem = memoryGems.GetSync(characters.GetSync(id)?.MemoryGemId ?? "");
            if (gem is not null && gem.EquippingCharacterId != id) strays[id] = gem;
        }
        await memoryGemService.RequestMemoryGemEquipAsync(strays);
        await RequestPartySetsAsync(partyId, await parties.GetPartyDataList());
    }

    /// <summary>Takes what is sold or used up out of the parties of every kind.</summary>
    public async Task RemoveBattleItemsAsync(params long[] gone)
    {
        if (await parties.LoadAsync() && parties.RemoveBattleItems(gone))
            await SavePartiesAsync(status.GetUserStatus().PartyId);
        if (await multiParties.LoadAsync() && multiParties.RemoveBattleItems(gone)) await RequestMultiPartySetsAsync();
        if (await rankingParties.LoadAsync() && rankingParties.RemoveBattleItems(gone))
            await RequestRankingPartySetsAsync();
    }

    /// <summary>Sends the gems that have changed hands, then the party.</summary>
    public async Task SaveAsync(PartyDraft draft)
    {
        await memoryGemService.RequestMemoryGemEquipAsync(draft.Gems);
        var (id, teams) = (draft.Party.PartyId, draft.Teams());
        await (draft.Party switch
        {
            ModelMultiParty => RequestMultiPartySetsAsync(id, multiParties.CreateMultiPartyDataList(id, teams[0])),
            ModelRankingParty ranking => RequestRankingPartySetsAsync(
                rankingParties.CreateRankingPartyDataList(ranking.MasterQuestEpisodeId, id, teams)),
            _ => RequestPartySetsAsync(id, parties.CreatePartyDataList(id, teams)),
        });
    }

    /// <summary>For the save of a screen that a jump takes away: the next one fetches its parties after it.</summary>
    public void LetFinish(Task save) => (PartingSave = save).Forget("Saving what was left");

    public Task SetPartyTitleId(IParty party, long titleId, long efficacyTitleId) =>
        SaveKitAsync(party, ((ModelPartyBase)party).MasterItemIds, titleId, efficacyTitleId);

    public Task SetBattleItemsAsync(IParty party, long[] masterItemIds) =>
        SaveKitAsync(party, masterItemIds, party.MasterTitleId, party.MasterTitleIdForEfficacy);

    /// <summary>Has the server suggest members and saves them. False where it knows nobody.</summary>
    public async Task<bool> RecommendAsync(IParty party, int attributeType)
    {
        var save = party switch
        {
            ModelMultiParty => await RequestMultiPartyRecommendAsync(party.PartyId, attributeType)
                is { slots: [{ characterId.Length: > 0 }, ..] } row ? SaveAsync(row) : null,
            ModelRankingParty { MasterQuestEpisodeId: var episode } =>
                await RequestRankingPartyRecommendAsync(episode, party.PartyId, attributeType)
                    is { slots: [{ mainCharacterId.Length: > 0 }, ..] } row ? SaveAsync(row) : null,
            _ => await RequestSinglePartyRecommendAsync(party.PartyId, attributeType)
                is { slots: [{ mainCharacterId.Length: > 0 }, ..] } row ? SaveAsync(row) : null,
        };
        if (save is not null) await save;
        return save is not null;
    }

    private async Task<Struct.Party?> RequestSinglePartyRecommendAsync(int partyId, int attributeType)
    {
        var request = new Request.Party.Recommend { partyId = partyId, attributeType = attributeType };
        var response = await server.PostAsync(request);
        await characters.RefreshDataAsync(response.characters);
        return response.party;
    }

    private async Task<Struct.MultiParty?> RequestMultiPartyRecommendAsync(int partyId, int attributeType)
    {
        var request = new Request.Party.Multi.Recommend { partyId = partyId, attributeType = attributeType };
        var response = await server.PostAsync(request);
        return response.multiParty;
    }

    private async Task<Struct.RankingParty?> RequestRankingPartyRecommendAsync(
        long episodeId, int partyId, int attributeType)
    {
        var request = new Request.Party.Ranking.Recommend
        {
            masterQuestEpisodeId = episodeId, partyId = partyId, attributeType = attributeType,
        };
        var response = await server.PostAsync(request);
        return response.rankingParty;
    }

    private Task SaveKitAsync(IParty party, long[] items, long title, long efficacy)
    {
        var row = ((ModelPartyBase)party).Row with
        {
            masterItemIds = items, masterUserTitleId = title, masterUserTitleIdForEfficacy = efficacy,
        };
        return row switch
        {
            Struct.MultiParty multi => SaveAsync(multi),
            Struct.RankingParty ranking => SaveAsync(ranking),
            _ => SaveAsync((Struct.Party)row),
        };
    }

    private Task SaveAsync(Struct.Party row) => RequestPartySetsAsync(
        row.partyId, parties.GetsSync().Select(party => party.PartyId == row.partyId ? row : party.UserData));

    private Task SaveAsync(Struct.MultiParty row) => RequestMultiPartySetsAsync(
        row.partyId, [.. multiParties.GetsSync().Select(party => party.PartyId == row.partyId ? row : party.UserData)]);

    private Task SaveAsync(Struct.RankingParty row) => RequestRankingPartySetsAsync(
        rankingParties.GetRankingPartyDataList().Select(other =>
            (other.masterQuestEpisodeId, other.partyId) == (row.masterQuestEpisodeId, row.partyId)
                // A suggestion doesn't know which party the player has turned to since the last save.
                ? row with { isSelected = other.isSelected }
                : other));
}
