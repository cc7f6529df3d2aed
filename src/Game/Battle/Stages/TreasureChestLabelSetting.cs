namespace Tarnel;

/// <summary>Stages name their chests by labels, tables and server by ids.</summary>
public sealed class TreasureChestLabelSetting
{
    [Field] public List<TreasureChestLabel> treasureChestLabelList { get; set; } = [];

    /// <summary>0 for an unknown label.</summary>
    public long GetTreasureChestId(string labelName) =>
        treasureChestLabelList.Find(chest => chest.labelName == labelName)?.treasureChestId ?? 0;
}

public sealed record TreasureChestLabel(string labelName, long treasureChestId);
