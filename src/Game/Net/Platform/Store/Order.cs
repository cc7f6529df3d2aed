/*
 * Wraps the JSON of purchases and of their restoring, which Payment hands to its callers. Most
 * values are looked up when a property is read, so an Order can be made from incomplete data and
 * show it only later.
 */
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>One purchase, from its opening on.</summary>
public sealed class Order(JsonObject data) : PluginObjectBase(data)
{
    public string mPurchaseId => readAsString("purchase_id");
    public string mProductId => readAsString("product_id");
    public string mProductName => readAsString("product_name");
    /// <summary>
    /// A missing flag counts as false, and queryOrder then uses its ordinary success handler.
    /// </summary>
    public bool mNeedCaution => optBool("need_caution", false);
    public bool mSubscription => optBool("subscription", false);
    public double mPrice => readAsDouble("price");
    public string mFormattedPrice => readAsString("formatted_price");
    public string mCurrencyCode => readAsString("currency_code");
    public string mCountryCode => readAsString("country_code");
    public string mOrderId => readAsString("order_id");
    public string mPurchaseToken => readAsString("purchase_token");
    public string mPurchaseTime => readAsString("purchase_time");
    public string mReceipt => readAsString("receipt");
    public string mSignature => readAsString("signature");
    public int mPurchaseStatus => readAsInt("purchase_status");
}

public sealed class RestoreResult(JsonObject data) : PluginObjectBase(data)
{
    /// <summary>
    /// Unlike the properties below, this and mSuccess are read on construction. A result without an
    /// order throws here, inside ReadList, which leaves out that entry alone.
    /// </summary>
    public Order mOrder { get; } = new(data["order"] as JsonObject ?? throw new FormatException("There is no order"));
    public bool mSuccess { get; } = RequiredBool(data, "success");
    public int mErrorCode => readAsInt("error_code");
    public string? mErrorMessage => TextOrNone("error_message");
}

public sealed class Ticket(JsonObject data) : PluginObjectBase(data);
