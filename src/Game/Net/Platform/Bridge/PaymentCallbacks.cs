/*
 * Gives the name under which the answer to a payment method arrives, which is also the name of its
 * queue in ResultReceiver; "submit" waits under "purchase", "queryBalance" under its own name.
 */
namespace PelkKestLib;

public static class PaymentCallbacks
{
    /// <summary>The name under which a method of the payment plug-in answers.</summary>
    public static string Of(string method) => method switch
    {
        "authorize" => "payment_initialized",
        "queryXuid" => "queryXUserId",
        "registerXuid" => "registerXUserID",
        "queryProductList" => "queryForProductList",
        "queryOrder" => "queryForOrder",
        "submit" => "purchase",
        "restorePurchaseTransaction" => "restoreOrder",
        "queryHistory" => "queryTransactionHistory",
        _ => method,
    };
}
