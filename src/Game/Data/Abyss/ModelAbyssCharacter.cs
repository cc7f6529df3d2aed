namespace Tarnel.Models;

/// <summary>How often a character has gone into an abyss.</summary>
public sealed class ModelAbyssCharacter(Struct.AbyssCharacter row, MasterAbyssEffective? effective, ModelAbyss? abyss)
{
    public string CharacterId => row.characterId ?? "";
    public long MasterAbyssId => row.masterAbyssId;
    public long MasterCharacterId => row.masterCharacterId;
    public int UseCount => row.useCount;
    [Spare] public long MasterAbyssEffectiveId => effective?.MasterAbyssEffectiveId ?? 0;

    /// <summary>How much more often than others it may go.</summary>
    public int DifferenceValue => effective?.DifferenceValue ?? 0;

    public bool IsActive => abyss?.IsActive ?? false;
}
