namespace Tarnel;

/// <summary>The level-up tab. The total that the chosen books would bring is kept as the end of its gauge.</summary>
public sealed class CharacterRefineTab : CharacterDetailPart
{
    [Field] private readonly GraphTemplate characterRefineResultModalState = null!;

    private XIUICharacterDetailsRefine RefineTab => Details.refineContainer;

    public XIUICharacterDetailsRefine.Entity CreateRefineContainerEntity(ModelCharacter character)
    {
        var (level, cap) = (character.CurrentLevel, character.CurrentMaxLevelByRarityAndLimitBreak());
        var starts = level >= cap ? [cap, cap] : Enumerable.Range(level, cap - level + 1);
        var entity = new XIUICharacterDetailsRefine.Entity
        {
            expGauge =
            {
                from = character.CurrentExp, to = character.CurrentExp,
                maxList = [.. starts.Select(at => (float)character.Growth.Levels[at].RequiredExp)],
            },
            exp = character.NextLevelExp(),
            level = level, maxLevel = cap, resultLevel = level, initExp = character.CurrentExp,
            isMaxLevel = level >= cap,
            isMaxLimitBreakCount = character.IsMaxLimitBreakCount,
            isAwakening = character.IsAwakening,
            refineButton = { onClick = () => Screen.Act(RefineAsync) },
            resetButton = { onClick = () => RefineTab.Set(CreateRefineContainerEntity(Selected)) },
        };
        entity.materials = [.. ItemsOf(ItemCategory.CharacterExp)
            .Select((item, index) => FillMaterialCellEntity(entity, item, index))];
        return entity;
    }

    private XIUIRefineMaterialCell.Entity FillMaterialCellEntity(
        XIUICharacterDetailsRefine.Entity tab, UserItem item, int index)
    {
        var cell = new XIUIRefineMaterialCell.Entity
        {
            entityIndex = index, masterItemId = item.MasterId, thumb = item.Icon, name = item.Name,
            possessionAmount = item.Quantity,
            materialButton = { onClick = () => Screen.ShowItemDetailsModal(item.MasterId) },
        };
        cell.slider.maxValue = Headroom();
        cell.slider.onPress = value => Add(Math.Min((int)MathF.Ceiling(value) - cell.consumeAmount, Headroom()));
        cell.decButton.onPress = () => Add(-Math.Min(cell.consumeAmount, 1));
        cell.incButton.onPress = () => Add(Math.Clamp(Headroom(), 0, 1));
        cell.maxButton.onClick = () => Add(Headroom());
        return cell;

        int Headroom() => GetMaxAdditionalAmount(tab, cell, item.Value);
        void Add(int units) => UpdateStatus(tab, cell, units, item.Value);
    }

    /// <summary>
    /// How many more reach the cap; less than 0 where the choice lies a whole book or more beyond it.
    /// </summary>
    private static int GetMaxAdditionalAmount(
        XIUICharacterDetailsRefine.Entity tab, XIUIRefineMaterialCell.Entity cell, int value)
    {
        if (tab.isMaxLevel || value < 1) return 0;
        var units = (int)Math.Ceiling((tab.expGauge.maxList[^1] - (double)tab.expGauge.to) / value);
        return Math.Clamp(units, -cell.consumeAmount, cell.possessionAmount - cell.consumeAmount);
    }

    private void UpdateStatus(
        XIUICharacterDetailsRefine.Entity tab, XIUIRefineMaterialCell.Entity cell, int units, int value)
    {
        cell.slider.value = cell.consumeAmount += units;
        tab.expGauge.SetNextTo(tab.expGauge.to + units * value);
        var total = (int)tab.expGauge.to;
        (tab.resultLevel, tab.exp) = (Selected.GetLevelFromExp(total), Selected.NextLevelExp(total));
        RefineTab.UpdateExpGauge();
        RefineTab.UpdateMaterialAmountAt(cell.entityIndex);
    }

    private async Task RefineAsync(CancellationToken visit)
    {
        var id = Selected.CharacterId;
        Struct.Item[] books =
        [
            .. RefineTab.entity.materials!.Where(cell => cell.consumeAmount > 0)
                .Select(cell => new Struct.Item { masterItemId = cell.masterItemId, quantity = cell.consumeAmount }),
        ];
        var success = await _characterDomainService.RequestCharacterRefineAsync(id, books).During(visit);
        Screen.Refresh();
        Screen.OpenWith(characterRefineResultModalState, new CharacterRefineResult
        {
            CharacterId = id,
            SuccessStatus = (UIConstant.RefineSuccess)success,
            TransitionEvolveState = () => Screen.Ask("General.Confirm", "Character.EvolutionMoveModal", Screen.Stars.GoToEvolve),
        });
    }
}
