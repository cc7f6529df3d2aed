using System.Globalization;
using PelkKestLib;

namespace Tarnel.Services;

/// <summary>The game's side of the store. Each call yields the store's record, or none and an error code.</summary>
public sealed partial class PaymentService
{
    public const int NoError = -1;

    private bool _ageVerified;

    public bool AgeGroupSubmitted { get; private set; }

    /// <summary>Set while the home screen is shown, for a purchase that brings gifts.</summary>
    public Action? UpdateHomeGiftBadge { get; set; }

    /// <summary>Called when the store has completed an order by itself.</summary>
    public Action? Restored { get; set; }

    /// <summary>Before the sign-in, which hands the listener to the platform. From here on no age is asked.</summary>
    public void Initialize()
    {
        _ageVerified = AgeGroupSubmitted = true;
        WyvSequences.Common.WyvMessageHandler = (code, _) =>
        {
            if (code == KestlibAPI.MessageCode.GemPurchased) GemPurchased().Forget("Completing a purchase");
        };
    }

    public async Task<int> VerifyAge()
    {
        if (_ageVerified) return NoError;
        var (age, code) = await Ask<AgeVerification>(Payment.verifyAge);
        if (age is not null) (_ageVerified, AgeGroupSubmitted) = (true, age.mAgeGroup != 0);
        return code;
    }

    /// <summary>Nobody is taken for older than he is: the birthday counts as the first of the next month.</summary>
    public async Task<(bool IsSubmitted, int ErrorCode)> RegisterBirthday(string? year, string? month)
    {
        if (AgeGroupSubmitted) return (true, NoError);
        if (!int.TryParse(year, CultureInfo.InvariantCulture, out var y)
            || !int.TryParse(month, CultureInfo.InvariantCulture, out var m))
            return (false, NoError);
        (y, m) = m >= 12 ? (y + 1, 1) : (y, m + 1);
        var birthday = string.Create(CultureInfo.InvariantCulture, $"{y:0000}-{m:00}-01");
        var code = await Tell((success, failure) => Payment.registerBirthday(birthday, success, failure));
        return (AgeGroupSubmitted = code == NoError, code);
    }

    [Spare] public async Task<(bool AlertPurchase, double ThresholdAmount, int ErrorCode)> GetPurchaseAlertSetting()
    {
        var (setting, code) = await Ask<PurchaseAlertSetting>(Payment.queryPurchaseAlertSetting);
        return (setting?.AlertPurchase ?? false, setting?.ThresholdAmount ?? 0, code);
    }

    [Spare] public Task<int> UpdatePurchaseAlertSetting(bool alertPurchase, double thresholdAmount) =>
        Tell((success, failure) => Payment.updatePurchaseAlertSetting(
            new PurchaseAlertSetting { AlertPurchase = alertPurchase, ThresholdAmount = thresholdAmount },
            success, failure));

    [Spare] public async Task<(bool IsNeeded, int ErrorCode)> CheckPurchaseAlert(Product product)
    {
        var (alert, code) =
            await Ask<PurchaseAlert>((success, failure) => Payment.queryPurchaseAlert(product, success, failure));
        return (alert is { AlertPurchase: true, DisplayAlert: true }, code);
    }

    public Task<(Balance? Balance, int ErrorCode)> GetBalance() =>
        Ask<Balance>((success, failure) => Payment.queryBalance(success, failure));

    public Task<(ProductList? Products, int ErrorCode)> GetProductList() => Ask<ProductList>(Payment.queryProductList);

    [Spare] public Task<(ProductList? Products, int ErrorCode)> GetSubscriptionProductList() =>
        Ask<ProductList>(Payment.querySubscriptionProductList);

    /// <summary>Only a product of the last list can be ordered.</summary>
    public Task<(Order? Order, int ErrorCode)> Order(string productId) =>
        Ask<Order>((success, failure) => Payment.queryOrder(productId, success, failure, success));

    public async Task<(bool IsPaid, int ErrorCode)> Submit(Order order)
    {
        var isDone = false;
        _submitting = true;
        try
        {
            var code = await Tell((success, failure) => Payment.submit(order, () => Paid(success), failure));
            isDone = true;
            if (code == NoError) return (true, code);

            // The money may have been taken all the same: the store is asked at once, and at the next visit.
            _gemPurchased = true;
            return ((await RestoreOrder()).Restored, code);
        }
        finally
        {
            _submitting = false;
        }

        void Paid(Action success)
        {
            AdjustSDKManager.PaymentTrackEvent(order);
            _restored |= isDone;
            success();
        }
    }

    [Spare] public Task<(List<Subscription>? Subscriptions, int ErrorCode)> GetSubscriptionStatus() =>
        Ask<List<Subscription>>(Payment.querySubscriptionStatus);

    public Task<(TransactionHistory? Page, int ErrorCode)> GetTransactionHistory(int offset, int limit) =>
        Ask<TransactionHistory>((success, failure) => Payment.queryTransactionHistory(success, failure, offset, limit));

    [Spare] public Task<(SubscriptionHistory? Page, int ErrorCode)> GetSubscriptionHistory(int offset, int limit) =>
        Ask<SubscriptionHistory>(
            (success, failure) => Payment.querySubscriptionHistory(success, failure, offset, limit));

    /// <summary>The label of what the player is told; its {0} is the code.</summary>
    /// <param name="isPayment">Whether an order or its payment has failed, and not a question.</param>
    public static string LabelOf(int errorCode, bool isPayment = false) => errorCode switch
    {
        (int)PlatformFailure.CanNotSave => ErrorMessageHelper.FullDisk,
        1000 => "PaymentError.CommonNetworkError",
        10006 => "PaymentError.CommonPaymentUnderMaintenance",
        16001 => "PaymentError.QueryOrderProductIdNotExist",
        16002 => "PaymentError.QueryOrderExceededMaxAmount",
        16005 => "PaymentError.QueryOrderExceededMaxGemBalance",
        16010 => "PaymentError.QueryOrderExistUnfinishedPendingOrder",
        17007 => "PaymentError.SubmitFamilyDeffered",
        17100 => "PaymentError.SubmitCanceled",
        17101 => "PaymentError.SubmitPending",
        PaymentNotPermitted => "PaymentError.PaymentNotPermittedForAndroid",
        17219 => "PaymentError.CommonProcessingIsProgress",
        _ => isPayment ? "PaymentError.PaymentCommonError" : "PaymentError.CommonError",
    };

    private static Task<(T? Result, int ErrorCode)> Ask<T>(Action<Action<T>, Action<int, string>> call)
    {
        var answer = new TaskCompletionSource<(T?, int)>();
        call(result => answer.TrySetResult((result, NoError)), (code, _) => answer.TrySetResult((default, code)));
        return answer.Task;
    }

    private static async Task<int> Tell(Action<Action, Action<int, string>> call) =>
        (await Ask<bool>((success, failure) => call(() => success(true), failure))).ErrorCode;
}
