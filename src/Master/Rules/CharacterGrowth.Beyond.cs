namespace Tarnel.Master;

// The three ways beyond a level cap: who may go them, with which materials, and for how much gold.
public sealed partial class CharacterGrowth
{
    public int AwakeCost => (int)_masters.Define("CHARACTER_AWAKE_REQUIRED_LUCRE_VALUE");
    public int AwakeItemCount => (int)_masters.Define("CHARACTER_AWAKE_REQUIRED_ITEM_VALUE");

    public bool IsEvolvable =>
        _row.CharacterType is CharacterType.Playable or CharacterType.MainCharacter || IsEvolveMaterial;

    public int EvolveCost(int materials) => materials * (int)_masters.Define("CHARACTER_EVOLVE_REQUIRED_LUCRE_VALUE");
    public int LimitBreakCost(int materials) =>
        materials * (int)_masters.Define("CHARACTER_LIMIT_BREAK_REQUIRED_LUCRE_VALUE");

    /// <summary>Limit breaks needn't be levelled through. It then takes as many materials as it has stars.</summary>
    public bool CanEvolve(int rarity, int level) => IsEvolvable && rarity < MaxRarity && level >= CapOf(rarity);

    public bool CanAwaken(int rarity, int limitBreaks, int level, bool isBoardComplete) =>
        rarity == MaxRarity && limitBreaks >= MaxLimitBreakCount && level >= LastCap && isBoardComplete;

    public static bool IsMaterialForEvolution(int rarity, MasterCharacter material, int materialRarity) =>
        materialRarity == rarity && material.CharacterType is CharacterType.Playable or CharacterType.EvolveMaterial;

    /// <summary>
    /// Its personal material if it has one; else a copy, or a material of the rarity that it began with.
    /// </summary>
    public bool IsMaterialForLimitBreak(MasterCharacter material, int materialRarity)
    {
        if (_row.LimitbreakMaterialCharacterId > 0)
            return material.MasterCharacterId == _row.LimitbreakMaterialCharacterId;
        if (material.LimitbreakTargetCharacterId > 0)
            return material.LimitbreakTargetCharacterId == _row.MasterCharacterId;
        var isOfItsElement = material.Attribute == _row.Attribute || material.Attribute == AttributeType.All;
        return material.MasterCharacterId == _row.MasterCharacterId
            || (material.CharacterType == CharacterType.LimitBreakMaterial && materialRarity == (int)_row.Rarity
            && isOfItsElement);
    }
}
