namespace Tarnel;

/// <summary>
/// Finds chests that the map of their quest has no sign of, and signs without a chest. Fields know chests by id, maps by
/// label, and <see cref="TreasureChestLabelSetting"/> says which is which.
/// </summary>
internal sealed class ChestSignCheck(
    MiniMapSetting maps, TreasureChestLabelSetting labels, Action<DocumentException> fail)
{
    private const string Maps = "Stage/MiniMap/MiniMapSetting",
        Labels = "Stage/TreasureChest/TreasureChestLabelSetting";

    /// <summary>Nothing where the settings can't be loaded, which the check of all documents reports.</summary>
    public static async Task<ChestSignCheck?> CreateAsync(AssetStore assets, Action<DocumentException> fail)
    {
        using var maps = assets.Load<MiniMapSetting>(Maps);
        using var labels = assets.Load<TreasureChestLabelSetting>(Labels);
        return await AiCheck.OrNothing(maps) is { } settings && await AiCheck.OrNothing(labels) is { } names
            ? new ChestSignCheck(settings, names, fail)
            : null;
    }

    /// <summary>Finds labels that no map uses.</summary>
    public void CheckLabels()
    {
        var used = maps.stageSetting.SelectMany(map => map.stageInfo).SelectMany(LabelsOf).SelectMany(list => list);
        foreach (var label in labels.treasureChestLabelList.ExceptBy(used, label => label.labelName))
            fail(new(Labels + ".json", 1, $"no map uses the label \"{label.labelName}\""));
    }

    /// <param name="index">The stage's place within its quest, from 0 on.</param>
    public void CheckStage(long chapterId, int index, IReadOnlyCollection<long> chests)
    {
        if (maps.Find(chapterId) is not { } map) return;
        var info = map.stageInfo.Find(info => info.index == index) ?? new();
        foreach (var list in info.isTreasure ? LabelsOf(info) : [[]])
        {
            foreach (var label in list.Where(label => !chests.Contains(labels.GetTreasureChestId(label))))
                Fail($"the map marks \"{label}\", which is no label of a chest that stands there");
            foreach (var chest in chests.Except(list.Select(labels.GetTreasureChestId)))
                Fail($"the map doesn't mark chest {chest}");
        }

        void Fail(string what) => fail(new(Maps + ".json", 1, $"chapter {chapterId}, index {index}: {what}"));
    }

    private static List<string>[] LabelsOf(MiniMapSetting.StageInfo info) =>
        [info.treasureInfo.normalLabelList, info.treasureInfo.hardLabelList, info.treasureInfo.veryHardLabelList];
}
