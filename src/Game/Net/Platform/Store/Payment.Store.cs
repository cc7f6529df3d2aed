/*
 * Holds the store's requests: listing products, opening an order, paying for it, and looking up or
 * restoring what was bought. A purchase runs from queryProductList, which remembers the products
 * by id, through queryOrder, which gives an Order, to submit, which sends that order back as JSON.
 * Each request picks the Ask method that fits its answer: required data, a list, or no data at
 * all.
 */
using System.Text.Json.Nodes;

namespace PelkKestLib;

public static partial class Payment
{
    /// <summary>
    /// The products are remembered before onSuccess runs, so the handler can already order them by
    /// id.
    /// </summary>
    public static void queryProductList(Action<ProductList>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryProductList", [], ReadProducts, onSuccess, onFailure);

    /// <summary>For a product that a list has named.</summary>
    public static void queryOrder(
        string productId, Action<Order>? onSuccess, Action<int, string>? onFailure,
        Action<Order>? onSuccessNeedCaution = null)
    {
        // An id that no list has brought fails at once, before this method returns, and the
        // plug-in isn't called.
        if (Receiver.Products.TryGetValue(productId, out var product))
            queryOrder(product, onSuccess, onFailure, onSuccessNeedCaution);
        else onFailure?.Invoke((int)PlatformCode.SUBMIT_INVALID_PRODUCT_ID, "ProductIdentifier is invalid");
    }

    /// <param name="onSuccessNeedCaution">Without it such an order goes to the other handler; it carries its own
    /// flag.</param>
    public static void queryOrder(
        Product product, Action<Order>? onSuccess, Action<int, string>? onFailure,
        Action<Order>? onSuccessNeedCaution = null) =>
        Ask(
            "queryOrder", [product.toJsonString()], data => new Order(data),
            order => (order.mNeedCaution ? onSuccessNeedCaution ?? onSuccess : onSuccess)?.Invoke(order), onFailure);

    /// <summary>
    /// Pays and delivers. A second purchase meanwhile is refused: waiting for its turn would buy twice.
    /// </summary>
    public static void submit(Order order, Action? onSuccess, Action<int, string>? onFailure)
    {
        // The check uses the callback name "purchase", under which Ask queues the call. A finished
        // purchase leaves the queue before its handler runs, so the handler may submit the next
        // order.
        if (!Receiver.IsWaitingFor(PaymentCallbacks.Of("submit")))
            Ask("submit", [order.toJsonString()], onSuccess, onFailure);
        else onFailure?.Invoke((int)PlatformCode.COMMON_PROCESSING_IS_PROGRESS, "The process is already in progress");
    }

    /// <summary>
    /// This goes straight to the plug-in and not through the queue, so it can be called while a
    /// submit is waiting for its answer.
    /// </summary>
    public static bool _tryCancelingSubmit() => Call("tryCancelingSubmit") is true;

    /// <summary>
    /// A success without data is reported here as a JSON_PARSE_ERROR failure, whereas
    /// queryUnfinishedOrders answers it with an empty list.
    /// </summary>
    public static void queryUnfinishedOrder(Action<Order>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryUnfinishedOrder", [], data => new Order(data), onSuccess, onFailure);

    public static void queryUnfinishedOrders(Action<List<Order>>? onSuccess, Action<int, string>? onFailure) =>
        AskForList("queryUnfinishedOrders", "orders", data => new Order(data), onSuccess, onFailure);

    /// <summary>
    /// Any status other than the text "true" still goes to onSuccess, with false; onFailure means
    /// that the request itself failed.
    /// </summary>
    public static void confirmPurchaseTransaction(Action<bool>? onSuccess, Action<int, string>? onFailure) =>
        Ask(
            "confirmPurchaseTransaction", [], data => PluginObjectBase.TextOrNone(data["status"]) == "true",
            onSuccess, onFailure);

    /// <summary>Delivers what was paid for and never arrived.</summary>
    public static void restoreOrder(Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("restorePurchaseTransaction", [], onSuccess, onFailure);

    /// <summary>
    /// Each result tells its own success. onSuccess only means that the list arrived, so check
    /// mSuccess on every entry.
    /// </summary>
    public static void queryRestoreOrderResults(
        Action<List<RestoreResult>>? onSuccess, Action<int, string>? onFailure) =>
        AskForList("queryRestoreOrderResults", "results", data => new RestoreResult(data), onSuccess, onFailure);

    public static void querySubmittedOrder(
        string purchaseId, Action<Order>? onSuccess, Action<int, string>? onFailure) =>
        Ask("querySubmittedOrder", [purchaseId], data => new Order(data), onSuccess, onFailure);

    /// <summary>
    /// The days go to the plug-in as they are, including the default of -1.
    /// </summary>
    public static void queryBalance(Action<Balance>? onSuccess, Action<int, string>? onFailure, int days = -1) =>
        Ask("queryBalance", [days], data => new Balance(data), onSuccess, onFailure);

    public static void queryRefundBalance(Action<RefundBalance>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryRefundBalance", [], data => new RefundBalance(data), onSuccess, onFailure);

    /// <summary>
    /// The plug-in's method is "queryHistory", but its answer comes under
    /// "queryTransactionHistory", which PaymentCallbacks translates.
    /// </summary>
    public static void queryTransactionHistory(
        Action<TransactionHistory>? onSuccess, Action<int, string>? onFailure, int offset, int limit) =>
        Ask("queryHistory", [offset, limit], data => new TransactionHistory(data), onSuccess, onFailure);

    public static void queryPurchaseAlert(
        Product product, Action<PurchaseAlert>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryPurchaseAlert", [product.toJsonString()], data => new PurchaseAlert(data), onSuccess, onFailure);

    public static void queryPurchaseAlertSetting(
        Action<PurchaseAlertSetting>? onSuccess, Action<int, string>? onFailure) =>
        Ask("queryPurchaseAlertSetting", [], data => new PurchaseAlertSetting(data), onSuccess, onFailure);

    /// <summary>
    /// Both values are read now, even if the call has to wait its turn, so a later change to the
    /// setting doesn't reach it.
    /// </summary>
    public static void updatePurchaseAlertSetting(
        PurchaseAlertSetting setting, Action? onSuccess, Action<int, string>? onFailure) =>
        Ask("updatePurchaseAlertSetting", [setting.AlertPurchase, setting.ThresholdAmount], onSuccess, onFailure);

    public static void queryTicketStatus(Action<List<Ticket>>? onSuccess, Action<int, string>? onFailure) =>
        AskForList("queryTicketStatus", "tickets", data => new Ticket(data), onSuccess, onFailure);

    /// <summary>
    /// These products join the same dictionary as those of queryProductList, so queryOrder finds
    /// them by id too.
    /// </summary>
    public static void querySubscriptionProductList(Action<ProductList>? onSuccess, Action<int, string>? onFailure) =>
        Ask("querySubscriptionProductList", [], ReadProducts, onSuccess, onFailure);

    /// <summary>
    /// A subscription that throws a FormatException when it is made is logged and left out, so the
    /// list can be shorter than what was sent.
    /// </summary>
    public static void querySubscriptionStatus(Action<List<Subscription>>? onSuccess, Action<int, string>? onFailure) =>
        AskForList("querySubscriptionStatus", "subscriptions", data => new Subscription(data), onSuccess, onFailure);

    public static void querySubscriptionHistory(
        Action<SubscriptionHistory>? onSuccess, Action<int, string>? onFailure, int offset, int limit) =>
        Ask("querySubscriptionHistory", [offset, limit], data => new SubscriptionHistory(data), onSuccess, onFailure);

    /// <summary>Subscriptions are restored with all other orders.</summary>
    public static void restoreSubscriptionTransaction(Action? onSuccess, Action<int, string>? onFailure) =>
        restoreOrder(onSuccess, onFailure);

    /// <summary>
    /// Shared by both product queries. Lists add to what is known and nothing is removed here; a
    /// product listed again replaces the earlier one under its id.
    /// </summary>
    private static ProductList ReadProducts(JsonObject data)
    {
        var list = new ProductList(data);
        // A dictionary key can't be null, so products without an id share one entry, and the last
        // of them stays.
        foreach (var product in list.mProducts) Receiver.Products[product.mProductId ?? ""] = product;
        return list;
    }
}
