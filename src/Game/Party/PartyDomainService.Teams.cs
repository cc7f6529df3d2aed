namespace Tarnel.Services;

// From the party that the player has chosen to the teams of a battle.
public sealed partial class PartyDomainService
{
    /// <summary>Another player's character takes the main place of this slot.</summary>
    private const int SupporterSlot = 2;

    [Inject] private readonly TeamSources _sources = null!;

    /// <summary>Builds the teams of the kind that the selected episode is played with.</summary>
    public async Task SetQuestTeams()
    {
        var (episodeId, partyId) =
            (_sources.UserInfo.currentQuestInfo.SelectedMasterEpisodeId, _sources.UserInfo.currentPartyInfo.selectedIndex);
        await _sources.Events.LoadAsync();
        await (_sources.Events.GetEventByQuestEpisodeId(episodeId) switch
        {
            { IsRanking: true, IsRankingHalfParty: true } => SetRankingHalfPartyTeams(episodeId, partyId),
            { IsRanking: true } => SetRankingFullPartyTeams(episodeId, partyId),
            _ => SetSingleTeams(partyId),
        });
    }

    public async Task SetSingleTeams(long partyId)
    {
        var party = await _sources.Parties.Get((int)partyId);
        var isMainOnly = _sources.UserInfo.currentQuestInfo.selectedChapter?.PartyType == PartyConditionType.MainOnly;
        await SetTeams(party, partyId, slots => slots.Select((slot, i) =>
            new BattleTeamData(i + 1, slot.Main, isMainOnly ? new() : slot.Sub)));
    }

    public async Task SetRankingFullPartyTeams(long masterQuestEpisodeId, long partyId) => await SetTeams(
        await _sources.RankingParties.Get((masterQuestEpisodeId, (int)partyId)), partyId,
        slots => slots.Select((slot, i) => new BattleTeamData(i + 1, slot.Main, slot.Sub)));

    /// <summary>The three main members make one team.</summary>
    public async Task SetRankingHalfPartyTeams(long masterQuestEpisodeId, long partyId) => await SetTeams(
        await _sources.RankingParties.Get((masterQuestEpisodeId, (int)partyId)), partyId,
        slots => [new BattleTeamData(1, 1, slots[0].Main, slots[1].Main, slots[2].Main, isMulti: false)]);

    public string[] GetCurrentTeamAssetPath() =>
    [
        .. _sources.UserInfo.currentPartyInfo.teams.SelectMany(team => team.ValidMembers)
            .SelectMany(member => new[] { member.Data.AssetPath, member.Data.CardPath }),
    ];

    private async Task SetTeams(
        ModelPartyBase? party, long partyId,
        Func<(BattleCharacterData Main, BattleCharacterData Sub)[], IEnumerable<BattleTeamData>> arrange)
    {
        var teams = _sources.UserInfo.currentPartyInfo.teams;
        teams.Clear();
        if (party is null) throw new InvalidOperationException($"Not Found [partyId] {partyId}");
        await Task.WhenAll(_sources.Characters.LoadAsync(), _sources.Gems.LoadAsync());
        var (title, supporter) = (party.ModelTitleForEfficacy, await FindSupporter(partyId));
        teams.AddRange(arrange([.. party.PartySlots.Select((slot, i) => (
            i == SupporterSlot && supporter is not null
                ? Member(supporter.ModelCharacter, supporter.UserMemoryGems.FirstOrDefault(), title, slot.MainCombatPower)
                : OwnMember(slot.MainCharacterId, title, slot.MainCombatPower),
            OwnMember(slot.SubCharacterId, title, slot.SubCombatPower)))]));
    }

    /// <summary>One who can't be found any more leaves the place to the player's own.</summary>
    private async Task<QuestFriendSupporter?> FindSupporter(long partyId)
    {
        var chosen = _sources.UserInfo.currentPartyInfo.questFriendSupporterInfo;
        if (!chosen.isSupportUserId || chosen.selectedIndex != partyId) return null;
        return await _sources.Supporters.ModelOf(chosen.questFriendSupporter!);
    }

    private BattleCharacterData OwnMember(string characterId, ModelTitle? title, int combatPower) =>
        _sources.Characters.GetSync(characterId) is { } character
            ? Member(character, _sources.Gems.GetSync(character.MemoryGemId ?? ""), title, combatPower)
            : new();

    private static BattleCharacterData Member(
        ModelCharacter character, ModelMemoryGem? gem, ModelTitle? title, int combatPower) => new(
        character.MasterCharacterId, new OutGameParameters(character, gem, title, combatPower),
        weaponId: character.EquippedMasterWeaponId);

    public sealed record TeamSources(
        UserInfo UserInfo, PartyRepository Parties, RankingPartyRepository RankingParties, EventRepository Events,
        CharacterRepository Characters, MemoryGemRepository Gems, QuestFriendSupporterRepository Supporters);
}
