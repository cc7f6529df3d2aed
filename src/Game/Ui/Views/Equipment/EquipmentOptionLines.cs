using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>One option of a piece of equipment: which status it raises, by how much, and how often it grew.</summary>
public sealed partial class XIUIEquipmentStatusSkillOption : XIUICustomBase
{
    [Part] public readonly XIUIText efficacyValue;
    [Part] public readonly XIUIImageChanger refineCounter;

    [Field] private readonly StatusTable _statusTable = null!;
    [Field] private readonly Image _icon;
    [Field] private readonly TextLabel _parameter;

    public override void OnSet()
    {
        Object.ActiveSelf = true;
        var row = _statusTable.GetData(entity.statusType);
        (_icon.Sprite, _icon.Enabled) = (row?.sprite, row?.sprite is not null);
        _parameter.Text = row?.translateLabel ?? "";
    }

    public partial class Entity
    {
        public UIConstant.StatusType statusType = UIConstant.StatusType.HP;
    }
}

public sealed class XIUIEquipmentStatusSkillOptionList
    : XIUIDataListBase<XIUIEquipmentStatusSkillOption, XIUIEquipmentStatusSkillOption.Entity>;

/// <summary>A piece's series and how much of it is worn. Its colours are made for parchment.</summary>
public sealed partial class XIUIEquipmentStatusSetOption : XIUICustomBase
{
    public const string SERIES_COUNT_ACTIVATE_TAG = "<color=#2b7aff>{0}</color>";
    public const string SERIES_COUNT_TAG = "<color=#616161>{0}</color>";
    public const int SERIES_SET_MAX_NUMBER = 3;

    [Part] public readonly XIUITextExtends description;
    [Field] public readonly TextLabel seriesName;

    /// <summary>A message that takes the series' name and the count.</summary>
    [Field] private readonly string _seriesFormat = "{0} {1}";

    public override void OnSet()
    {
        var isComplete = entity.seriesEquippedCount == SERIES_SET_MAX_NUMBER;
        var count = TextFormatUtil.FormatIgnoreErrorFormat(
            isComplete ? SERIES_COUNT_ACTIVATE_TAG : SERIES_COUNT_TAG, $"{entity.seriesEquippedCount}");
        seriesName.Text = LocalizeTranslator.Translate(_seriesFormat, entity.seriesName, count);
        description.Label?.Color = isComplete ? FontColor.SET_OPTION_ACTIVE_COLOR : FontColor.SET_OPTION_INACTIVE_COLOR;
    }

    public partial class Entity
    {
        public int seriesEquippedCount;
        public string seriesName = "";
    }
}

public sealed class XIUIEquipmentThumbnailVirtualScrollView
    : XIUIVirtualScrollView<XIUIEquipmentThumbnail.Entity, XIUIEquipmentThumbnail>;
