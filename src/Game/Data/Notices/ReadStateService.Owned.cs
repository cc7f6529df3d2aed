/*
 * Tells which owned characters and memory gems, and which bond talks, the player has not yet seen.
 * Owned ids are compared with the stored record, and marking adds those missing from it.
 */
namespace Tarnel.Services;

public sealed partial class ReadStateService
{
    [Inject] private readonly CharacterRepository _characters = null!;
    [Inject] private readonly MemoryGemRepository _memoryGems = null!;

    [Spare] public bool ExistsNewCharacter => FetchCharacterIds().Count > 0;
    [Spare] public bool ExistsNewMemoryGem => FetchMemoryGemIds().Count > 0;

    public List<string> FetchCharacterIds() =>
        [.. _characters.GetsSync().Select(owned => owned.CharacterId).Where(id => !_record.CharacterIdList.Has(id))];

    public List<string> FetchMemoryGemIds() =>
        [.. _memoryGems.GetsSync().Select(owned => owned.MemoryGemId).Where(id => !_record.MemoryGemIdList.Has(id))];

    /// <param name="talk">One that a bond has opened.</param>
    public bool IsHeard(string talk) => _record.BondTalkList.Has(talk);

    public void SetHeard(string talk) => Mark(_record.BondTalkList, "BondTalkReadState", [talk]);

    /// <summary>
    /// Marks what is owned at this moment, so a character gained afterwards shows up as new again.
    /// </summary>
    public void SetAlreadyReadAllCharacter() =>
        Mark(_record.CharacterIdList, "CharacterReadState", FetchCharacterIds());
    public void SetAlreadyReadAllMemoryGem() =>
        Mark(_record.MemoryGemIdList, "MemoryGemReadState", FetchMemoryGemIds());
}
