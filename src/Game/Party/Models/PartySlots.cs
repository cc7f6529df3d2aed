namespace Tarnel.Models;

public class ModelPartySlot(Struct.PartySlot row) : IPartySlot
{
    public string MainCharacterId { get => row.mainCharacterId ?? ""; set => row.mainCharacterId = value; }
    public string SubCharacterId { get => row.subCharacterId ?? ""; set => row.subCharacterId = value; }
    public int MainCombatPower => (int)row.mainScore;
    public int SubCombatPower => (int)row.subScore;

    public bool ExistsCharacter(string characterId) => characterId == MainCharacterId || characterId == SubCharacterId;
}

public sealed class ModelRankingPartySlot(Struct.RankingPartySlot row) : ModelPartySlot(row);

public sealed class ModelMultiPartySlot(Struct.MultiPartySlot row, CharacterRepository characters) : IPartySlot
{
    public string MainCharacterId => row.characterId ?? "";
    public string SubCharacterId => "";
    public int MainCombatPower => (int)row.score;
    public int SubCombatPower => 0;
    public ModelCharacter? ModelCharacter => characters.GetSync(MainCharacterId);

    public bool ExistsCharacter(string characterId) => characterId == MainCharacterId;
}

/// <summary>The character that other players may borrow for one element.</summary>
public sealed class ModelSupportPartySlot(Struct.SupportPartySlot row)
{
    public Struct.SupportPartySlot UserData => row;
    public string CharacterId => row.characterId ?? "";
    public int Attribute => row.attribute;
    public int CombatPower => (int)row.score;

    public void SetCharacterId(string? characterId) => row.characterId = characterId;
}
