/*
 * Reveals the reward of a clear from a chest, and lays out rewards that can be sold. The step
 * shows either the chest or the sign for no reward, plays the chest's clips and puts the reward in
 * its place; ShowEnd sets the same end without clips. The sale reward arranges its texts, options
 * and sell button by the asset type that its subclass supplies, and each equipment option fills a
 * line of its own.
 */
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>The chest that every clear opens. One with equipment in it can't be skipped.</summary>
public sealed partial class XIUIQuestResultClearReward : XIUIQuestResultStep
{
    [Part] public readonly XIUIQuestResultClearRewardItem rewardItem;

    [Field] private readonly SceneObject _treasureBox, _none;

    /// <summary>
    /// Goes by the reward's own type, while the layout goes by the asset type of its thumbnail.
    /// They are separate fields, so whoever fills the entity has to keep them in agreement.
    /// </summary>
    protected override bool CanBeSkipped => entity.rewardItem.type != XIUIQuestResultClearRewardItem.Type.EQUIPMENT;

    /// <summary>
    /// A reward without a name counts as none, for the first state, the presentation and the end
    /// alike.
    /// </summary>
    private bool IsEmpty => string.IsNullOrEmpty(entity.rewardItem.name);

    public override void OnSet() => (_none.ActiveSelf, _treasureBox.ActiveSelf) = (IsEmpty, !IsEmpty);

    protected override async Task PresentAsync(CancellationToken skip)
    {
        if (IsEmpty) return;
        PlaySound(SEList.RESULT_TREASUREBOX_SHAKE);
        await PlayClip(_treasureBox, "Wait", skip);
        PlaySound(SEList.RESULT_TREASUREBOX_OPEN02);
        await PlayClip(_treasureBox, "Rare", skip);
        _treasureBox.ActiveSelf = false;
        await PlayClip(rewardItem.Object, "In", skip);
    }

    /// <summary>
    /// With no reward both are switched off, which leaves the sign that OnSet has shown.
    /// </summary>
    protected override void ShowEnd() => (_treasureBox.ActiveSelf, rewardItem.Object.ActiveSelf) = (false, !IsEmpty);
}

/// <summary>A reward that can be sold on the spot: an item, or equipment with its options.</summary>
public abstract partial class XIUISaleReward : XIUICustomBase
{
    [Part] public readonly XIUIText name, description;
    [Part] public readonly XIUIQuestResultEquipmentSkillOption setOption, mainOption;
    [Part] public readonly XIUIQuestResultEquipmentSkillOption subOption1, subOption2, subOption3, subOption4;
    [Part] public readonly XIUIButtonExtends sellButton;
    [Part<int>] public readonly XIUIText saleAmount;

    [Field] private readonly SceneObject _options, _sale;

    protected abstract UIConstant.ThumbnailAssetType AssetType { get; }

    public override void OnSet() => UpdateRewardItem();

    /// <summary>
    /// Reads the entity afresh, so it can be called again once isSold has changed, without a whole
    /// OnSet.
    /// </summary>
    public void UpdateRewardItem()
    {
        _options.ActiveSelf = AssetType == UIConstant.ThumbnailAssetType.EQUIPMENT;
        // Equipment shows its options instead of a description, and a description that only
        // repeats the name is left out.
        description.SetActive(!_options.ActiveSelf && entity.description != entity.name);
        // An amount of 0 hides the whole sale part. A sold reward with an amount keeps it, with
        // the button locked and relabelled.
        _sale.ActiveSelf = entity.saleAmount > 0;
        sellButton.isLock = entity.isSold;
        sellButton.SetTerm(entity.isSold ? "Quest.Result.Sold" : "ItemDetails.Sell");
    }

    public partial class Entity
    {
        public bool isSold;
    }
}

public sealed partial class XIUIQuestResultClearRewardItem : XIUISaleReward
{
    public enum Type { ITEM, EQUIPMENT }

    [Part] public readonly XIUIThumbnail item;

    protected override UIConstant.ThumbnailAssetType AssetType => entity.item.assetType;

    public new partial class Entity
    {
        public Type type;
    }
}

public sealed partial class XIUIQuestResultEquipmentSkillOption : XIUICustomBase
{
    /// <summary>Empty where there is no such line.</summary>
    [Part] public readonly XIUITextExtends efficacyValue;

    [Field] private readonly XIUITextExtends _efficacyType;
    [Field] private readonly StatusTable _statusTable = null!;

    public override void OnSet()
    {
        Object.ActiveSelf = !string.IsNullOrEmpty(entity.efficacyValue);
        // The series line takes its label from the series name, the others from the status table.
        // Where the table has no data, null is passed on as the label.
        _efficacyType.Set(entity.statusType == UIConstant.StatusType.NONE
            ? LocalizeTranslator.Translate("Format.SET_OPTIONS", entity.seriesName)
            : _statusTable.GetData(entity.statusType)?.translateLabel);
        var color = entity.isHighEfficacyValue ? XIUITextExtends.ColorType.EXTRA : XIUITextExtends.ColorType.DEFAULT;
        _efficacyType.SetColor(color);
        efficacyValue.SetColor(color);
    }

    public partial class Entity
    {
        /// <summary>NONE for the line of the series.</summary>
        public UIConstant.StatusType statusType;

        public string? seriesName;
        public bool isHighEfficacyValue;
    }
}
