namespace VkoUI;

public static class XIUIMemoryGemThumbnailExtensions
{
    /// <summary>Without a gem nothing changes.</summary>
    public static void Fill(this XIUIMemoryGemThumbnail.Entity entity, ModelMemoryGem? memoryGem)
    {
        if (memoryGem is null) return;
        entity.memoryGemId = memoryGem.MemoryGemId;
        (entity.thumb, entity.rarity) = (memoryGem.IconPath, (int)memoryGem.Rarity);
        entity.limitBreakCount = memoryGem.CurrentLimitBreakCount;
        entity.isMaxLimitBreakCount = memoryGem.IsLimitBreakCountMax;
        (entity.displayStatus, entity.parameterValue) = (UIConstant.StatusType.LEVEL, memoryGem.CurrentLevel);
    }
}
