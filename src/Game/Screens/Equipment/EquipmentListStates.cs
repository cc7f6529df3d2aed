namespace Tarnel;

/// <summary>A screen that lists all equipment. It begins unfiltered, in the order that the last one had.</summary>
public abstract class EquipmentScreenState<TView> : OutGameScreenState where TView : UIClassBase
{
    [Field] private readonly StateLink? backState = null;
    [Field] private readonly GraphTemplate equipmentDetailModalState = null!, possessionLimitExtendModalState = null!;
    [Field] private readonly GraphTemplate equipmentSortModalState = null!, equipmentFilterModalState = null!;

    private readonly ViewModule<TView> _view = new();

    protected TView View => _view.View;

    protected EquipmentShelf Shelf => field ??= new(
        this, container, new(equipmentDetailModalState, equipmentSortModalState, equipmentFilterModalState),
        OnUpdateEquipmentList);

    protected abstract void OnUpdateEquipmentList();

    protected override void OnStateAwake()
    {
        AddModule(_view);
        AddModule(new LoadRepositoryModule(Shelf.Repositories));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        Shelf.Info.ClearFilter();
        OnUpdateEquipmentList();
        View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    protected void ExtendLimit() => OpenWith(possessionLimitExtendModalState, new PossessionLimitExtendModalConfig
    {
        RewardType = RewardType.Equipment, OnExpandComplete = OnUpdateEquipmentList,
    });
}

/// <summary>A tap on a piece shows it.</summary>
public class EquipmentListState : EquipmentScreenState<UIEquipmentCollectionView>
{
    protected virtual string Title => "Equipment.ListView";

    protected virtual void Choose(ModelEquipment piece) => Shelf.OpenDetails(piece);

    protected override void OnUpdateEquipmentList()
    {
        View.Set(new()
        {
            label = LocalizeTranslator.Translate(Title),
            equipments = [.. Shelf.Listed.Select(ToCellEntity)],
            isFiltered = Shelf.Info.IsFilterd,
            displaySortKey = Shelf.Info.SortKey,
            displaySortOrder = Shelf.Info.SortOrder,
            addButton = { onClick = ExtendLimit },
            sortButton = { onClick = Shelf.OpenSort },
            filterButton = { onClick = Shelf.OpenFilter },
        });
        View.ShowRoom(Shelf.Owned, Shelf.Limit, Shelf.CanExtend);
    }

    protected virtual UIConstant.ThumbnailOverlay OverlayOf(ModelEquipment piece) =>
        piece.IsLevelMax ? UIConstant.ThumbnailOverlay.LV_MAX : UIConstant.ThumbnailOverlay.NONE;

    private XIUIEquipmentThumbnail.Entity ToCellEntity(ModelEquipment piece, int index)
    {
        var cell = Shelf.ThumbnailOf(piece, index);
        (cell.overlay, cell.button.onClick) = (OverlayOf(piece), () => Choose(piece));
        return cell;
    }
}
