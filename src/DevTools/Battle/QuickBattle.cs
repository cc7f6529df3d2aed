namespace Tarnel;

/// <summary>Starts a quest from any screen of the village, as its sortie would.</summary>
public sealed class QuickBattle(
    UserInfo userInfo, QuestDomainService quests, UserStatusRepository status, PartyRepository parties,
    CharacterRepository characters, RankingPartyRepository rankingParties, PartyDomainService partyService,
    EventRepository events, Masters masters, UIFade fade)
{
    private const int Teams = 3;

    private int PartyId => status.GetUserStatus().userStatus.partyId;

    /// <summary>What those who are lent have been told.</summary>
    public long[] StrategyIds { get; set; } = [];

    /// <summary>All who fight, one of each person.</summary>
    public IEnumerable<long> Fighters => masters.Character.DataList
        .Where(row => row.CharacterType == CharacterType.Playable).DistinctBy(row => row.MasterIdentityId)
        .Select(row => row.MasterCharacterId);

    /// <summary>
    /// Lends the player a party, of which the server knows nothing: the three mains first, then subs.
    /// </summary>
    public async Task LendPartyAsync(IEnumerable<long> characterIds, int level, params long[] itemIds)
    {
        Struct.Character[] lent =
        [
            .. characterIds.Select(masters.Character.Require).Select((row, i) => new Struct.Character
            {
                // A character that is held already stays who it is, so each person has an id of its own.
                characterId = $"lent{i}-{row.MasterCharacterId}", masterCharacterId = row.MasterCharacterId,
                level = level, rarity = (int)row.Rarity, masterWeaponId = row.MasterWeaponId,
                masterCharacterStrategyIds = StrategyIds,
            }),
        ];
        await characters.UpdateDataAsync(lent);
        var slots = Enumerable.Range(0, Teams).Select(i => new Struct.PartySlot
        {
            mainCharacterId = lent.ElementAtOrDefault(i)?.characterId,
            subCharacterId = lent.ElementAtOrDefault(i + Teams)?.characterId,
        });
        await parties.UpdateDataAsync(
            new Struct.Party { partyId = PartyId, slots = [.. slots], masterItemIds = itemIds });
    }

    public async Task ChooseAsync(long chapterId, bool asksServer = true)
    {
        await quests.SetupQuestInfo(chapterId);
        await userInfo.currentQuestInfo.LoadQuestEnemiesAsync();
        userInfo.ChangeQuestMode(VkoUI.UIBattleConstant.GameMode.SINGLE);
        userInfo.currentPartyInfo.selectedIndex = PartyId;
        await events.LoadAsync();
        if (events.GetEventByQuestEpisodeId(userInfo.currentQuestInfo.SelectedMasterEpisodeId) is { IsRanking: true })
            userInfo.currentPartyInfo.SortiePartyId =
                await ChooseRankingPartyAsync(userInfo.currentQuestInfo.SelectedMasterEpisodeId, asksServer);
    }

    /// <summary>Pays for a run and reports it won, without a battle or a story.</summary>
    public async Task ClearAsync(long chapterId)
    {
        var quest = userInfo.currentQuestInfo;
        await ChooseAsync(chapterId);
        if (quest.stages is not [])
            await quests.RequestQuestStartAsync(chapterId, quest.GetQuestAllEnemies(), null, null, false);
        quest.Finish(await quests.RequestQuestFinishAsync(chapterId, new() { IsCleared = true, ClearTime = 30 }));
    }

    /// <summary>Ends when the village is being left.</summary>
    /// <param name="asksServer">Without the server it costs nothing, drops nothing and has no result.</param>
    public async Task StartAsync(long chapterId, bool asksServer = true, bool withScenes = false)
    {
        var (quest, village) = (userInfo.currentQuestInfo, World.Current.Scenes.All<OutGameState>().Single());
        await ChooseAsync(chapterId, asksServer);
        if (asksServer) await quests.RequestQuestStartAsync(chapterId, quest.GetQuestAllEnemies(), null, null, false);
        quest.SkipScenes(!withScenes);
        await LeaveVillageAsync(village);
    }

    /// <summary>Begins with the players of the room that this game is in, who all do the same.</summary>
    public async Task StartTogetherAsync(
        long chapterId, Func<RoomPlayer, MultiPartyInfo> partyOf, bool asksServer = true)
    {
        var (quest, village) = (userInfo.currentQuestInfo, World.Current.Scenes.All<OutGameState>().Single());
        await ChooseAsync(chapterId, asksServer);
        if (asksServer) await quests.RequestQuestStartAsync(chapterId, quest.GetQuestAllEnemies(), null, null, false);
        await Battle.BattleMaster.Instance.Load();
        userInfo.ChangeQuestMode(VkoUI.UIBattleConstant.GameMode.MULTI);
        quest.SkipScenes(true);
        userInfo.currentMultiInfo.canAutoPlay = true;
        userInfo.currentPartyInfo.teams.Clear();
        userInfo.currentPartyInfo.teams.AddRange(
            Battle.MultiBattleTeams.Create(Roomnet.Players, Roomnet.ActorNumber, partyOf));
        await LeaveVillageAsync(village);
    }

    /// <summary>A ranking has parties of its own: the first that somebody leads, or else one that is suggested.</summary>
    private async Task<int> ChooseRankingPartyAsync(long episodeId, bool asksServer)
    {
        // The server knows nobody who is only lent.
        if (!asksServer && FindLed() is { } lent) return lent.PartyId;
        await partyService.RequestRankingPartyGetsAsync(episodeId);
        if (FindLed() is null) await partyService.RecommendAsync(Parties()[0], attributeType: 0);
        var chosen = FindLed()?.PartyId ?? 1;
        foreach (var party in Parties()) party.IsSelected = party.PartyId == chosen;
        await partyService.RequestRankingPartySetsAsync();
        return chosen;

        ModelRankingParty[] Parties() => rankingParties.FindByMasterQuestEpisodeId(episodeId);
        ModelRankingParty? FindLed() => Array.Find(Parties(), party => party.PartySlots[0].MainCharacterId != "");
    }

    private async Task LeaveVillageAsync(OutGameState village)
    {
        await fade.CoverAsync(village.Object.Lifetime);
        village.GoToBattle();
    }
}
