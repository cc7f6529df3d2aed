using PelkKestLib;

namespace Tarnel.Services;

// Completes orders that were paid for but never arrived.
public sealed partial class PaymentService
{
    public const int PaymentNotPermitted = 17214;

    private const int NothingToRestore = 17000;

    private bool _gemPurchased, _submitting, _restoring, _restored, _paymentNotPermitted;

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

    private async Task GemPurchased()
    {
        // A purchase that is being made completes its own order, and its shop tells of it.
        await Wait.Until(() => !_submitting && !_restoring);
        _gemPurchased = true;
        await RestoreOrderImpl();
        if (_restored) Restored?.Invoke();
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

            code = await Tell(Payment.restoreOrder);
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
