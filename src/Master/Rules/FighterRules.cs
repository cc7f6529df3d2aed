namespace Tarnel.Master;

public static class FighterRules
{
    /// <summary>False for materials, which have no figure for the field.</summary>
    public static bool CanFight(this MasterCharacter character) =>
        character.CharacterType is CharacterType.Playable or CharacterType.MainCharacter;
}
