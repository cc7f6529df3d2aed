using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>One option of a piece of equipment: which status it raises, by how much, and how often it grew.</summary>
public sealed partial class XIUIEquipmentStatusSkillOption : XIUIStatusLine
{
    [Part] public readonly XIUIText efficacyValue;
    [Part] public readonly XIUIImageChanger refineCounter;

    public override void OnSet()
    {
        base.OnSet();
        Object.ActiveSelf = true;
    }

    public new partial class Entity;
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
