using System.Text.Json.Nodes;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>The store's side on the device. It asks for no money and no confirmation.</summary>
public sealed class StoreTill(PlatformLink link, PhoneFaults faults, CorePlugin core)
{
    private PlatformAnswer _lastRestore = PlatformAnswer.Success(new { results = Array.Empty<object>() });
    private JsonObject? _someProduct;

    // Known once products have been listed.
    public string CountryCode => PluginObjectBase.TextOrNone(_someProduct?["country_code"]) ?? "";
    public string CurrencyCode => PluginObjectBase.TextOrNone(_someProduct?["currency_code"]) ?? "";

    /// <summary>The store writes its prices as the device's language does.</summary>
    public async Task<PlatformAnswer> ListProducts(string operation)
    {
        var answer = await link.Ask(PhoneService.Store, operation, TPLanguage.CurrentLanguage.Code);
        if (answer.Data["products"] is JsonArray and [JsonObject product, ..]) _someProduct = product;
        return answer;
    }

    public async Task<PlatformAnswer> Buy(object?[] order)
    {
        var mode = await faults.Meet(PhoneService.Purchase);
        if (mode == ServiceMode.Refuses)
            return PlatformAnswer.Failure(PlatformCode.SUBMIT_CANCELED, "The purchase was cancelled");
        var answer = await link.Post("pay", order);
        if (answer.IsSuccess)
            answer = mode == ServiceMode.Fails ? PlatformAnswer.Unreachable : await link.Post("submit", order);
        // Without an answer it may have been paid all the same.
        if (answer.FailedWith(PlatformCode.COMMON_NETWORK_ERROR)) core.Tell(KestlibAPI.MessageCode.GemPurchased);
        return answer;
    }

    public async Task<PlatformAnswer> Restore() =>
        _lastRestore = await link.Ask(PhoneService.Store, "restorePurchaseTransaction");

    public Task<PlatformAnswer> LastRestore() => Task.FromResult(_lastRestore);

    public async Task TellOfUnfinishedOrders()
    {
        if (core.IsHeard && (await link.Post("queryUnfinishedOrder")).IsSuccess)
            core.Tell(KestlibAPI.MessageCode.GemPurchased);
    }
}
