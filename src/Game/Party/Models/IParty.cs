namespace Tarnel.Models;

public enum PartyMemberType { Main, Sub, Sub2 }

/// <summary>A party of any kind, as formation screens see it.</summary>
public interface IParty
{
    /// <summary>Whether each slot has a main and a sub member. If not, they are main, sub and second sub.</summary>
    bool IsFullParty { get; }

    int PartyId { get; }
    IPartySlot[] PartySlots { get; }

    TitleTrophyType TitleTrophyType { get; }
    string TitleName { get; }
    string TitleEfficacyDescription { get; }
    long MasterTitleId { get; }
    long MasterTitleIdForEfficacy { get; }

    /// <summary>Place by place; an empty place gives an empty id.</summary>
    List<string> FindCharacterIds();

    [Spare] bool IsPartyMember(string characterId);

    /// <summary>-1 for one that is no member.</summary>
    int GetPartySlotId(string characterId);

    PartyMemberType GetPartyMemberType(string characterId);
    [Spare] string GetCharacterIdBySlotId(int slotId, PartyMemberType partyMemberType);
    MasterBattleItem[] FindBattleItems();
    bool IsValidModelTitle();
}

public interface IPartySlot
{
    string MainCharacterId { get; }
    string SubCharacterId { get; }
    int MainCombatPower { get; }
    int SubCombatPower { get; }

    bool ExistsCharacter(string characterId);
}
