namespace Tarnel.Services;

/// <summary>Characters that are to be sold or used up.</summary>
public sealed class SpareCharacters(
    CharacterRepository characters, CharacterDomainService characterService, MemoryGemDomainService gemService,
    MessageRepository messages)
{
    /// <summary>Greyed out where it is locked, in a party or in the abyss.</summary>
    public XIUICharacterThumbnail.Entity ToThumbnail(
        ModelCharacter character, HashSet<string> partyMembers,
        UIConstant.SortKey key = UIConstant.SortKey.SORT_BY_LEVEL)
    {
        var thumbnail = character.ToThumbnail(key);
        (thumbnail.isLock, thumbnail.isPartyMember) =
            (character.IsLocked, partyMembers.Contains(character.CharacterId));
        if (character.IsSortieAbyss) thumbnail.disabledLabel = messages.GetMessage("Abyss.Sortie");
        if (thumbnail.isLock || thumbnail.isPartyMember || character.IsSortieAbyss)
            thumbnail.overlay = UIConstant.ThumbnailOverlay.DISABLED;
        return thumbnail;
    }

    /// <summary>Takes off their equipment and gems: the server lets none go that still wears something.</summary>
    public async Task StripAsync(IEnumerable<string> characterIds)
    {
        foreach (var character in characterIds.Select(characters.Require))
        {
            if (character.ModelEquipments is not [])
                await characterService.RequestCharacterEquipAsync(character.CharacterId, []);
            if (character.MemoryGemId != "") await gemService.RequestMemoryGemEquipAsync("", character.CharacterId);
        }
    }
}
