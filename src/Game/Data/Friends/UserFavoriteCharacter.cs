namespace Tarnel.Models;

/// <summary>The character who stands for a player. Empty where the tables don't know it.</summary>
public sealed class UserFavoriteCharacter(long masterCharacterId, Masters masters)
{
    public long MasterCharacterId => masterCharacterId;
    public MasterCharacter? MasterCharacter => masters.Character.Find(masterCharacterId);

    public MasterCharacterImage? MasterCharacterImage =>
        masters.CharacterImage.Find(MasterCharacter?.MasterCharacterImageId ?? 0);

    public string Thumbnail => MasterCharacterImage?.Thumbnail ?? "";
    public Rarity Rarity => MasterCharacter?.Rarity ?? 0;
    public AttributeType Attribute => MasterCharacter?.Attribute ?? 0;
}
