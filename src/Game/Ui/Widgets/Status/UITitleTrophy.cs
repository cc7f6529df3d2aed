namespace VkoUI;

/// <summary>Gives a title's label the colour and the trophy of its grade. Without a title it is hidden.</summary>
public sealed class UITitleTrophy : Component
{
    [Field] private TextLabel _titleName = null!;
    [Field] private Image _titleIcon = null!;
    [Field] private TitleTrophyTable titleTrophyTable = null!;

    /// <summary>The owner writes the name itself.</summary>
    public void SetTitleData(UIConstant.TitleTrophyType type, string? name)
    {
        Object.ActiveSelf = !string.IsNullOrEmpty(name);
        if (!Object.ActiveSelf || titleTrophyTable.GetDataByTrophyType(type) is not { } look) return;
        (_titleName.Color, _titleIcon.Sprite) = (look.fontColor, look.icon);
        _titleIcon.Object.ActiveSelf = type != UIConstant.TitleTrophyType.NONE;
    }
}
