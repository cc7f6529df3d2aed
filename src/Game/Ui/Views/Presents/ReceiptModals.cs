namespace VkoUI;

/// <summary>One present, received or held back.</summary>
public sealed partial class UIPresentBoxReceiptModal : UIModalBase
{
    [Part] private readonly XIUITextExtends title;
    [Part] private readonly XIUIThumbnail item;
    [Part] private readonly XIUIText itemName, failureItemName;
    [Part] private readonly XIUIButtonExtends okButton;
    [Field] private readonly SceneObject _receiptContents, _receiptFailureContents;

    public override void OnSet()
    {
        _receiptFailureContents.ActiveSelf = !(_receiptContents.ActiveSelf = entity.isReceipt);
    }

    public partial class Entity
    {
        public bool isReceipt = true;
    }
}

public sealed partial class UIPresentBoxAllReceiptModal : UIModalBase
{
    [Part] private readonly XIUITextExtends title;
    [Part] private readonly XIUIPresentItemAllCellVirtualScrollView allCells;
    [Part] private readonly XIUIButtonExtends okButton;
    [Field] private readonly SceneObject _allReceiptFailure;

    public override void OnSet() => _allReceiptFailure.ActiveSelf = !entity.isAllReceipt;

    public partial class Entity
    {
        public bool isAllReceipt = true;
    }
}

public sealed partial class XIUIPresentItemAllCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail item;
    [Part] private readonly XIUIText itemName;
}

public sealed class XIUIPresentItemAllCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIPresentItemAllCell.Entity, XIUIPresentItemAllCell>;

/// <summary>A piece of equipment that has just been received, with the offer to sell it.</summary>
public sealed partial class UIPresentBoxEquipmentReceiptModal : UIModalBase
{
    [Part] private readonly XIUIPresentBoxEquipmentDetail presentBoxEquipmentDetail;
    [Part<int>] private readonly XIUITextExtends sellAmount;
    [Part] private readonly XIUIButtonExtends sellButton, okButton;
}

public sealed partial class XIUIPresentBoxEquipmentDetail : XIUICustomBase
{
    [Part] private readonly XIUIText name;
    [Part] private readonly XIUIThumbnail equipmentItem;
    [Part] private readonly XIUIQuestResultEquipmentSkillOption setOption, mainOption;
    [Part] private readonly XIUIQuestResultEquipmentSkillOption subOption1, subOption2, subOption3, subOption4;
}
