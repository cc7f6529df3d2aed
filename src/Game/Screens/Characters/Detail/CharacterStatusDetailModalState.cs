namespace Tarnel;

/// <summary>Where each status of the hub's character comes from.</summary>
public sealed class CharacterStatusDetailModalState : ModalState<UICharacterStatusDetailsModal>
{
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;

    protected override IRepository[] Needs => [_characterRepository, _memoryGemRepository, _itemRepository];

    protected override void Show() => view.Initialize(new UICharacterStatusDetailsModal.Entity
    {
        cells = [.. Statuses.Types.Select(CreateCell)],
        modal = { closeButton = { onClick = Exit }, onClickBackground = Exit },
    });

    private XIUICharacterStatusDetailsCell.Entity CreateCell(StatusType type)
    {
        var character = _characterRepository.Require(_userInfo.selectedCharacterId ?? "");
        var status = StatusBreakdown.Of(character, _memoryGemRepository.GetSync(character.MemoryGemId), type);
        return new()
        {
            type = (UIConstant.StatusType)type,
            value = status.Total,
            characterValue = status.Own,
            statusWaterValue = status.Water,
            statisWaterLabel =
                _itemRepository.GetSync(
                    item => item.Master is MasterStatusWaterItem water && water.StatusType == type)?.Name,
            memGemValue = status.Gem + status.GemPassive,
            equipmentValue = status.Equipment,
            passiveSkillValue = status.Passive,
            weaponValue = status.Weapon,
        };
    }
}
