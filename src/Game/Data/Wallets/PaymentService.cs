using PelkKestLib;

namespace Tarnel.Services;

/// <summary>The game's side of the store. It completes orders that were paid for but never arrived.</summary>
public sealed class PaymentService
{
    public const int NoError = -1;

    private const int NothingToRestore = 17000, PaymentNotPermitted = 17214;

    private bool _gemPurchased, _restoring, _restored, _paymentNotPermitted;

    /// <summary>Set while the home screen is shown, for a purchase that brings gifts.</summary>
    public Action? UpdateHomeGiftBadge { get; set; }

    /// <summary>Before the sign-in, which hands the listener to the platform.</summary>
    public void Initialize() => WyvSequences.Common.WyvMessageHandler = (code, _) =>
    {
        if (code == KestlibAPI.MessageCode.GemPurchased) GemPurchased().Forget("Completing a purchase");
    };

    public Task<(Balance? Balance, int ErrorCode)> GetBalance() =>
        Ask<Balance>((success, failure) => Payment.queryBalance(success, failure));

    /// <summary>Each of the two is told once: that an order was completed, and that the device allows none.</summary>
    public async Task<(bool Restored, bool NotPermitted)> RestoreOrder()
    {
        var isNewlyRefused = false;
        if (_gemPurchased && !_restoring)
        {
            var wasRefused = _paymentNotPermitted;
            _paymentNotPermitted = await RestoreOrderImpl() == PaymentNotPermitted;
            isNewlyRefused = _paymentNotPermitted && !wasRefused;
        }
        var restored = _restored;
        _restored = false;
        return (restored, isNewlyRefused);
    }

    private static Task<(T? Result, int ErrorCode)> Ask<T>(Action<Action<T>, Action<int, string>> call)
    {
        var answer = new TaskCompletionSource<(T?, int)>();
        call(result => answer.TrySetResult((result, NoError)), (code, _) => answer.TrySetResult((default, code)));
        return answer.Task;
    }

    private async Task GemPurchased()
    {
        await Wait.Until(() => !_restoring);
        _gemPurchased = true;
        await RestoreOrderImpl();
    }

    /// <summary>One attempt at all unfinished orders; gives the code that it has stopped at.</summary>
    private async Task<int> RestoreOrderImpl()
    {
        _restoring = true;
        try
        {
            var (orders, code) = await Ask<List<Order>>(Payment.queryUnfinishedOrders);
            if (orders is [] || code == NothingToRestore) _gemPurchased = false;
            if (orders is null or []) return code;

            (_, code) = await Ask<bool>((success, failure) => Payment.restoreOrder(() => success(true), failure));
            if (code != NoError) return code;
            _restored = true;
            var (results, _) = await Ask<List<RestoreResult>>(Payment.queryRestoreOrderResults);
            if (results?.TrueForAll(result => result.mSuccess) == true) _gemPurchased = false;
            return NoError;
        }
        finally
        {
            _restoring = false;
        }
    }
}
