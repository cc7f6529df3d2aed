namespace Tarnel.Models;

/// <summary>A party for playing alone. A borrowed supporter joins its third slot.</summary>
public sealed class ModelParty(Struct.Party row, PartyKit kit) : ModelPartyBase(row, kit)
{
    /// <summary>Another player's character takes the main place of this slot.</summary>
    public const int SupporterSlot = 2;

    public Struct.Party UserData { get; } = row;
    public ModelPartySlot[] ModelPartySlots { get; } =
        Array.ConvertAll(row.slots ?? [], slot => new ModelPartySlot(slot));

    public override bool IsFullParty => true;
    public override IPartySlot[] PartySlots => [.. ModelPartySlots];

    private ModelPartySlot? SupporterFrame => ModelPartySlots.ElementAtOrDefault(SupporterSlot);

    public string GetSupporterFrameCharacterId() => SupporterFrame?.MainCharacterId ?? "";
    public int GetSupporterSlotCombatPower() => SupporterFrame?.MainCombatPower ?? 0;

    /// <summary>A new record with the same slots; a title that the player doesn't own becomes none.</summary>
    [Spare] public Struct.Party CreateUserData() =>
        UserData with { masterUserTitleId = MasterTitleId, masterUserTitleIdForEfficacy = MasterTitleIdForEfficacy };
}
