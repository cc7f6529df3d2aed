namespace VkoUI;

/// <summary>Lies over each result of a series, and lets the player end that.</summary>
public sealed partial class UIQuestResultAutoRepeatModal : UIClassBase
{
    private const string MESSAGE_1 = "オート周回設定中", MESSAGE_2 = "オート周回を中断するには、キャンセルを押してください";

    [Part] public readonly XIUIButtonExtends cancelButton;

    [Field] private readonly TextLabel _message;

    public override void OnSet()
    {
        var text = LocalizeTranslator.Translate(MESSAGE_1);
        _message.Text = entity.isLast ? text : $"{text}\n{LocalizeTranslator.Translate(MESSAGE_2)}";
        cancelButton.SetActive(!entity.isLast);
    }

    public partial class Entity
    {
        public bool isLast;
    }
}

/// <summary>The sum of a series, and what has ended it before its time.</summary>
public sealed partial class UIAutoRepeatResultModal : UIModalBase
{
    [Part] public readonly XIUIText endedBy;
    [Part<int>] public readonly XIUIText repeatCount, recoveryStaminaCount, failedCount, totalLucreAmount;
    [Part] public readonly XIUIQuestResultDropItemVirtualScrollView rewards;
    [Part] public readonly XIUIButtonExtends detailsButton, okButton;

    public override void OnSet() => endedBy.SetActive(entity.endedBy is [_, ..]);
}

public sealed partial class UIAutoRepeatResultDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIAutoRepeatResultDetailsLogCellVirtualScrollView logs;
}

public sealed class XIUIAutoRepeatResultDetailsLogCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAutoRepeatResultDetailsLogCell.Entity, XIUIAutoRepeatResultDetailsLogCell>;

/// <summary>One run of a series.</summary>
public sealed partial class XIUIAutoRepeatResultDetailsLogCell : XIUICustomBase
{
    public enum ResultType { WIN, FAILED }

    [Part] public readonly XIUIText time;
    [Part<int[]>] public readonly XIUIText repeatCount;
    [Part] public readonly XIUIAutoRepeatResultDetailsReward clearReward;
    [Part<ResultType>] public readonly XIUIFrame resultType;

    [Field] private readonly SceneObject _empty;

    public override void OnSet()
    {
        _empty.ActiveSelf = string.IsNullOrEmpty(entity.clearReward.name);
        clearReward.SetActive(!_empty.ActiveSelf);
    }
}

public sealed partial class XIUIAutoRepeatResultDetailsReward : XIUISaleReward
{
    [Part] public readonly XIUIThumbnail rewardItem;

    protected override UIConstant.ThumbnailAssetType AssetType => entity.rewardItem.assetType;
}
