using PelkKestLib;

namespace Tarnel;

// From the age to the gems in the purse.
public sealed partial class HcShopTopModalState
{
    [Field] private readonly GraphTemplate ageConfirmSetModalState = null!, ageConfirmModalState = null!;
    [Field] private readonly GraphTemplate packPurchaseConfirmModalState = null!;

    [Inject] private readonly GiftService _giftService = null!;
    [Inject] private readonly GemUpdater _gemUpdater = null!;
    [Inject] private readonly IgnoreMasterRepository _ignored = null!;

    private int Gems => _pointRepository.GetGemSync()?.CurrentQuantity ?? 0;

    private void Purchase(ModelProduct product)
    {
        if (!_paymentService.AgeGroupSubmitted) ShowHcShopAgeConfirmSetModal(product);
        else OpenWith(
            packPurchaseConfirmModalState,
            new HcShopPackPurchaseConfirmModalStateParam(product, () => Talk(() => PurchaseAsync(product))));
    }

    private void ShowHcShopAgeConfirmSetModal(ModelProduct product) => OpenWith(
        ageConfirmSetModalState,
        new HcShopAgeConfirmSetStateParam((y, m) => ShowHcShopAgeConfirmModal(product, y, m)));

    private void ShowHcShopAgeConfirmModal(ModelProduct product, string year, string month) =>
        OpenWith(ageConfirmModalState, new HcShopAgeConfirmStateParam(
            year, month, () => Talk(() => RegisterBirthday(product, year, month)),
            () => ShowHcShopAgeConfirmSetModal(product)));

    private async Task RegisterBirthday(ModelProduct product, string year, string month)
    {
        var (isSubmitted, code) = await _paymentService.RegisterBirthday(year, month);
        StopIfClosed();
        if (isSubmitted) Purchase(product);
        else ShowError(code);
    }

    private async Task PurchaseAsync(ModelProduct product)
    {
        var prevGem = Gems;
        var (order, code) = await _paymentService.Order(product.GetProductId());
        if (order is null)
        {
            ShowError(code, isPayment: true);
            return;
        }
        (var isChanged, code) = await UpdateGem(prevGem);
        StopIfClosed();
        if (code > 0) ShowError(code);
        else if (!isChanged) await Submit(product, order);
        else ShowResult(_messageRepository.GetMessage("HcShop.RestoreOrder"), () => Talk(() => Submit(product, order)));
    }

    private async Task Submit(ModelProduct product, Order order)
    {
        var prevGem = Gems;
        var (isPaid, code) = await _paymentService.Submit(order);

        // Where only the answer was lost, the gems are there.
        if (isPaid || (await UpdateGem(prevGem)).IsChanged) await EndPurchase(product);
        else ShowError(code, isPayment: true);
    }

    private async Task EndPurchase(ModelProduct product)
    {
        var code = product.IsGem || product.IsPack ? (await UpdateGem(-1)).ErrorCode : PaymentService.NoError;
        if (product.IsPack && code < 1) await FetchGiftsAsync();
        if (product.GetLimitedCount() == 1 && _products.Remove(product)) await HideSoldOutAsync();
        StopIfClosed();
        if (code > 0)
        {
            // Paid for already: the purse is asked for once more.
            ShowError(code, onClose: () =>
            {
                UpdateGem(-1).Forget("The purse");
                Exit();
            });
            return;
        }
        UISoundPlayer.Play("SYS_SHOP_BUY");
        Exit();
        TellWhereItIs(product);
    }

    private Task HideSoldOutAsync() => _ignored.HideSoldOutAsync(_products.Select(product => product.ProductType));

    /// <summary>The shop has closed by then, so it lies over whatever is shown.</summary>
    private void TellWhereItIs(ModelProduct product)
    {
        var label = product.IsPack ? "HcShop.BoughtPack" : "HcShop.Bought";
        _genericModalStateFactory.Open(UIGenericModal.CreateAlertEntity(
            _messageRepository.GetMessage("HcShop.Thanks"), _messageRepository.GetMessage(label, product.GetName()),
            _messageRepository.Ok(), topLevelModal: true));
    }

    private async Task FetchGiftsAsync()
    {
        await _giftService.RequestGiftGetsAsync();
        _paymentService.UpdateHomeGiftBadge?.Invoke();
    }

    private async Task<(bool IsChanged, int ErrorCode)> UpdateGem(int prevGem)
    {
        var (balance, code) = await _paymentService.GetBalance();
        if (balance is null) return (false, code);
        await _gemUpdater.UpdateDataAsync(
            new Struct.Gem { chargeAmount = balance.mCharge, freeAmount = balance.mFree });
        if (balance.mTotal == prevGem) return (false, code);
        _param.OnUpdateGem?.Invoke();
        return (true, code);
    }
}
