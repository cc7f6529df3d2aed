namespace Tarnel;

/// <summary>The mini-maps of quests: their pictures, and what is marked at each stage.</summary>
public sealed class MiniMapSetting
{
    [Field] public List<StageSetting> stageSetting { get; set; } = [];

    /// <summary>The first map that serves a chapter; without one the mini-map is hidden.</summary>
    public StageSetting? Find(long masterQuestChapterId) =>
        stageSetting.Find(map => map.questInfo.questChapterId.Contains(masterQuestChapterId));

    public sealed record StageSetting(QuestInfo questInfo, List<StageInfo> stageInfo);

    public sealed record QuestInfo(List<long> questChapterId, string stageImagePath);

    public sealed class StageInfo
    {
        [Field] public int index { get; set; }

        /// <summary>On the picture, in its units.</summary>
        [Field] public Vector2 pos { get; set; }

        [Field] public bool isTreasure { get; set; }
        [Field] public bool isGoddess { get; set; }
        [Field] public bool isBoss { get; set; }
        [Field] public TreasureInfo treasureInfo { get; set; } = new();
    }

    /// <summary>The labels of a stage's chests, by difficulty.</summary>
    public sealed class TreasureInfo
    {
        [Field] public List<string> normalLabelList { get; set; } = [];
        [Field] public List<string> hardLabelList { get; set; } = [];
        [Field] public List<string> veryHardLabelList { get; set; } = [];
    }
}
