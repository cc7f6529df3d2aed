using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>Its label is that of its <see cref="Product"/>.</summary>
public sealed class Subscription(JsonObject data) : PluginObjectBase(data)
{
    public string? mSubscriptionLabel => TextOrNone("subscription_label");
    public string? mSubscriptionStartDatetime => TextOrNone("start_datetime");
    public string? mSubscriptionEndDatetime => TextOrNone("end_datetime");
    public int mAutoRenew => readAsInt("auto_renew");
    public int mStatus => readAsInt("status");
    public string? mProvider => TextOrNone("provider");
    public int mTermType => readAsInt("term_type");
    public int mGracePeriodType => readAsInt("grace_period_type");
    public int mCountPurchase => readAsInt("count_purchase");
}

/// <summary>One page of the starts, renewals and ends of subscriptions.</summary>
public sealed class SubscriptionHistory(JsonObject data) : PluginObjectBase(data)
{
    public int mOffset => readAsInt("offset");
    public int mLimit => readAsInt("limit");
    public bool mHasNext { get; } = RequiredBool(data, "has_next");

    public SubscriptionNotification[]? mSubscriptions { get; } =
        ArrayOrNone(data, "subscriptions", entry => new SubscriptionNotification(entry));
}

public sealed class SubscriptionNotification(JsonObject data) : PluginObjectBase(data)
{
    public string? mSubscriptionLabel => TextOrNone("subscription_label");
    public string? mProvider => TextOrNone("provider");
    public string? mNotificationType => TextOrNone("notification_type");
    public string? mNotificationDatetime => TextOrNone("notification_datetime");
}
