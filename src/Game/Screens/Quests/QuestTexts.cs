namespace Tarnel;

/// <summary>What several of the quest screens tell in the same way.</summary>
public static class QuestTexts
{
    public static UIConstant.StaminaType IconOf(StaminaType kind) =>
        kind == StaminaType.Event ? UIConstant.StaminaType.SP : UIConstant.StaminaType.AP;

    /// <summary>How long the key that opened a chapter still holds; empty where none does.</summary>
    public static string TimeLeft(this MessageRepository messages, UserQuestChapter chapter) =>
        chapter.QuestEpisode.IsItemUnlockType && chapter.GetRemainTimeDisplayData() is (var label, > 0 and var count)
            ? messages.GetMessage("Other.LeftTime", messages.GetMessage(label, count))
            : "";

    public static XIUIQuestDetailsEnemyCell.Entity CellOf(this EnemyLoader enemies, long enemyId) => new()
    {
        thumb = enemies.GetThumbImagePath(enemyId),
        name = enemies.GetName(enemyId),
        attributeNumList = enemies.LoadQuestEnemyAttribute(enemyId).Attributes,
    };
}
