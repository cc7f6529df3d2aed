namespace Tarnel;

/// <summary>
/// The player's pieces in the order and through the filter that all lists of equipment share, with the modals that
/// change those and the one that shows a piece. Its holder redraws whenever it is told to.
/// </summary>
public sealed class EquipmentShelf(
    VkoStateBehaviour holder, Container container, EquipmentShelf.Modals modals, Func<IScrolledList> list,
    Action redraw)
{
    private readonly EquipmentRepository _equipment = container.Resolve<EquipmentRepository>();
    private readonly CharacterRepository _characters = container.Resolve<CharacterRepository>();
    private readonly UserStatusRepository _status = container.Resolve<UserStatusRepository>();

    public SelectedEquipmentInfo Info { get; } = container.Resolve<SelectedEquipmentInfo>();
    public IRepository[] Repositories => [_equipment, _characters, _status];

    /// <summary>All pieces take room, also those that the filter hides.</summary>
    public int Owned => _equipment.GetsSync().Count;

    public int Limit => _status.GetUserStatus().GetLimitEquipmentHasCount();
    public bool CanExtend => _status.GetUserStatus().CanExtendEquipmentPossessionCount();

    public IEnumerable<ModelEquipment> Listed => _equipment.GetsSync(
        Info.SortOrder, Info.SortKey, Info.FilterRarity, Info.FilterEquipmentType, Info.MasterEquipmentFilterId,
        isPrimarySortOnly: false).Values;

    public ModelCharacter? WearerOf(ModelEquipment piece) => _characters.GetSync(piece.CharacterId);

    public XIUIEquipmentThumbnail.Entity ThumbnailOf(ModelEquipment piece, int index)
    {
        var cell = EquipmentUtils.CreateThumbnailEntity(Info.SortKey, piece, index);
        cell.equippingCharacter = WearerOf(piece)?.Thumbnail;
        cell.button.onLongTap = () => OpenDetails(piece);
        return cell;
    }

    /// <summary>Lists the pieces in a view of their own.</summary>
    public void Show(
        UIEquipmentCollectionView view, string title, Action extend, Action<ModelEquipment> choose,
        Func<ModelEquipment, UIConstant.ThumbnailOverlay> overlayOf)
    {
        view.Set(new()
        {
            label = LocalizeTranslator.Translate(title),
            equipments = [.. Listed.Select(ToCell)],
            isFiltered = Info.IsFilterd,
            displaySortKey = Info.SortKey,
            displaySortOrder = Info.SortOrder,
            addButton = { onClick = extend },
            sortButton = { onClick = OpenSort },
            filterButton = { onClick = OpenFilter },
        });
        view.ShowRoom(Owned, Limit, CanExtend);

        XIUIEquipmentThumbnail.Entity ToCell(ModelEquipment piece, int index)
        {
            var cell = ThumbnailOf(piece, index);
            (cell.overlay, cell.button.onClick) = (overlayOf(piece), () => choose(piece));
            return cell;
        }
    }

    public void OpenSort() => OpenListModal(modals.Sort);
    public void OpenFilter() => OpenListModal(modals.Filter);

    /// <summary>
    /// A lock that is answered after the modal has closed is still shown, as long as the holder is there.
    /// </summary>
    public SubStateModule OpenDetails(ModelEquipment piece)
    {
        var before = Info.EquipmentId;
        (Info.EquipmentId, Info.OnUpdateDetail) = (piece.EquipmentId, RedrawInPlace);
        var details = holder.Open(modals.Details);
        details.Ended += () => Info.EquipmentId = before;
        return details;
    }

    /// <summary>For what has changed with a piece, and not with the order or the filter.</summary>
    public void RedrawInPlace()
    {
        if (holder.IsRunning) list().KeepPlace(redraw);
    }

    private void OpenListModal(GraphTemplate graph)
    {
        Info.OnUpdateEquipmentList = Redraw;
        holder.Open(graph);
    }

    private void Redraw()
    {
        if (holder.IsRunning) redraw();
    }

    public sealed record Modals(GraphTemplate Details, GraphTemplate Sort, GraphTemplate Filter);
}
