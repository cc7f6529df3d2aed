namespace Tarnel.Models;

/// <summary>The characters that the player lends to others.</summary>
public sealed class ModelSupportParty(Struct.SupportParty row)
{
    public ModelSupportPartySlot[] ModelSupportPartySlots { get; } =
        Array.ConvertAll(row.slots ?? [], slot => new ModelSupportPartySlot(slot));

    public List<string> FindCharacterIds() => [.. ModelSupportPartySlots.Select(slot => slot.CharacterId)];
    public bool IsPartyMember(string characterId) => FindCharacterIds().Contains(characterId);

    public ModelSupportPartySlot? GetSupportPartySlotFromType(int type) =>
        Array.Find(ModelSupportPartySlots, slot => slot.Attribute == type);

    public Struct.SupportParty CreateUserData() =>
        new() { slots = [.. ModelSupportPartySlots.Select(slot => slot.UserData)] };
}
