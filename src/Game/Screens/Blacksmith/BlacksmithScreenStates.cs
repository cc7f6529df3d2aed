using static VkoUI.BlacksmithTopMenuCircleButtonSetting;

namespace Tarnel;

/// <summary>The forge: a ring of refining and selling, and word of a campaign while there is one.</summary>
public sealed class BlacksmithTopState : OutGameScreenState
{
    [Field] private readonly StateLink? blacksmithEquipmentRefineState = null, blacksmithEquipmentSellState = null;
    [Field] private readonly StateLink? backState = null;

    [Inject] private readonly EquipmentCampaignRepository _equipmentCampaignRepository = null!;

    private readonly ViewModule<UIBlacksmithTopView> _view = new();
    private readonly FieldScript _field = FieldScript.Blacksmith();
    private MenuType _menuType;

    protected override void OnStateAwake()
    {
        AddModule(_view);
        AddModule(new LoadRepositoryModule(_equipmentCampaignRepository));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        _view.View.Initialize(new()
        {
            circleSelector = { circleItems = Array.ConvertAll(Enum.GetValues<MenuType>(), CreateCircleButton) },
            campaign = { message = _equipmentCampaignRepository.GetEquipmentCampaign()?.Message ?? "" },
            onFinishedOut = Next,
        });
        Host.PushBackgroundUI(CommonBackground);
        await _field.OpenAsync(Host, visit);
        Host.SetFrontUI(onBack: () => Leave(backState));
        await uiFade.FadeInAsync(visit);
        SoundManager.Instance.PlayBlacksmithTopVoice();
        _view.View.StartInAnimation();
    }

    protected override void OnStateEnd()
    {
        _field.Close();
        base.OnStateEnd();
    }

    private UITopMenuCircleItem.Entity CreateCircleButton(MenuType type) =>
        new() { circleButton = { itemType = (int)type, button = { onClick = () => Choose(type) } } };

    private void Choose(MenuType type)
    {
        _menuType = type;
        _view.View.StartOutAnimation();
    }

    private void Next() =>
        Leave(_menuType == MenuType.EQUIPMENT_REFINE ? blacksmithEquipmentRefineState : blacksmithEquipmentSellState);
}

/// <summary>A tap on a piece puts it on the smith's bench.</summary>
public sealed class BlacksmithEquipmentRefineState : EquipmentListState
{
    [Field] private readonly GraphTemplate blacksmithEquipmentModalState = null!;

    protected override string Title => "Equipment.RefineTitle";

    protected override UIConstant.ThumbnailOverlay OverlayOf(ModelEquipment piece) => UIConstant.ThumbnailOverlay.NONE;

    protected override void Choose(ModelEquipment piece) =>
        OpenWith(blacksmithEquipmentModalState, new BlacksmithEquipmentModalConfig
        {
            SelectedEquipmentId = piece.EquipmentId,
            OnUpdateEquipment = OnUpdateEquipmentList,
            OnClose = _ => OnUpdateEquipmentList(),
        });
}

public sealed class BlacksmithEquipmentSellState : EquipmentScreenState<UIBlacksmithSellCollectionView>
{
    [Field] private readonly GraphTemplate blacksmithSellConfirmModalState = null!,
        blacksmithSellResultModalState = null!;

    private EquipmentSale Sale => field ??= new(this, container, Shelf, new(
        () => View.sell, OnUpdateEquipmentList, blacksmithSellConfirmModalState, blacksmithSellResultModalState));

    protected override void OnStateAwake()
    {
        base.OnStateAwake();
        AddModule(new LoadRepositoryModule(Sale.Repositories));
    }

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
