namespace VkoUI;

/// <summary>A party's title; a tap turns it over to what it does.</summary>
public sealed partial class XIUIPartyTitle : XIUICustomBase
{
    public enum DisplayType { DISP_NAME, DISP_EFFICACY }

    [Part] public readonly XIUIButtonExtends titleChangeButton;

    [Field] private readonly TextLabel _titleText;
    [Field] private readonly Image _titleIcon;
    [Field] private readonly SceneObject _noTitle;
    [Field] private readonly XIUIButtonExtends _titleToggleButton;
    [Field] private readonly TitleTrophyTable _titleTrophyTable = null!;

    public DisplayType titleDisplayType { get; private set; }
    public Action? onToggle { get; set; }

    public override void OnSet()
    {
        SetTitle(titleDisplayType);
        var hasTitle = !string.IsNullOrEmpty(entity.titleName) || !string.IsNullOrEmpty(entity.titleEfficacy);
        _noTitle.ActiveSelf = !hasTitle;
        var look = _titleTrophyTable.GetDataByTrophyType(entity.titleTrophyType);
        (_titleIcon.Sprite, _titleIcon.Enabled) = (look?.icon, hasTitle && look?.icon is not null);
        if (look is not null) _titleText.Color = look.fontColor;
    }

    public void SetTitle(DisplayType type)
    {
        titleDisplayType = type;
        _titleIcon.SetActive(type == DisplayType.DISP_NAME);
        _titleText.Text = (type == DisplayType.DISP_NAME ? entity.titleName : entity.titleEfficacy) ?? "";
    }

    public void Toggle()
    {
        SetTitle(titleDisplayType == DisplayType.DISP_NAME ? DisplayType.DISP_EFFICACY : DisplayType.DISP_NAME);
        onToggle?.Invoke();
    }

    protected override void OnFirstSet() => _titleToggleButton.OnClick = Toggle;

    public partial class Entity
    {
        public string? titleName, titleEfficacy;
        public UIConstant.TitleTrophyType titleTrophyType = UIConstant.TitleTrophyType.GOLD;
    }
}
