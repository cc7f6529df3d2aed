namespace Tarnel;

/// <summary>A tab or a panel of a character's hub. What they share is the <see cref="Screen"/>'s.</summary>
public abstract class CharacterDetailPart : StateModule
{
    [Inject] protected readonly CharacterRepository _characterRepository = null!;
    [Inject] protected readonly ItemRepository _itemRepository = null!;
    [Inject] protected readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] protected readonly MessageRepository _messageRepository = null!;
    [Inject] protected readonly CharacterDomainService _characterDomainService = null!;

    /// <summary>Those of a panel, which lies over the hub.</summary>
    public virtual IStateModule[] Views => [];

    protected CharacterDetailState Screen => (CharacterDetailState)parent;
    protected UICharacterDetailsView Details => Screen.Details;
    protected ModelCharacter Selected => Screen.Selected;

    protected ModelMemoryGem? GemOf(ModelCharacter character) => _memoryGemRepository.GetSync(character.MemoryGemId);

    protected UserItem[] ItemsOf(ItemCategory category) =>
        [.. _itemRepository.GetsSync(item => item.ItemCategory == category)];
}
