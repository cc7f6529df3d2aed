using Cell = VkoUI.XIUIMemoryGemSellCollectionCell.Entity;

namespace Tarnel;

/// <summary>Sells memory gems. The choice lasts over a look at one, as far as it can still be sold.</summary>
public sealed class MemoryGemSellCollectionState : CollectionState
{
    [Field] private readonly StateLink backState = null!, memoryGemDetailState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!;
    [Field] private readonly GraphTemplate memoryGemSellConfirmState = null!, memoryGemSellResultState = null!;

    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly MemoryGemDomainService _memoryGemDomainService = null!;

    private readonly List<string> _selectedMemoryGemIdList = [];

    private int SelectionLimit => _defineValueRepository.GetInt("MEMORY_GEM_SELL_MAX_SELECT_COUNT");
    private IEnumerable<ModelMemoryGem> Chosen => _selectedMemoryGemIdList.Select(_memoryGemRepository.Require);

    private MemoryGemShelf<UIMemoryGemSellCollectionView> Shelf =>
        field ??= new(memoryGemDetailState, possessionLimitExtendModalState);

    private UIMemoryGemSellCollectionView View => Shelf.View;

    public override void OnUpdateSortKey() => UpdateMemoryGems();
    public override void OnUpdateSortOrder() => UpdateMemoryGems();

    public override void OnUpdateFilter(bool isFiltered)
    {
        Shelf.IsFiltered = isFiltered;
        UpdateMemoryGems();
    }

    protected override IStateModule[] Modules => [Shelf];
    protected override IScrolledList MainList => View.memoryGems;

    protected override void OnStateAwake() => Shelf.Leaving = gem => _userInfo.SelectMemoryGem(gem.MemoryGemId);

    protected override async Task RunAsync(CancellationToken visit)
    {
        await RebuildAsync(visit);
        View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    private void UpdateMemoryGems() => Act(RebuildAsync);

    private static bool IsForSale(ModelMemoryGem gem) => gem is { IsLocked: false, EquippingCharacterId: "" };

    private async Task RebuildAsync(CancellationToken visit)
    {
        var gems = await _memoryGemRepository.GetOrLoadSellAsync(Shelf.Config.Sort, Shelf.Config.Filter).During(visit)
            ?? [];
        var forSale = gems.Where(IsForSale).Select(gem => gem.MemoryGemId).ToHashSet();
        _selectedMemoryGemIdList.RemoveAll(id => !forSale.Contains(id));
        View.Set(Shelf.WithHeader(new UIMemoryGemSellCollectionView.Entity
        {
            memoryGems = [.. gems.Select(CreateCell)],
            sellButton = { onClick = WarnOfRarity },
        }));
        Shelf.ShowRoom();
        UpdateTotals();
    }

    private Cell CreateCell(ModelMemoryGem gem, int index)
    {
        var cell = new Cell
        {
            id = index, memoryGem = Shelf.ThumbnailOf(gem, index), saleAmount = gem.Price,
            isSelect = _selectedMemoryGemIdList.Contains(gem.MemoryGemId),
        };
        if (IsForSale(gem)) cell.memoryGem.button.onClick = () => Toggle(cell, gem.MemoryGemId);
        else cell.memoryGem.overlay = UIConstant.ThumbnailOverlay.DISABLED;
        return cell;
    }

    private void Toggle(Cell cell, string gemId)
    {
        if (!cell.isSelect && _selectedMemoryGemIdList.Count >= SelectionLimit)
        {
            Alert("General.Confirm", "MemoryGem.SelectSellCountMaxWarning", "General.Close");
            return;
        }
        cell.isSelect = !_selectedMemoryGemIdList.Remove(gemId);
        if (cell.isSelect) _selectedMemoryGemIdList.Add(gemId);
        View.UpdateCellAt(cell.id);
        UpdateTotals();
    }

    private void UpdateTotals()
    {
        var entity = View.entity;
        entity.selectedCount = [_selectedMemoryGemIdList.Count, Math.Min(entity.memoryGems!.Length, SelectionLimit)];
        entity.totalAmount = Chosen.Sum(gem => gem.Price);
        View.UpdateSellAmounts();
    }

    private void WarnOfRarity() =>
        Warn(gem => gem.Rarity >= Rarity.Rarity_4, "MemoryGem.SellHighRarityWarning", WarnOfGrowth);

    private void WarnOfGrowth() =>
        Warn(gem => gem.HasGrown, "MemoryGem.SellRefinedWarning", Confirm);

    private void Warn(Func<ModelMemoryGem, bool> isDear, string message, Action goOn)
    {
        if (Chosen.Any(isDear)) Ask("General.Confirm", message, goOn);
        else goOn();
    }

    private void Confirm() => OpenWith(memoryGemSellConfirmState, new UIMemoryGemSellConfirmModal.Entity
    {
        memoryGems = [.. View.entity.memoryGems!.Where(cell => cell.isSelect).Select(cell => cell.memoryGem)],
        totalAmount = View.entity.totalAmount,
        decideButton = { onClick = () => Act(SellAsync) },
    });

    private async Task SellAsync(CancellationToken visit)
    {
        var result = new UIMemoryGemSellResultModal.Entity
        {
            sellMemoryGemCount = _selectedMemoryGemIdList.Count, sellResultAmount = View.entity.totalAmount,
        };
        await _memoryGemDomainService.RequestMemoryGemSellAsync([.. _selectedMemoryGemIdList]).During(visit);
        OpenWith(memoryGemSellResultState, result);
        await MainList.KeepPlaceAsync(() => RebuildAsync(visit));
    }
}

public sealed class MemoryGemSellConfirmState()
    : QuestionModalState<UIMemoryGemSellConfirmModal, UIMemoryGemSellConfirmModal.Entity>(
        it => (it.decideButton, it.cancelButton, it.modal));

public sealed class MemoryGemSellResultState()
    : SaleResultState<UIMemoryGemSellResultModal, UIMemoryGemSellResultModal.Entity>(
        it => (it.closeButton, it.modal));
