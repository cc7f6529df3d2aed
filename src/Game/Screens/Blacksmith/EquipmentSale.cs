using static Tarnel.Services.BlacksmithEquipmentSellUtility;
using Cell = VkoUI.XIUIBlacksmithSellEquipmentCell.Entity;

namespace Tarnel;

/// <summary>
/// The choice of pieces to sell, its questions and the sale itself, for the smith's screen and for his bench.
/// </summary>
public sealed class EquipmentSale(
    VkoStateBehaviour holder, Container container, EquipmentShelf shelf, EquipmentSale.Links links)
{
    private const int HighRarity = 4;

    private readonly EquipmentRepository _equipment = container.Resolve<EquipmentRepository>();
    private readonly ItemRepository _items = container.Resolve<ItemRepository>();
    private readonly DefineValueRepository _defines = container.Resolve<DefineValueRepository>();
    private readonly MessageRepository _messages = container.Resolve<MessageRepository>();
    private readonly EquipmentDomainService _service = container.Resolve<EquipmentDomainService>();
    private readonly UIGenericModalStateFactory _dialogs = container.Resolve<UIGenericModalStateFactory>();
    private readonly List<string> _selectedEquipmentIdList = [];
    private bool _isSelling;

    public IRepository[] Repositories => [_items, _defines, _messages];

    /// <summary>A character whose pieces count as worn while it only tries them on.</summary>
    public Func<ModelCharacter?> Customer { get; init; } = () => null;

    private int SelectionLimit => _defines.GetInt("EQUIPMENT_SELL_MAX_SELECT_COUNT");
    private ModelEquipment[] Chosen => [.. _selectedEquipmentIdList.Select(_equipment.Require)];

    public void Clear() => _selectedEquipmentIdList.Clear();

    /// <summary>What is no longer listed, or can no longer be sold, leaves the choice.</summary>
    public XIUIBlacksmtihEquipmentSell.Entity CreateSellEntity()
    {
        Cell[] cells = [.. shelf.Listed.Select(CreateCell)];
        var stillChosen = cells.Where(cell => cell.isSelect).Select(cell => cell.equipmentId).ToHashSet();
        _selectedEquipmentIdList.RemoveAll(id => !stillChosen.Contains(id));
        return WithTotals(new()
        {
            cells = cells,
            count = [shelf.Owned, shelf.Limit],
            isFiltered = shelf.Info.IsFilterd,
            displaySortKey = shelf.Info.SortKey,
            displaySortOrder = shelf.Info.SortOrder,
            sortButton = { onClick = shelf.OpenSort },
            filterButton = { onClick = shelf.OpenFilter },
            sellButton = { onClick = OpenSellConfirmModal },
        });
    }

    private Cell CreateCell(ModelEquipment piece, int index)
    {
        var thumbnail = shelf.ThumbnailOf(piece, index);
        if (Customer() is { } customer && customer.IsEquippedTemporaryModelEquipment(piece.EquipmentId))
            thumbnail.equippingCharacter ??= customer.Thumbnail;
        var cell = new Cell
            { equipment = thumbnail, equipmentId = piece.EquipmentId, entityIndex = index, saleAmount = piece.Price };
        var isInAbyss = shelf.WearerOf(piece)?.IsSortieAbyss == true;
        if (isInAbyss) thumbnail.disabledLabel = _messages.GetMessage("Abyss.Used");
        if (isInAbyss || piece.IsLocked)
        {
            thumbnail.overlay = UIConstant.ThumbnailOverlay.DISABLED;
            return cell;
        }
        cell.isSelect = _selectedEquipmentIdList.Contains(piece.EquipmentId);
        thumbnail.button.onClick = () => OnEquipmentButtonClicked(cell, piece);
        return cell;
    }

    private void OnEquipmentButtonClicked(Cell cell, ModelEquipment piece)
    {
        if (cell.isSelect) Select(cell, false);
        else if (_selectedEquipmentIdList.Count >= SelectionLimit)
            _dialogs.Tell(holder, "General.Confirm", "Equipment.SelectSellLimit", "General.Close");
        else if (!string.IsNullOrEmpty(cell.equipment.equippingCharacter))
            Ask(cell, "Equipment.SelectSellAlreadyEquip");
        else if (piece.CurrentRarity >= HighRarity && AllowShowSellRarity4ConfirmModal)
            Ask(cell, "Equipment.SelectSellRarity4", neverAgain => SetAllowShowSellRarity4ConfirmModal(!neverAgain));
        else if (piece.CurrentExp > 0) Ask(cell, "Equipment.SelectSellRefined");
        else Select(cell, true);
    }

    private void Ask(Cell cell, string message, Action<bool>? onTicked = null)
    {
        var question = UIGenericModal.CreateEntity(
            _messages.Confirm(), _messages.GetMessage(message), _messages.Yes(), _messages.No(),
            () => Select(cell, true));
        if (onTicked is not null) question.buttonLayout = UIGenericModal.ButtonLayout.CHECK_BOX_DIALOG;
        question.checkBox.onValueChanged = onTicked;
        _dialogs.Open(question, holder);
    }

    private void Select(Cell cell, bool isSelected)
    {
        _selectedEquipmentIdList.Remove(cell.equipmentId);
        if (cell.isSelect = isSelected) _selectedEquipmentIdList.Add(cell.equipmentId);
        var view = links.View();
        WithTotals(view.entity);
        view.OnUpdateCellAt(cell.entityIndex);
        view.OnUpdateSellAmounts();
    }

    private XIUIBlacksmtihEquipmentSell.Entity WithTotals(XIUIBlacksmtihEquipmentSell.Entity entity)
    {
        (entity.selectedCount, entity.proceeds) =
            ([_selectedEquipmentIdList.Count, SelectionLimit], ProceedsOf(Chosen));
        return entity;
    }

    private XIUIBlacksmithProceeds.Entity ProceedsOf(ModelEquipment[] pieces)
    {
        var stones = GetExpMaterialCountList(_items, _defines, pieces);
        return new()
        {
            sellTotalAmount =
                Math.Min(pieces.Sum(piece => piece.Price), _defines.GetInt("EQUIPMENT_SELL_MAX_GAIN_LUCRE_VALUE")),
            expMaterialLarge = stones[0], expMaterialMedium = stones[1], expMaterialSmall = stones[2],
        };
    }

    private void OpenSellConfirmModal()
    {
        var pieces = Chosen;
        SubStateModule question = null!;
        question = holder.OpenWith(links.Confirm, new UIBlacksmithSellConfirmModal.Entity
        {
            equipments = Array.ConvertAll(pieces, piece =>
            {
                var thumbnail = EquipmentUtils.CreateThumbnailEntity(piece);
                thumbnail.equippingCharacter = shelf.WearerOf(piece)?.Thumbnail;
                thumbnail.button.onLongTap = () => shelf.OpenDetails(piece).Ended += AskAgainIfFewer;
                return thumbnail;
            }),
            proceeds = ProceedsOf(pieces),
            okButton = { onClick = () => SellAsync(pieces).Forget("Selling equipment") },
        });

        // A piece that was locked meanwhile has left the choice.
        void AskAgainIfFewer()
        {
            if (!holder.IsRunning || _selectedEquipmentIdList.Count == pieces.Length) return;
            holder.RemoveModule(question);
            if (_selectedEquipmentIdList.Count > 0) OpenSellConfirmModal();
        }
    }

    private async Task SellAsync(ModelEquipment[] pieces)
    {
        if (_isSelling) return;
        _isSelling = true;
        try
        {
            var result = new UIBlacksmithSellResultModal.Entity
                { equipmentAmount = pieces.Length, proceeds = ProceedsOf(pieces) };
            var ids = Array.ConvertAll(pieces, piece => piece.EquipmentId);
            await _service.RequestEquipmentUnEquipAsync(Array.FindAll(pieces, piece => piece.CharacterId != ""));
            await _service.RequestEquipmentSellAsync(ids);
            Customer()?.TemporaryModelEquipments.RemoveAll(piece => ids.Contains(piece.EquipmentId));
            if (holder.IsRunning) holder.OpenWith(links.Result, result).Ended += () => links.OnTold?.Invoke();
        }
        finally
        {
            _isSelling = false;
            if (holder.IsRunning) links.OnChanged();
        }
    }

    /// <param name="OnChanged">After a sale, also one that failed: its pieces may have been taken off by then.</param>
    /// <param name="OnTold">When the player has seen what a sale brought.</param>
    public sealed record Links(
        Func<XIUIBlacksmtihEquipmentSell> View, Action OnChanged, GraphTemplate Confirm, GraphTemplate Result,
        Action? OnTold = null);
}

public sealed class BlacksmithSellConfirmModalState()
    : QuestionModalState<UIBlacksmithSellConfirmModal, UIBlacksmithSellConfirmModal.Entity>(
        it => (it.okButton, it.cancelButton, it.modal));

public sealed class BlacksmithSellResultModalState()
    : SaleResultState<UIBlacksmithSellResultModal, UIBlacksmithSellResultModal.Entity>(
        it => (it.closeButton, it.modal));
