namespace VkoUI;

/// <summary>The trophy of each rank of title, and the colour of its name.</summary>
public sealed class TitleTrophyTable
{
    [Field] private readonly List<TrophyData> _dataList = [];

    public TrophyData? GetDataByTrophyType(UIConstant.TitleTrophyType type) =>
        _dataList.FindLast(row => row.trophyType == type);

    public sealed record TrophyData(UIConstant.TitleTrophyType trophyType, Color fontColor, Sprite? icon = null);
}
