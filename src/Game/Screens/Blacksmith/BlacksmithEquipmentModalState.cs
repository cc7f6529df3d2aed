namespace Tarnel;

/// <summary>The smith's bench, for the piece that the <see cref="BlacksmithEquipmentModalConfig"/> names.</summary>
public sealed partial class BlacksmithEquipmentModalState : ModalState<UIBlacksmithEquipmentModal>
{
    [Field] private readonly GraphTemplate blacksmithSellConfirmModalState = null!,
        blacksmithSellResultModalState = null!;
    [Field] private readonly GraphTemplate equipmentSortModalState = null!, equipmentFilterModalState = null!;
    [Field] private readonly GraphTemplate equipmentDetailModalState = null!;

    [Inject] private readonly BlacksmithEquipmentModalConfig _config = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;

    private bool _shouldRefreshView;

    private ModelEquipment Piece => _equipmentRepository.Require(_config.SelectedEquipmentId ?? "");
    private bool IsPieceSold => _equipmentRepository.GetSync(_config.SelectedEquipmentId ?? "") is null;
    private ModelCharacter? Customer => _characterRepository.GetSync(_config.SelectedCharacterId ?? "");

    private EquipmentShelf Shelf => field ??= new(
        this, container, new(equipmentDetailModalState, equipmentSortModalState, equipmentFilterModalState),
        () => view.sell.cells, OnUpdateSellEquipmentList);

    private EquipmentSale Sale => field ??= new(this, container, Shelf, new(
        () => view.sell, Redraw, blacksmithSellConfirmModalState, blacksmithSellResultModalState, CloseIfEmpty))
    {
        Customer = () => Customer,
    };

    protected override IRepository[] Needs =>
        [.. Shelf.Repositories, .. Sale.Repositories, _equipmentCampaignRepository, _pointRepository];

    protected override void Show() => view.Initialize(new()
    {
        refine = CreateRefineEntity(),
        sell = Sale.CreateSellEntity(),
        closeButton = { onClick = Close },
        modal = { onClickBackground = Close },
    });

    private void Close()
    {
        if (_isRefining) return;
        _config.OnClose?.Invoke(_shouldRefreshView);
        Exit();
    }

    /// <summary>Who has sold what lay on the bench has nothing left to do at it.</summary>
    private void CloseIfEmpty()
    {
        if (IsRunning && IsPieceSold) Close();
    }

    private void OnUpdateSellEquipmentList()
    {
        _config.OnUpdateEquipment?.Invoke();
        view.sell.Set(Sale.CreateSellEntity());
    }

    /// <summary>After a request: each tab shows Gold, whetstones or pieces that the other one changes.</summary>
    private void Redraw()
    {
        _shouldRefreshView = true;
        if (IsPieceSold) return;
        Customer?.UpdateTemporaryModelEquipment(Piece);
        view.refine.Set(CreateRefineEntity());
        view.sell.cells.KeepPlace(() => view.sell.Set(Sale.CreateSellEntity()));
    }
}
