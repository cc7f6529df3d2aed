namespace Tarnel.Services;

// Parties of three: those for co-op, the half parties of rankings, and what a room tells of another player's.
public sealed partial class PartyFormationEntityFactory
{
    public UIMultiPartyFormationView.Entity CreateMultiPartyFormationEntity(PartyFormationCommand command) =>
        CreateTrioFormation(multiParties.GetsSync(), status.GetUserStatus().userStatus.multiPartyId, command);

    [Spare] public UIMultiPartyFormationView.Entity CreateRankingHalfPartyFormationEntity()
    {
        var (episode, chosen) = (userInfo.currentQuestInfo.SelectedMasterEpisodeId, userInfo.currentPartyInfo);
        var focused = Math.Max(1, chosen.GetSelectedRankingPartyIndex(episode));
        chosen.SetSelectedRankingPartyIndex(episode, focused);
        var ofEpisode = rankingParties.FindByMasterQuestEpisodeId(episode);
        foreach (var party in ofEpisode) party.IsSelected = party.PartyId == focused;
        return CreateTrioFormation(ofEpisode, focused, new(PartyType.Ranking));
    }

    public XIUIMultiParty.Entity CreateMultiPartyEntity(ModelMultiParty party, PartyFormationCommand command) =>
        CreateTrio(party, command);

    [Spare] public XIUIMultiParty.Entity CreateRankingHalfMultiPartyEntity(
        ModelRankingParty party, PartyFormationCommand command) => CreateTrio(party, command);

    /// <summary>For the carousel of the single-play parties, in its trio layout.</summary>
    public XIUIParty.Entity CreateRankingHalfPartyEntity(ModelRankingParty party, PartyFormationCommand command)
    {
        var trio = CreateTrio(party, command);
        var team = trio.team;
        return new()
        {
            partyItem = trio.partyItem,
            title = trio.title,
            team1 =
            {
                main = team.main, sub = team.sub, sub2 = team.sub2,
                attributeMatch = team.attributeMatch, attributeMatchBonus = team.attributeMatchBonus,
            },
        };
    }

    public XIUIMultiPartyTeam.Entity CreateMultiTeam(IPartySlot[] slots, PartyFormationCommand command) =>
        CreateTrioTeam(place => CreateOwnMember(
            slots[place].MainCharacterId, slots[place].MainCombatPower, (PartyMemberType)place,
            command with { TeamId = 0 }));

    public static UIMultiPartyDetailsModal.Entity CreatePartyDetail(
        MultiPartyInfo party, string name, int playerNumber, bool isHost, PartyFormationCommand command) => new()
    {
        team = CreateTrioTeam(place => CreatePartyMember(party.userMultiPartySlots.ElementAtOrDefault(place), command)),
        playerNumber = $"{playerNumber}",
        userName = name,
        isHost = isHost,
    };

    /// <summary>Another player's member, who can only be looked at.</summary>
    public static XIUIPartyMember.Entity CreatePartyMember(MultiCharacterInfo? info, PartyFormationCommand command)
    {
        if (info is null or { MasterCharacterId: 0 }) return new() { isBlank = true };
        var (statuses, gem) = (info.CharacterStatusInfo, info.MemoryGem);
        return new()
        {
            character =
            {
                level = info.Level, rarity = info.Rarity, thumb = info.Thumbnail, attributeType = info.AttributeType,
                weaponType = info.WeaponType, isAwakening = info.IsAwakening, limitBreakCount = info.LimitBreakCount,
                isMaxLimitBreakCount = info.IsMaxLimitBreakCount, combatPower = info.CombatPower,
                attributeMatchBonus = info.AttributeMatchBonus, combatPowerState = PowerState(command),
            },
            equipment = CreateEquipmentList(info),
            status =
            {
                hp = statuses.hp, mp = statuses.mp, physicalAttack = statuses.phyAtk, physicalDefence = statuses.phyDef,
                magicalAttack = statuses.magAtk, magicalDefence = statuses.magDef, luck = statuses.luck,
            },
            isMemoryGemBlank = gem.Icon == "",
            memoryGem =
            {
                thumb = gem.Icon, parameterValue = gem.Level, rarity = gem.Rarity,
                limitBreakCount = gem.LimitBreakCount, isMaxLimitBreakCount = gem.IsMaxLimitBreakCount,
            },
        };
    }

    private static XIUIPartyCharacterEquipmentList.Entity CreateEquipmentList(MultiCharacterInfo info)
    {
        var list = new XIUIPartyCharacterEquipmentList.Entity
        {
            hasProtectionGearBonus = info.HasProtectionGearBonus,
            hasAccessoryBonus = info.HasAccessoryBonus,
            protectionSetOptionType = GameUIUtils.ConvertToAdditionalEffectType(info.ProtectionSetOptionType),
            accessorySetOptionType = GameUIUtils.ConvertToAdditionalEffectType(info.AccessorySetOptionType),
        };
        foreach (var (place, piece) in list.Pieces.Index())
        {
            if (Array.Find(info.Equipments, it => (int)it.EquipmentType == place + 1) is not { } worn) continue;
            piece.equipmentThumb =
                new() { thumb = worn.Icon, parameterValue = $"{worn.Level}", rarity = worn.CurrentRarity };
        }
        return list;
    }

    private UIMultiPartyFormationView.Entity CreateTrioFormation(
        IEnumerable<IParty> all, int focusedIndex, PartyFormationCommand command) => new()
    {
        partySelection =
        {
            partyList = [.. all.Select(party => CreateTrio(party, command))],
            focusedIndex = focusedIndex,
            onSlideFinished = index => Raise(command with { PartyId = index }, CommandType.ActivePartyChange)(),
        },
    };

    private XIUIMultiParty.Entity CreateTrio(IParty party, PartyFormationCommand command) => OrEmpty(() =>
    {
        command = Narrowed(party, command);
        return new XIUIMultiParty.Entity
        {
            partyItem = CreatePartyItemEntity(party.FindBattleItems(), command),
            team = CreateMultiTeam(party.PartySlots, command),
            title = CreateTitle(party, command),
        };
    });

    private static XIUIMultiPartyTeam.Entity CreateTrioTeam(Func<int, XIUIPartyMember.Entity> memberAt)
    {
        var team = new XIUIMultiPartyTeam.Entity { main = memberAt(0), sub = memberAt(1), sub2 = memberAt(2) };
        (team.attributeMatchBonus, team.attributeMatch) =
            CreateAttributeMatch(team.main.character, team.sub.character, team.sub2.character);
        return team;
    }
}
