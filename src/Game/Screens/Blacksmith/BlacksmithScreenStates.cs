using static VkoUI.BlacksmithTopMenuCircleButtonSetting;

namespace Tarnel;

/// <summary>The forge: a ring of refining and selling, and word of a campaign while there is one.</summary>
public sealed class BlacksmithTopState() : RingScreenState<UIBlacksmithTopView>(FieldScript.Blacksmith())
{
    [Field] private readonly StateLink blacksmithEquipmentRefineState = null!, blacksmithEquipmentSellState = null!;
    [Field] private readonly StateLink backState = null!;

    [Inject] private readonly EquipmentCampaignRepository _equipmentCampaignRepository = null!;

    protected override IRepository[] Needs => [_equipmentCampaignRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        var entity = new UIBlacksmithTopView.Entity
        {
            circleSelector =
            {
                circleItems =
                [
                    CreateItem(MenuType.EQUIPMENT_REFINE, blacksmithEquipmentRefineState),
                    CreateItem(MenuType.EQUIPMENT_SELL_COLLECTION, blacksmithEquipmentSellState),
                ],
            },
            campaign = { message = _equipmentCampaignRepository.GetEquipmentCampaign()?.Message ?? "" },
        };
        await OpenAsync(entity, () => Leave(backState), visit);
        SoundManager.Instance.PlayBlacksmithTopVoice();
    }

    private UITopMenuCircleItem.Entity CreateItem(MenuType type, StateLink link) => new()
    {
        circleButton = { itemType = (int)type, button = { onClick = () => Choose(() => Leave(link)) } },
    };
}

/// <summary>A tap on a piece puts it on the smith's bench.</summary>
public sealed class BlacksmithEquipmentRefineState : EquipmentScreenState<UIEquipmentCollectionView>
{
    [Field] private readonly GraphTemplate blacksmithEquipmentModalState = null!;

    protected override IScrolledList List => View.equipments;

    protected override void OnUpdateEquipmentList() =>
        Shelf.Show(View, "Equipment.RefineTitle", ExtendLimit, Choose, _ => UIConstant.ThumbnailOverlay.NONE);

    private void Choose(ModelEquipment piece)
    {
        var order = Shelf.Info.Order;
        OpenWith(blacksmithEquipmentModalState, new BlacksmithEquipmentModalConfig
        {
            SelectedEquipmentId = piece.EquipmentId,
            OnUpdateEquipment = Shelf.RedrawInPlace,
            OnClose = _ =>
            {
                Shelf.RedrawInPlace();
                // He may have chosen another one on the smith's second tab.
                if (Shelf.Info.Order != order) View.equipments.SetFocus(0);
            },
        });
    }
}

public sealed class BlacksmithEquipmentSellState : EquipmentScreenState<UIBlacksmithSellCollectionView>
{
    [Field] private readonly GraphTemplate blacksmithSellConfirmModalState = null!,
        blacksmithSellResultModalState = null!;

    private EquipmentSale Sale => field ??= new(this, container, Shelf, new(
        () => View.sell, Shelf.RedrawInPlace, blacksmithSellConfirmModalState, blacksmithSellResultModalState));

    protected override IScrolledList List => View.sell.cells;
    protected override IRepository[] Needs => [.. base.Needs, .. Sale.Repositories];

    protected override Task RunAsync(CancellationToken visit)
    {
        Sale.Clear();
        return base.RunAsync(visit);
    }

    protected override void OnUpdateEquipmentList()
    {
        View.Set(new() { sell = Sale.CreateSellEntity(), addButton = { onClick = ExtendLimit } });
        View.addButton.SetEnabled(Shelf.CanExtend);
    }
}
