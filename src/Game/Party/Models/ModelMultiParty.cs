namespace Tarnel.Models;

/// <summary>A party for playing with others: one main member and two subs.</summary>
public sealed class ModelMultiParty(Struct.MultiParty row, PartyKit kit, ModelMultiPartySlot[] slots)
    : ModelPartyBase(row, kit)
{
    public Struct.MultiParty UserData { get; } = row;
    public ModelMultiPartySlot[] ModelMultiPartySlots => slots;
    public ModelMultiPartySlot? MainSlot => slots.ElementAtOrDefault(0);
    public ModelMultiPartySlot? SubSlot1 => slots.ElementAtOrDefault(1);
    public ModelMultiPartySlot? SubSlot2 => slots.ElementAtOrDefault(2);

    public override bool IsFullParty => false;
    public override IPartySlot[] PartySlots => [.. slots];

    public override List<string> FindCharacterIds() => [.. slots.Select(slot => slot.MainCharacterId)];

    /// <summary>-1 for one that is no member.</summary>
    public override PartyMemberType GetPartyMemberType(string characterId) =>
        (PartyMemberType)GetPartySlotId(characterId);

    public override string GetCharacterIdBySlotId(int slotId, PartyMemberType partyMemberType) =>
        slots[slotId].MainCharacterId;

    /// <inheritdoc cref="ModelParty.CreateUserData"/>
    [Spare] public Struct.MultiParty CreateUserData() =>
        UserData with { masterUserTitleId = MasterTitleId, masterUserTitleIdForEfficacy = MasterTitleIdForEfficacy };
}
