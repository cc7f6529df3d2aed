namespace Tarnel;

/// <summary>The tab of the status waters. A cell's amount counts what was drunk before, too.</summary>
public sealed class CharacterWaterTab : CharacterDetailPart
{
    [Field] private readonly GraphTemplate characterStatusWaterResultModalState = null!;

    private XIUICharacterDetailsStatusWater WaterTab => Details.statusWaterContainer;
    private XIUIStatusWaterCell.Entity[] WaterCells => WaterTab.entity.statusWaterList ?? [];

    public XIUICharacterDetailsStatusWater.Entity CreateStatusWaterContainerEntity(ModelCharacter character)
    {
        var entity = new XIUICharacterDetailsStatusWater.Entity
        {
            name = character.Name,
            nickName = character.Title,
            statusWaterList =
                [.. ItemsOf(ItemCategory.StatusWater)
                    .Select((item, index) => CreateStatusWaterMaterialCellEntity(index, item, character))],
            addButton = { onClick = () => Screen.Act(AddStatusWaterAsync) },
            resetButton = { onClick = ResetStatusWater },
        };
        (entity.hp, entity.mp, entity.physicalAttack, entity.physicalDefence, entity.magicAttack, entity.magicDefence,
            entity.luck) =
            SevenStatuses.Of(type => new XIUICharacterStatusWaterParameter.Entity
            {
                baseValue = character.GetCurrentStatusParamValue(
                    type) + (GemOf(character)?.GetCurrentStatusParamValue(type) ?? 0),
                addition = character.GetCurrentStatusWaterValue(type),
            });
        return entity;
    }

    private XIUIStatusWaterCell.Entity CreateStatusWaterMaterialCellEntity(
        int index, UserItem item, ModelCharacter character)
    {
        var drunk = character.GetCurrentStatusWaterQuantity(item.MasterId);
        var most = item.Value < 1 ? 0 : character.GetStatusWaterMax(StatusOf(item.MasterId)) / item.Value;
        var cell = new XIUIStatusWaterCell.Entity
        {
            entityIndex = index, masterItemId = item.MasterId, thumb = item.Icon, name = item.Name,
            possessionAmount = item.Quantity, amount = drunk, minAmount = drunk, maxAmount = most,
            slider = { value = drunk, maxValue = most },
            materialButton = { onClick = () => Screen.ShowItemDetailsModal(item.MasterId) },
        };
        cell.slider.onPress = value => UpdateStatusWaterParam(cell, (int)MathF.Ceiling(value));
        cell.decButton.onPress = () => UpdateStatusWaterParam(cell, cell.amount - 1);
        cell.incButton.onPress = () => UpdateStatusWaterParam(cell, cell.amount + 1);
        cell.maxButton.onClick = () => UpdateStatusWaterParam(cell, int.MaxValue);
        return cell;
    }

    private StatusType StatusOf(long itemId) =>
        ((MasterStatusWaterItem)_itemRepository.Require(itemId).Master).StatusType;

    /// <summary>What the chosen waters add to a status.</summary>
    private int PendingWater(StatusType type) =>
        WaterCells.Sum(cell => Selected.Growth.WaterStatus(cell.masterItemId, cell.amount - cell.minAmount, type));

    /// <summary>The greatest amount that stock and the status's limit allow, with all else that is chosen.</summary>
    private int GetConsumableStatusWaterItemMax(XIUIStatusWaterCell.Entity cell)
    {
        var (type, value) = (StatusOf(cell.masterItemId), _itemRepository.Require(cell.masterItemId).Value);
        var room = value < 1 ? 0 : (Selected.GetRequiredValueToStatusWaterMax(type) - PendingWater(type)) / value;
        return Math.Clamp(cell.amount + room, cell.minAmount, cell.minAmount + cell.possessionAmount);
    }

    private void UpdateStatusWaterParam(XIUIStatusWaterCell.Entity cell, int wanted)
    {
        var type = StatusOf(cell.masterItemId);
        cell.slider.value = cell.amount = Math.Clamp(wanted, cell.minAmount, GetConsumableStatusWaterItemMax(cell));
        WaterTab.LineOf((UIConstant.StatusType)type)?.entity.addedPreviewValue = PendingWater(type);
        WaterTab.UpdateParameter((UIConstant.StatusType)type);
        WaterTab.UpdateWaterAmountAt(cell.entityIndex);
        WaterTab.UpdateButtons();
        UpdateLocks();
    }

    public void UpdateLocks() => WaterTab.UpdateIncModuleLocks(
        WaterCells.ToDictionary(
            cell => cell.masterItemId, cell => cell.amount >= GetConsumableStatusWaterItemMax(cell)));

    private void ResetStatusWater()
    {
        foreach (var cell in WaterCells) UpdateStatusWaterParam(cell, cell.minAmount);
    }

    private async Task AddStatusWaterAsync(CancellationToken visit)
    {
        var id = Selected.CharacterId;
        Struct.CharacterStatusItem[] chosen =
        [
            .. WaterCells.Where(cell => cell.amount > cell.minAmount).Select(cell =>
                new Struct.CharacterStatusItem
                    { masterItemId = cell.masterItemId, quantity = cell.amount - cell.minAmount }),
        ];
        await _characterDomainService.RequestCharacterStatusWaterRefineAsync(id, chosen).During(visit);
        Screen.Refresh();
        Screen.OpenWith(characterStatusWaterResultModalState,
            new CharacterStatusWaterResultModalConfig { SelectedCharacterId = id });
    }
}
