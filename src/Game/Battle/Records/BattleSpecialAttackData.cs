namespace Tarnel.Battle;

/// <summary>What one member has given to the party's element attack.</summary>
public sealed class BattleSpecialAttackData()
{
    public AttributeType AttributeType;
    public long CharacterId;
    public int Level;

    public BattleSpecialAttackData(BattleCharacterData member) : this()
    {
        CharacterId = member.CharacterId;
        AttributeType = member.Data.AttributeType;
        Level = member.Data.UnitData.StatusData.SpiritMagicLevel;
    }

    public static int CalculateTargetLevel(IEnumerable<BattleSpecialAttackData> given) => given.Sum(one => one.Level);

    /// <summary>The element that was given most often, the earlier of two; where all differ, any of them.</summary>
    public static AttributeType CalculateTargetAttribute(List<AttributeType> attributes)
    {
        if (attributes.Count == 0) return AttributeType.None;
        var (most, count) = attributes.CountBy(attribute => attribute).MaxBy(counted => counted.Value);
        if (count > 1 && most != AttributeType.None) return most;
        BattleRandom.Shuffle(attributes);
        return attributes[0];
    }
}
