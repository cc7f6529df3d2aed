namespace Tarnel.Services;

/// <summary>What the passive skills of a party, and of its title, add to one status of one member.</summary>
public sealed class CharacterStatusUtility(
    Masters masters, PartyRepository parties, MultiPartyRepository multiParties,
    RankingPartyRepository rankingParties, UserInfo userInfo)
{
    /// <summary>Effects in this slot add up; in any other only the strongest counts.</summary>
    private const int StackingSlot = 0;

    /// <summary>For the member that the command names.</summary>
    public int GetPartyPassiveSkillTotalParam(
        PartyFormationCommand? command, IEnumerable<ModelCharacter?>? modelCharacters, EfficacyStatusType checkType,
        int baseParam)
    {
        if (command is null || modelCharacters is null || GetModelParty(command) is not { } party) return 0;
        var bonuses =
            from owner in modelCharacters.OfType<ModelCharacter>()
            from entry in EntriesOf(owner, checkType)
            group GetEfficacyParam(command, party, owner, entry.Status, entry.Target, baseParam) by entry.Status.Slot;
        return (int)MathF.Ceiling(bonuses.Sum(slot => slot.Key == StackingSlot ? slot.Sum() : slot.Max()));
    }

    /// <summary>Of one skill, such as a title's. Each of its effects is rounded by itself, and all add up.</summary>
    public int GetEfficacyStatusTotalParam(long masterPassiveSkillId, EfficacyStatusType checkType, int baseParam) =>
        StatusSlotsOf(masters.PassiveSkill.Find(masterPassiveSkillId))
            .Sum(slot => GetAdditionalStatus(slot.Target, slot.Id, checkType, baseParam));

    public IParty? GetModelParty(PartyFormationCommand command) => command.PartyType switch
    {
        PartyType.Single => parties.GetSync(command.PartyId),
        PartyType.Multi => multiParties.GetSync(command.PartyId),
        PartyType.Ranking =>
            rankingParties.GetSync((userInfo.currentQuestInfo.SelectedMasterEpisodeId, command.PartyId)),
        _ => null,
    };

    public List<(MasterEfficacyStatus Status, EfficacyTarget Target)> GetEfficacyStatusList(
        ModelCharacter modelCharacter, PassiveSkillNumber passiveSkillNumber, EfficacyStatusType checkType) =>
    [
        .. from slot in StatusSlotsOf(modelCharacter.CurrentMasterPassiveSkill(passiveSkillNumber))
        let status = GetEfficacyStatus(slot.Target, slot.Id, checkType)
        where status is not null
        select (status, slot.Target),
    ];

    /// <summary>The row, if it changes that status for good and is meant for members of the party.</summary>
    public MasterEfficacyStatus? GetEfficacyStatus(EfficacyTarget target, long id, EfficacyStatusType checkType)
    {
        if (target is not (EfficacyTarget.Self or EfficacyTarget.AllyAll or EfficacyTarget.AllyMyTeam
            or EfficacyTarget.AllyMyTeamInActive)) return null;
        var row = masters.EfficacyStatus.Find(id);
        if (row is null) DefaultLogger.LogWarning($"Not Found MasterEfficacyStatusId : {id}");
        return row?.LastsFor(checkType) == true ? row : null;
    }

    /// <summary>0 where the owner's effect doesn't reach the member that the command names.</summary>
    public static float GetEfficacyParam(
        PartyFormationCommand command, IParty party, ModelCharacter owner, MasterEfficacyStatus status,
        EfficacyTarget target, int baseParam)
    {
        var (from, to) = (owner.CharacterId, command.CharacterId);
        var isOneTeam = command is { PartyType: PartyType.Multi } or { PartyType: PartyType.Ranking, IsTrio: true };
        var isSameTeam = isOneTeam || TeamOf(from) == TeamOf(to);
        var reaches = target switch
        {
            EfficacyTarget.Self => from == to,
            EfficacyTarget.AllyAll => true,
            EfficacyTarget.AllyMyTeam => isSameTeam,
            EfficacyTarget.AllyMyTeamInActive =>
                isSameTeam && party.GetPartyMemberType(from) != party.GetPartyMemberType(to),
            _ => false,
        };
        return reaches ? GetEfficacyParamToFloat(status, baseParam) : 0;

        // Who is no member of the party is lent to it.
        int TeamOf(string id) => party.GetPartySlotId(id) is >= 0 and var slot ? slot : ModelParty.SupporterSlot;
    }

    public static float GetEfficacyParamToFloat(MasterEfficacyStatus status, int baseParam) =>
        PassiveEffects.Bonus(status.EfficacyValueType, status.Value, baseParam);

    public static int GetEfficacyParam(MasterEfficacyStatus status, int baseParam) =>
        (int)MathF.Ceiling(GetEfficacyParamToFloat(status, baseParam));

    public int GetAdditionalStatus(EfficacyTarget target, long id, EfficacyStatusType checkType, int baseParam)
    {
        if (target is not (EfficacyTarget.Self or EfficacyTarget.AllyMyPartyActive or EfficacyTarget.AllyAll)) return 0;
        var row = masters.EfficacyStatus.Find(id);
        if (row is null) DefaultLogger.LogError($"Not Found MasterEfficacyId {id}");
        return row?.LastsFor(checkType) == true ? GetEfficacyParam(row, baseParam) : 0;
    }

    /// <summary>An effect that both skills have counts once.</summary>
    private IEnumerable<(MasterEfficacyStatus Status, EfficacyTarget Target)> EntriesOf(
        ModelCharacter owner, EfficacyStatusType checkType)
    {
        var first = GetEfficacyStatusList(owner, PassiveSkillNumber.PassiveSkill1, checkType);
        var second = GetEfficacyStatusList(owner, PassiveSkillNumber.PassiveSkill2, checkType);
        return first.Concat(second.ExceptBy(first.Select(KeyOf), KeyOf));

        static (long, EfficacyTarget) KeyOf((MasterEfficacyStatus Status, EfficacyTarget Target) entry) =>
            (entry.Status.MasterEfficacyStatusId, entry.Target);
    }

    private IEnumerable<(EfficacyTarget Target, long Id)> StatusSlotsOf(MasterPassiveSkill? skill)
    {
        if (skill is not { MasterEfficacyGroupId: > 0 and var id } || !masters.IsAlwaysOn(skill)) return [];
        if (masters.EfficacyGroup.Find(id) is { } group) return group.StatusSlots();
        DefaultLogger.LogError($"Not Found MasterEfficacyGroupId {id}");
        return [];
    }
}
