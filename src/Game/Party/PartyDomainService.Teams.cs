namespace Tarnel.Services;

// From the party that the player has chosen to the teams of a battle.
public sealed partial class PartyDomainService
{
    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly EventRepository _events = null!;
    [Inject] private readonly QuestFriendSupporterRepository _supporters = null!;

    /// <summary>Builds the teams of the kind that the selected episode is played with.</summary>
    public async Task SetQuestTeams()
    {
        var (episodeId, partyId) =
            (_userInfo.currentQuestInfo.SelectedMasterEpisodeId, _userInfo.currentPartyInfo.SortiePartyId);
        await _events.LoadAsync();
        await (_events.GetEventByQuestEpisodeId(episodeId) switch
        {
            { IsRanking: true, IsRankingHalfParty: true } => SetRankingHalfPartyTeams(episodeId, partyId),
            { IsRanking: true } => SetRankingFullPartyTeams(episodeId, partyId),
            _ => SetSingleTeams(partyId),
        });
    }

    public async Task SetSingleTeams(long partyId)
    {
        var party = await parties.Get((int)partyId);
        var isMainOnly = _userInfo.currentQuestInfo.selectedChapter?.PartyType == PartyConditionType.MainOnly;
        await SetTeams(party, partyId, slots => slots.Select((slot, i) =>
            new BattleTeamData(i + 1, slot.Main, isMainOnly ? new() : slot.Sub)));
    }

    public async Task SetRankingFullPartyTeams(long masterQuestEpisodeId, long partyId) => await SetTeams(
        await rankingParties.Get((masterQuestEpisodeId, (int)partyId)), partyId,
        slots => slots.Select((slot, i) => new BattleTeamData(i + 1, slot.Main, slot.Sub)));

    /// <summary>The three main members make one team.</summary>
    public async Task SetRankingHalfPartyTeams(long masterQuestEpisodeId, long partyId) => await SetTeams(
        await rankingParties.Get((masterQuestEpisodeId, (int)partyId)), partyId,
        slots => [new BattleTeamData(1, 1, slots[0].Main, slots[1].Main, slots[2].Main, isMulti: false)]);

    [Spare] public string[] GetCurrentTeamAssetPath() =>
    [
        .. _userInfo.currentPartyInfo.teams.SelectMany(team => team.ValidMembers)
            .SelectMany(member => new[] { member.Data.AssetPath, member.Data.CardPath }),
    ];

    private async Task SetTeams(
        ModelPartyBase? party, long partyId,
        Func<(BattleCharacterData Main, BattleCharacterData Sub)[], IEnumerable<BattleTeamData>> arrange)
    {
        var teams = _userInfo.currentPartyInfo.teams;
        teams.Clear();
        if (party is null) throw new InvalidOperationException($"Not Found [partyId] {partyId}");
        await Task.WhenAll(characters.LoadAsync(), memoryGems.LoadAsync());
        var (title, supporter) = (party.ModelTitleForEfficacy, await FindSupporter(partyId));
        teams.AddRange(arrange([.. party.PartySlots.Select((slot, i) => (
            i == ModelParty.SupporterSlot && supporter is not null
                ? Member(supporter.ModelCharacter, supporter.UserMemoryGems.FirstOrDefault(), title,
                    slot.MainCombatPower)
                : OwnMember(slot.MainCharacterId, title, slot.MainCombatPower),
            OwnMember(slot.SubCharacterId, title, slot.SubCombatPower)))]));
    }

    /// <summary>One who can't be found any more leaves the place to the player's own.</summary>
    private async Task<QuestFriendSupporter?> FindSupporter(long partyId)
    {
        var chosen = _userInfo.currentPartyInfo.questFriendSupporterInfo;
        if (!chosen.isSupportUserId || chosen.selectedIndex != partyId) return null;
        return await _supporters.ModelOf(chosen.questFriendSupporter!);
    }

    private BattleCharacterData OwnMember(string characterId, ModelTitle? title, int combatPower) =>
        characters.GetSync(characterId) is { } character
            ? Member(character, memoryGems.GetSync(character.MemoryGemId ?? ""), title, combatPower)
            : new();

    private static BattleCharacterData Member(
        ModelCharacter character, ModelMemoryGem? gem, ModelTitle? title, int combatPower) => new(
        character.MasterCharacterId, new OutGameParameters(character, gem, title, combatPower),
        weaponId: character.EquippedMasterWeaponId);
}
