namespace Tarnel.Models;

/// <summary>Another player's character that can be taken along, with all that it wears.</summary>
public sealed class QuestFriendSupporter(
    UserStatus userStatus,
    ModelCharacter[] modelCharacters,
    ModelMemoryGem[] modelMemoryGems,
    ModelEquipment[] userEquipments,
    Struct.QuestFriendSupporter row)
{
    public Struct.QuestFriendSupporter questFriendSupporter => row;
    public UserStatus UserStatus => userStatus;

    /// <summary>At least one. They hold their equipment, but no memory gem.</summary>
    [Spare] public ModelCharacter[] ModelCharacters => modelCharacters;
    public ModelMemoryGem[] UserMemoryGems => modelMemoryGems;
    [Spare] public ModelEquipment[] UserEquipments => userEquipments;
    public ModelCharacter ModelCharacter => modelCharacters[0];

    /// <summary>As the server has worked it out.</summary>
    public int CombatPower => int.CreateSaturating(row.score);

    public override string ToString() => $"{ModelCharacter} of player {row.userId}";
}
