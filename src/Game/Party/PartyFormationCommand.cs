namespace Tarnel.Models;

public enum PartyType { Single, Multi, Ranking }

public enum CommandType
{
    ItemEdit, ItemDetail, TitleEdit, SkillDetail, MemoryGemEdit, EquipmentEdit, SetBonusDetail, CharacterEdit,
    MemoryGemDetail, CharacterDetail, RefreshParty, ActivePartyChange, RecommendParty,
}

/// <summary>What a party's view asks of its screen, and the place in the party that it is about.</summary>
public sealed record PartyFormationCommand(PartyType PartyType)
{
    public CommandType CommandType { get; init; }
    public int PartyId { get; init; }
    public int TeamId { get; init; }
    public PartyMemberType PartyMemberType { get; init; }
    public string CharacterId { get; init; } = "";

    /// <summary>Of a memory gem or a piece of equipment.</summary>
    public string UniqueId { get; init; } = "";

    public long MasterTitleId { get; init; }
    public bool IsSupportMember { get; init; }
    public int RecommendCombatPower { get; init; }
    public int CombatPower { get; init; }
    public ModelCharacter[]? PartyModelCharacters { get; init; }

    /// <summary>A ranking party that uses only the main member of each slot.</summary>
    public bool IsTrio { get; init; }

    public long MasterAbyssId { get; init; }
    public long MasterQuestEpisodeId { get; init; }
}
