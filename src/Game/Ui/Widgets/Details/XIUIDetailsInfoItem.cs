namespace VkoUI;

/// <summary>A row that tells of a special attack, a skill, a passive skill or what a set of equipment does.</summary>
public sealed partial class XIUIDetailsInfoItem : XIUICustomBase
{
    [Part<int>] public readonly XIUITextExtends infoLv;
    [Part] public readonly XIUITextExtends infoDescription;
    [Field] public readonly XIUITextExtends infoName;
    [Field] public readonly XIUILoadAssetImage icon;
    [Field] private readonly UISetOptionEfficacyIcon _iconSetOption;
    [Field] private readonly UICanvasRendererExtends _skillBg;
    [Field] private readonly RectTransform _categoryContainer;
    [Field] private readonly TextLabel? _categoryName;

    /// <summary>The picture of a special attack or passive skill; that of a skill is loaded.</summary>
    [Field] private Sprite? _iconSprite = null;
    [Field] private Vector2 _skillCategorySize = new(128);
    [Field] private Vector2 _setOptionCategorySize = new(96);
    [Field] private Layout _initLayout = Layout.SKILL;
    [Field] private List<SceneObject> _enableObjects = [];
    [Field] private List<SceneObject> _disableObjects = [];

    public enum State { ENABLE, DISABLE }

    public enum Layout { SPECIAL_ATTACK, SKILL, SET_OPTION, PASSIVE_SKILL }

    /// <summary>A passive skill is laid out as a special attack.</summary>
    public Layout layout => _initLayout == Layout.PASSIVE_SKILL ? Layout.SPECIAL_ATTACK : _initLayout;

    public override void OnSet()
    {
        SetLayout(_initLayout);
        SetState(entity.state);
    }

    public void SetLayout(Layout next)
    {
        _initLayout = next;
        var isSet = next == Layout.SET_OPTION;
        _categoryContainer.Size = isSet ? _setOptionCategorySize : _skillCategorySize;
        icon.Object.ActiveSelf = infoLv.Object.ActiveSelf = !isSet;
        _iconSetOption.Object.ActiveSelf = isSet;
        _skillBg.SetAlpha(next == Layout.SKILL ? 1 : 0);
        infoName.Set(isSet && entity.infoName != "" ? NameOfSet() : entity.infoName);
        _categoryName?.SetTerm(CaptionOf(next));

        if (isSet) _iconSetOption.SetEfficacyOptionSprite((int)entity.efficacyType);
        else if (next == Layout.SKILL) icon.Set(entity.icon);
        else icon.SetAsset(_iconSprite);
    }

    public void SetState(State state)
    {
        var isDisabled = state == State.DISABLE;
        foreach (var shown in _enableObjects) shown.ActiveSelf = !isDisabled;
        foreach (var shown in _disableObjects) shown.ActiveSelf = isDisabled && layout == Layout.SET_OPTION;
    }

    private static string CaptionOf(Layout kind) => kind switch
    {
        Layout.SPECIAL_ATTACK => "Caption.SPECIAL_ATTACK",
        Layout.PASSIVE_SKILL => "Caption.PASSIVE_SKILL",
        Layout.SET_OPTION => "Control.SetEffect",
        _ => "Caption.SKILL",
    };

    private string NameOfSet() => TextFormatUtil.FormatIgnoreErrorFormat(
        FormatTextTranslateSetting.Default.GetText(FormatTextTranslateSetting.TextType.SET_OPTIONS), entity.infoName);

    public partial class Entity
    {
        public string icon = "";
        public string infoName = "";
        public State state;
        public UIConstant.EquipmentOptionEfficacyType efficacyType;
    }
}

public sealed class XIUIDetailsInfoItemList : XIUIDataListBase<XIUIDetailsInfoItem, XIUIDetailsInfoItem.Entity>;
