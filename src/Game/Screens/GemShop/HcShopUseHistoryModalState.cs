namespace Tarnel;

/// <summary>The changes of the player's gems, fetched a page at a time.</summary>
public sealed class HcShopUseHistoryModalState : StoreModalState<UIHcShopUseHistoryModal>
{
    private const int TransactionsPerPage = 30;

    [Field] private readonly GraphTemplate useHistoryDetailsModalState = null!;

    private readonly List<ModelTransaction> _transactionList = [];
    private bool _noMore;
    private int _currentPageIndex;

    protected override async Task<int> OpenAsync()
    {
        if (await GetTransactionHistory(0) is > 0 and var code) return code;
        var gems = _pointRepository.GetGemSync()!;
        view.Object.ActiveSelf = true;
        view.Initialize(new UIHcShopUseHistoryModal.Entity
        {
            paidAmount = gems.ChargeAmount,
            freeAmount = gems.FreeAmount,
            consumeIcon = gems.IconPath,
            cells = CreateCells(),
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
            backButton = { onClick = () => ShowPage(_currentPageIndex - 1) },
            nextButton = { onClick = () => Talk(NextAsync) },
        });
        ShowPage(0);
        return PaymentService.NoError;
    }

    private async Task NextAsync()
    {
        var code = await GetTransactionHistory(_currentPageIndex + 1);
        if (code > 0) ShowError(code);
        else ShowPage(_currentPageIndex + 1);
    }

    private async Task<int> GetTransactionHistory(int pageIndex)
    {
        while (_transactionList.Count < (pageIndex + 1) * TransactionsPerPage && !_noMore)
        {
            var (page, code) = await _paymentService.GetTransactionHistory(_transactionList.Count, TransactionsPerPage);
            StopIfClosed();
            if (page is null) return code;

            // An empty page that promises more would be asked for for ever.
            _noMore = !page.mHasNext || page.mTransactions is null or [];
            _transactionList.AddRange((page.mTransactions ?? []).Select(entry => new ModelTransaction(entry)));
        }
        return PaymentService.NoError;
    }

    private void ShowPage(int index)
    {
        var last = Math.Max(0, _transactionList.Count - 1) / TransactionsPerPage;
        _currentPageIndex = Math.Clamp(index, 0, last);
        view.cells.Set(CreateCells());
        view.backButton.isLock = _currentPageIndex == 0;
        view.nextButton.isLock = _currentPageIndex == last && _noMore;
    }

    private XIUIHcShopUseHistoryCell.Entity[] CreateCells() =>
        [.. _transactionList.Skip(_currentPageIndex * TransactionsPerPage).Take(TransactionsPerPage)
            .Select(CreateCell)];

    private XIUIHcShopUseHistoryCell.Entity CreateCell(ModelTransaction transaction) => new()
    {
        useDate = string.Join(' ', transaction.DateTimeString.Split(' ')[..^1]),
        useTime = transaction.DateTimeString.Split(' ')[^1],
        useDetail = transaction.Describe(_messageRepository, _masters),
        usePaid = Wording.Culture.Number(transaction.Charge),
        useFree = Wording.Culture.Number(transaction.Free),
        touchArea = { onClick = () => OpenWith(useHistoryDetailsModalState, transaction) },
    };
}

public sealed class HcShopUseHistoryDetailsModalState : ModalState<UIHcShopUseHistoryDetailsModal>
{
    [Inject] private readonly ModelTransaction _transaction = null!;
    [Inject] private readonly Masters _masters = null!;

    protected override void Show() => view.Initialize(new UIHcShopUseHistoryDetailsModal.Entity
    {
        dateTime = _transaction.DateTimeString,
        detail = _transaction.Describe(_messageRepository, _masters),
        freeGemAmount = _transaction.Free,
        paidGemAmount = _transaction.Charge,
        modal = { onClickBackground = Exit },
        okButton = { onClick = Exit },
    });
}
