namespace Tarnel;

/// <summary>
/// Completes purchases that were paid for but cut off. Purse and present box follow at once, and the player is told,
/// whichever screen he has gone to meanwhile.
/// </summary>
public sealed class CutOffPurchases(
    PaymentService payments, PointRepository points, GemUpdater gems, GiftService gifts, MessageRepository texts,
    UIGenericModalStateFactory dialogs)
{
    private Task _work = Task.CompletedTask;

    /// <summary>Tells of the result, while the player reads it.</summary>
    public SubStateModule? Dialog { get; private set; }

    /// <summary>Ends when the player has been told, if there is anything to tell.</summary>
    public Task CompleteAsync() => _work.IsCompleted ? _work = RunAsync() : _work;

    private async Task RunAsync()
    {
        var before = points.GetGemSync();
        var (isRestored, isNotPermitted) = await payments.RestoreOrder();
        if (isNotPermitted) Tell("PaymentError.PaymentNotPermittedForAndroid");
        if (!isRestored) return;

        var hasMoreGems = await UpdateGem(before);
        // The goods of a pack have reached the present box after home asked for it.
        await gifts.RequestGiftGetsAsync();
        payments.UpdateHomeGiftBadge?.Invoke();
        if (hasMoreGems) Tell("HcShop.RestoreOrder");
    }

    private void Tell(string label)
    {
        if (!dialogs.IsReady) return;
        Dialog = dialogs.Open(UIGenericModal.CreateAlertEntity(texts.Confirm(), texts.GetMessage(label), texts.Ok()));
        Dialog.Ended += () => Dialog = null;
    }

    /// <summary>True when the store's balance is another than the wallet knew.</summary>
    private async Task<bool> UpdateGem(ModelPoint? wallet)
    {
        var (balance, _) = await payments.GetBalance();
        if (balance is not { mCharge: var paid, mFree: var free }) return false;
        if (paid == wallet?.ChargeAmount && free == wallet.FreeAmount) return false;
        await gems.UpdateDataAsync(new Struct.Gem { chargeAmount = paid, freeAmount = free });
        return true;
    }
}
