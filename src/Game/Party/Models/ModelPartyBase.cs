namespace Tarnel.Models;

/// <summary>What a party takes along: battle items, the title that it shows and the one whose skill it has.</summary>
public sealed record PartyKit(MasterBattleItem[] BattleItems, ModelTitle? Title, ModelTitle? TitleForEfficacy);

/// <summary>What the three kinds of party share. They read their record as it is; the kit is as it was found.</summary>
public abstract class ModelPartyBase(Struct.PartyRow row, PartyKit kit) : IParty
{
    public abstract bool IsFullParty { get; }
    public abstract IPartySlot[] PartySlots { get; }

    public Struct.PartyRow Row => row;
    public int PartyId => row.partyId;
    [Spare] public long TotalCombatPower => row.score;

    /// <summary>The battle items of the record.</summary>
    public long[] MasterItemIds { get => row.masterItemIds ?? []; set => row.masterItemIds = value; }

    public TitleTrophyType TitleTrophyType => Kit.Title?.TitleTrophyType ?? TitleTrophyType.Bronze;
    public string TitleName => Kit.Title?.TitleName ?? "";
    public long MasterTitleId => Kit.Title?.MasterTitleId ?? 0;
    public ModelTitle? ModelTitleForEfficacy => Kit.TitleForEfficacy;
    public string TitleEfficacyDescription => Kit.TitleForEfficacy?.EfficacyDescription ?? "";
    public long MasterTitleIdForEfficacy => Kit.TitleForEfficacy?.MasterTitleId ?? 0;

    protected PartyKit Kit { get; set; } = kit;

    public bool IsValidModelTitle() => Kit is { Title: not null, TitleForEfficacy: not null };
    public MasterBattleItem[] FindBattleItems() => Kit.BattleItems;

    /// <summary>From the record only. False when it had none of them.</summary>
    public bool RemoveBattleItems(IReadOnlyCollection<long> masterItemIds)
    {
        if (!MasterItemIds.Any(masterItemIds.Contains)) return false;
        MasterItemIds = Array.FindAll(MasterItemIds, id => !masterItemIds.Contains(id));
        return true;
    }

    public virtual List<string> FindCharacterIds() =>
        [.. PartySlots.SelectMany(slot => new[] { slot.MainCharacterId, slot.SubCharacterId })];

    [Spare] public bool IsPartyMember(string characterId) => GetPartySlotId(characterId) >= 0;

    public int GetPartySlotId(string characterId) =>
        Array.FindIndex(PartySlots, slot => slot.ExistsCharacter(characterId));

    public virtual PartyMemberType GetPartyMemberType(string characterId)
    {
        var slotId = GetPartySlotId(characterId);
        if (slotId < 0) return PartyMemberType.Main;
        if (!IsFullParty) return (PartyMemberType)slotId;
        return PartySlots[slotId].MainCharacterId == characterId ? PartyMemberType.Main : PartyMemberType.Sub;
    }

    [Spare] public virtual string GetCharacterIdBySlotId(int slotId, PartyMemberType partyMemberType) =>
        partyMemberType == PartyMemberType.Main
            ? PartySlots[slotId].MainCharacterId
            : PartySlots[slotId].SubCharacterId;

    public override string ToString() => string.Join(", ", FindCharacterIds().Where(id => id != ""));
}
