namespace Tarnel.Services;

/// <summary>
/// Turns parties into the records of their views. A command is handed down and narrowed on the way, so that each button
/// publishes one that says exactly what it is about.
/// </summary>
public sealed partial class PartyFormationEntityFactory(
    UserInfo userInfo, AbyssRepository abysses, AbyssCharacterRepository abyssCharacters,
    CharacterRepository characters, MemoryGemRepository memoryGems, MultiPartyRepository multiParties,
    PartyRepository parties, QuestBonusRepository questBonuses, QuestFriendSupporterRepository supporters,
    RankingPartyRepository rankingParties, TitleRepository titles, FeatureLockService locks,
    UserStatusRepository status, CharacterStatusUtility statusUtility)
{
    private const int ItemPlaces = 3;

    public async Task Initialize()
    {
        IRepository[] needed =
        [
            abysses, abyssCharacters, characters, memoryGems, multiParties, parties, questBonuses, rankingParties,
            titles, status,
        ];
        foreach (var repository in needed) await repository.LoadAsync();
        await locks.Prepare();
    }

    public XIUIParty.Entity CreatePartyEntity(ModelParty party, PartyFormationCommand command) => OrEmpty(() =>
    {
        var entity = CreateFullParty(party, command);
        // Neither a borrowed hero nor the one whom he replaces earns a bonus.
        var own = CharactersOf(party, command).Select(member => characters.GetSync(member.CharacterId));
        entity.partyEpTotalPercentage =
            questBonuses.GetCharacterTotalBonusPercentage(command.MasterQuestEpisodeId, [.. own]);
        return entity;
    });

    public XIUIParty.Entity CreateRankingFullPartyEntity(ModelRankingParty party, PartyFormationCommand command) =>
        OrEmpty(() => CreateFullParty(party, command));

    public XIUIPartyTeam.Entity CreateTeam(IPartySlot[] slots, int teamId, PartyFormationCommand command)
    {
        var slot = slots[teamId];
        command = command with { TeamId = teamId, IsSupportMember = false };
        var isSupporter = IsLent(teamId);
        var team = new XIUIPartyTeam.Entity
        {
            isSupporter = isSupporter,
            main = isSupporter
                ? CreateSupporter(command)
                : CreateOwnMember(slot.MainCharacterId, slot.MainCombatPower, PartyMemberType.Main, command),
            sub = CreateOwnMember(slot.SubCharacterId, slot.SubCombatPower, PartyMemberType.Sub, command),
        };
        (team.attributeMatchBonus, team.attributeMatch) =
            CreateAttributeMatch(team.main.character, team.sub.character, null);
        return team;
    }

    public XIUIPartyItem.Entity CreatePartyItemEntity(MasterBattleItem[] items, PartyFormationCommand command)
    {
        var icons =
            Enumerable.Range(0, ItemPlaces).Select(place => items.ElementAtOrDefault(place)?.Icon ?? "").ToArray();
        return new()
        {
            item1 = icons[0], item2 = icons[1], item3 = icons[2],
            detailsButton = { onClick = Raise(command, CommandType.ItemDetail) },
            editButton = { onClick = Raise(command, CommandType.ItemEdit) },
            isLock = locks.IsItemEditLocked(),
        };
    }

    public static XIUIPartyTitle.Entity CreateTitle(IParty party, PartyFormationCommand command) => new()
    {
        titleName = party.TitleName,
        titleEfficacy = party.TitleEfficacyDescription,
        titleTrophyType = party.IsValidModelTitle()
            ? UIConstantConverter.ConvertToTitleTrophyType(party.TitleTrophyType)
            : UIConstant.TitleTrophyType.NONE,
        titleChangeButton = { onClick = Raise(command, CommandType.TitleEdit) },
    };

    /// <summary>
    /// Who shares an element with another of the team, and what those add who aren't its main member.
    /// </summary>
    public static (int[] Bonuses, int[] Indices) CreateAttributeMatch(
        XIUIPartyCharacter.Entity? main, XIUIPartyCharacter.Entity? sub1, XIUIPartyCharacter.Entity? sub2)
    {
        XIUIPartyCharacter.Entity?[] members = [main, sub1, sub2];
        int[] indices = [.. Enumerable.Range(0, members.Length).Where(index => IsMatched(members[index]))];
        return ([.. indices.Where(index => index > 0).Select(index => members[index]!.attributeMatchBonus)], indices);

        bool IsMatched(XIUIPartyCharacter.Entity? member) =>
            member is { attributeType: not 0 }
                && members.Count(other => other?.attributeType == member.attributeType) > 1;
    }

    private bool IsLent(int teamId) =>
        teamId == ModelParty.SupporterSlot && userInfo.currentPartyInfo.questFriendSupporterInfo.isSupportUserId;

    private QuestFriendSupporter? Supporter =>
        supporters.Models.GetValueOrDefault(userInfo.currentPartyInfo.questFriendSupporterInfo.userId);

    private XIUIParty.Entity CreateFullParty(IParty party, PartyFormationCommand command)
    {
        command = Narrowed(party, command);
        var slots = party.PartySlots;
        return new()
        {
            partyItem = CreatePartyItemEntity(party.FindBattleItems(), command),
            team1 = CreateTeam(slots, 0, command),
            team2 = CreateTeam(slots, 1, command),
            team3 = CreateTeam(slots, 2, command),
            title = CreateTitle(party, command),
        };
    }

    private PartyFormationCommand Narrowed(IParty party, PartyFormationCommand command) => command with
    {
        PartyId = party.PartyId,
        PartyModelCharacters = CharactersOf(party, command),
        MasterTitleId = party.MasterTitleIdForEfficacy,
    };

    private ModelCharacter[] CharactersOf(IParty party, PartyFormationCommand command)
    {
        return [.. party.PartySlots.SelectMany(MembersOf).OfType<ModelCharacter>()];

        ModelCharacter?[] MembersOf(IPartySlot slot, int teamId) =>
        [
            party.IsFullParty && IsLent(teamId)
                ? Supporter?.ModelCharacter
                : characters.GetSync(slot.MainCharacterId),
            command.IsTrio ? null : characters.GetSync(slot.SubCharacterId),
        ];
    }

    private XIUIPartyMember.Entity CreateSupporter(PartyFormationCommand command) => CreatePartyMember(
        Supporter?.ModelCharacter,
        Supporter?.UserMemoryGems.FirstOrDefault(),
        command with
        {
            PartyMemberType = PartyMemberType.Main, IsSupportMember = true, CombatPower = Supporter?.CombatPower ?? 0,
        });

    private XIUIPartyMember.Entity CreateOwnMember(
        string characterId, int combatPower, PartyMemberType type, PartyFormationCommand command)
    {
        var character = characters.GetSync(characterId);
        return CreatePartyMember(
            character,
            character is null ? null : memoryGems.GetSync(character.MemoryGemId),
            command with { PartyMemberType = type, CombatPower = combatPower });
    }

    private static Action Raise(PartyFormationCommand command, CommandType type) =>
        () => World.Current.Messages.Publish(command with { CommandType = type });

    /// <summary>One party that can't be shown leaves its page empty, and the others stand.</summary>
    private static T OrEmpty<T>(Func<T> create) where T : new()
    {
        try
        {
            return create();
        }
        catch (Exception e)
        {
            DefaultLogger.LogError($"A party can't be shown: {e}");
            return new();
        }
    }
}
