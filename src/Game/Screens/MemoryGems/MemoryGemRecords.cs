namespace Tarnel;

/// <summary>What the views of a memory gem have in common.</summary>
public static class MemoryGemRecords
{
    public static XIUIMemoryGemThumbnail.Entity ThumbnailOf(ModelMemoryGem gem)
    {
        var entity =
            new XIUIMemoryGemThumbnail.Entity { isLock = gem.IsLocked, isPartyMember = gem.EquippingCharacterId != "" };
        entity.Fill(gem);
        return entity;
    }

    public static TSheet SheetOf<TSheet>(ModelMemoryGem gem) where TSheet : XIUIMemoryGemSheet.Entity, new() => new()
    {
        memoryGemName = gem.Name,
        memoryGemCard = gem.ImagePath,
        memoryGemCardRarityFrame = (int)gem.Rarity,
        level = [gem.CurrentLevel, gem.CurrentMaxLevel],
        isMaxLevel = gem.IsLevelMax,
        limitBreakCount = gem.CurrentLimitBreakCount,
        isMaxLimitBreakCount = gem.IsLimitBreakCountMax,
        skillDescription = gem.SkillDescription,
        elementAttackLevel = gem.CurrentSpiritMagicLevel,
        elementAttackMaxLevel = gem.MaxSpiritMagicLevel,
        isSplitMode = true,
    };

    /// <summary>Within its level; full at the cap.</summary>
    public static DefaultGageDataComponent.Entity ExpGaugeOf(ModelMemoryGem gem) => gem.IsLevelMax
        ? new() { value = 1, max = 1 }
        : new() { value = gem.GetCurrentExpInLevel(), max = gem.NextLevelExpMax() };

    public static XIUIMemoryGemRefineParameter.Entity GainOf(ModelMemoryGem gem, StatusType type, int from, int to) =>
        new() { value = gem.GetStatusParamValue(from, type), afterValue = gem.GetStatusParamValue(to, type) };

    /// <summary>With the face of whoever carries it; shut while that one is in the abyss.</summary>
    public static XIUIMemoryGemLimitBreakMaterialCell.Entity CellOf(
        ModelMemoryGem gem, int index, ModelCharacter? carrier)
    {
        var cell = new XIUIMemoryGemLimitBreakMaterialCell.Entity { entityIndex = index, memoryGem = ThumbnailOf(gem) };
        cell.memoryGem.equippingCharacter = carrier?.Thumbnail;
        if (carrier?.IsSortieAbyss != true) return cell;
        cell.memoryGem.overlay = UIConstant.ThumbnailOverlay.DISABLED;
        cell.memoryGem.disabledLabel = LocalizeTranslator.Translate("Abyss.Used");
        return cell;
    }
}
