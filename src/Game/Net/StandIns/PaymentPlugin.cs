/*
 * Plays the native payment class for the game. Call gives what the device already knows as its
 * return value; for the operations in Perform it returns null, and the outcome follows as a
 * message. Answer runs such an operation, turns an exception into a failure answer and sends it
 * under the callback that PaymentCallbacks gives for the method. The game has to call
 * initializePayment before anything that asks the server, since PlatformLink has no address until
 * then.
 */
using System.Text.Json;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>Accounts and store. Most of its methods are the platform server's operations of the same name.</summary>
public sealed class PaymentPlugin(
    PlatformLink link, DeviceAccount account, StoreTill till, DeviceVault vault,
    NativeMessages messages) : INativePlugin
{
    private readonly HashSet<string> _reported = [];

    public string ClassName => NativeClass.Payment;

    public object? Call(string method, object?[] args)
    {
        switch (method)
        {
            case "getAppId": return link.AppId;
            case "getUuid": return account.Uuid;
            case "isAuthorized": return account.Uuid != "";
            case "isDeviceChanged": return account.IsDeviceChanged;
            case "isNewPlayer": return account.IsNew;
            case "sign": return vault.Key.Sign((string)args[0]!);
            case "getCountryCode": return till.CountryCode;
            case "getCurrencyCode": return till.CurrencyCode;
            case "getError": return Describe((PlatformCode)(int)args[0]!);
            case "sendLogOnce": return Report($"{args[0]}", $"{args[1]}");
            // This store has no page that could be left open.
            case "tryCancelingSubmit": return false;
            case "initializePayment": link.Initialize(args); break;
            case "resetAuthorization": account.Reset(); break;
            // The operation isn't awaited, so Call returns null while it may still be running. A
            // name that Perform doesn't list isn't rejected: it goes to the server as it is.
            default: Answer(method, args).Forget(method); break;
        }
        return null;
    }

    private static string Describe(PlatformCode code) => JsonSerializer.Serialize(PlatformFailure.Of(code, $"{code}"));

    private async Task Answer(string method, object?[] args)
    {
        PlatformAnswer answer;
        try
        {
            answer = await Perform(method, args);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            answer = PlatformAnswer.Of(e, method);
        }
        messages.Send(WyvReceiver.Name, PaymentCallbacks.Of(method), answer.Envelope("SUCCESS"));
        // This comes after the sign-in's own message has been sent, so that the news of unfinished
        // orders follows it.
        if (method == "authorize" && answer.IsSuccess) await till.TellOfUnfinishedOrders();
    }

    /// <summary>
    /// The first arm that fits is taken, so the listed names must stay above the Contains test:
    /// "updateActiveDevice" holds "Device" too, and would otherwise be sent with the caller's
    /// arguments instead of the device model.
    /// </summary>
    private Task<PlatformAnswer> Perform(string method, object?[] args) => method switch
    {
        "authorize" => account.Authorize(),
        "queryXuid" => account.QueryXuid(retries: args is [int count] ? count : 0),
        "registerXuid" => link.Ask(PhoneService.UserId, method, args),
        "updateUserToken" => account.UpdateUserToken(),
        "requestMigration" => account.TakeOver(args),
        "updateActiveDevice" => link.Ask(PhoneService.Transfer, method, Application.DeviceModel),
        "queryProductList" or "querySubscriptionProductList" => till.ListProducts(method),
        "submit" => till.Buy(args),
        "restorePurchaseTransaction" => till.Restore(),
        "queryRestoreOrderResults" => till.LastRestore(),
        _ when method.Contains("Migration") || method.Contains("Device") =>
            link.Ask(PhoneService.Transfer, method, args),
        _ => link.Ask(PhoneService.Store, method, args),
    };

    private bool Report(string title, string description)
    {
        // Add gives false for a title seen before. A second report with the same title is dropped
        // even if its description differs.
        if (!_reported.Add(title)) return false;
        Log.Warning($"[Report] {title}: {description}");
        return true;
    }
}
