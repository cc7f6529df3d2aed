namespace Tarnel;

/// <summary>A screen that lists all equipment. It begins unfiltered, in the order that the last one had.</summary>
public abstract class EquipmentScreenState<TView> : OutGameScreenState where TView : UIClassBase
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate equipmentDetailModalState = null!, possessionLimitExtendModalState = null!;
    [Field] private readonly GraphTemplate equipmentSortModalState = null!, equipmentFilterModalState = null!;

    private readonly ViewModule<TView> _view = new();

    protected TView View => _view.View;

    protected EquipmentShelf Shelf => field ??= new(
        this, container, new(equipmentDetailModalState, equipmentSortModalState, equipmentFilterModalState),
        () => List, OnUpdateEquipmentList);

    protected abstract IScrolledList List { get; }
    protected abstract void OnUpdateEquipmentList();

    protected override IRepository[] Needs => [.. Shelf.Repositories];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        Shelf.Info.ClearFilter();
        OnUpdateEquipmentList();
        View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    protected void ExtendLimit() => OpenWith(possessionLimitExtendModalState, new PossessionLimitExtendModalConfig
    {
        RewardType = RewardType.Equipment, OnExpandComplete = Shelf.RedrawInPlace,
    });
}

/// <summary>A tap on a piece shows it.</summary>
public sealed class EquipmentListState : EquipmentScreenState<UIEquipmentCollectionView>
{
    protected override IScrolledList List => View.equipments;

    protected override void OnUpdateEquipmentList() => Shelf.Show(
        View, "Equipment.ListView", ExtendLimit, piece => Shelf.OpenDetails(piece),
        piece => piece.IsLevelMax ? UIConstant.ThumbnailOverlay.LV_MAX : UIConstant.ThumbnailOverlay.NONE);
}
