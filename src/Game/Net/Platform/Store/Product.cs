using System.Globalization;
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>An offer of the store.</summary>
public sealed class Product(JsonObject data) : PluginObjectBase(data)
{
    public const int CAMPAIGN_TYPE_NOT_CAMPAIGN = 0, CAMPAIGN_TYPE_APPLYING_CAMPAIGN = 1,
        CAMPAIGN_TYPE_CAMPAIGN_ONLY = 2;
    public const int PRODUCT_TYPE_GEM = 0, PRODUCT_TYPE_TICKET = 1, PRODUCT_TYPE_SUBSCRIPTION = 2;
    public const int SUBSCRIPTION_PERIOD_UNIT_NONE = 0, SUBSCRIPTION_PERIOD_UNIT_DAY = 1,
        SUBSCRIPTION_PERIOD_UNIT_WEEK = 2, SUBSCRIPTION_PERIOD_UNIT_MONTH = 3, SUBSCRIPTION_PERIOD_UNIT_YEAR = 4;

    public string? mProductId => TextOrNone("product_id");
    public string? mName => TextOrNone("name");
    public string? mDescription => TextOrNone("description");
    public string? mThumbnail => TextOrNone("thumbnail_url");
    public int mPriority => readAsInt("priority");
    public int mConsumable => readAsInt("consumable");

    public int mProductType =>
        !Has("product_type") && !string.IsNullOrEmpty(mSubscriptionLabel)
            ? PRODUCT_TYPE_SUBSCRIPTION
            : readAsInt("product_type");

    public double mPrice => readAsDouble("price");
    public string? mCountryCode => TextOrNone("country_code");
    public string? mCurrencyCode => TextOrNone("currency_code");

    public string? mFormattedPrice =>
        Has("formatted_price") ? TextOrNone("formatted_price") : "¥" + mPrice.ToString(CultureInfo.InvariantCulture);

    public string? mDefaultProductId => TextOrNone("default_product_id");
    public int mDefaultTier => readAsInt("default_price_tier");
    public double mDefaultPrice => readAsDouble("default_price");
    public int mIncreaseGem => readAsInt("increase_gem");
    public int mCampaignMode => readAsInt("campaign_mode");
    public string? mStartDatetime => TextOrNone("start_datetime");
    public string? mEndDatetime => TextOrNone("end_datetime");
    public string? mLimitedDatetime => TextOrNone("limited_datetime");
    public int mLimitedCount => readAsInt("limited_count");

    public int mTicketValidDays => readAsInt("ticket_valid_days");
    public int mTicketIssuingGem => readAsInt("ticket_issuing_gem");
    public string? mAmenityLabel => TextOrNone("amenity_label");

    public string? mSubscriptionLabel => TextOrNone("subscription_label");
    public int mSubscriptionTerm => readAsInt("term");
    public int mSubscriptionTermUnit => ReadUnit("term_unit");
    public int mSubscriptionFreeTerm => readAsInt("free_term");
    public int mSubscriptionFreeTermUnit => ReadUnit("free_term_unit");

    // These come as texts.
    public int getCharge() => convertToInt(TextOrNone("charge_gem"));
    public int getFree() => convertToInt(TextOrNone("free_gem"));
    public int getBonus() => convertToInt(TextOrNone("bonus_gem"));
    public int getTotal() => convertToInt(TextOrNone("total_gem"));
    public int getCampaignType() => convertToInt(TextOrNone("campaign_type"));

    private int ReadUnit(string key) => TextOrNone(key) switch
    {
        "D" => SUBSCRIPTION_PERIOD_UNIT_DAY,
        "W" => SUBSCRIPTION_PERIOD_UNIT_WEEK,
        "M" => SUBSCRIPTION_PERIOD_UNIT_MONTH,
        "Y" => SUBSCRIPTION_PERIOD_UNIT_YEAR,
        _ => readAsInt(key),
    };
}

public sealed class ProductList(JsonObject data) : PluginObjectBase(data)
{
    public Product[] mProducts { get; } =
        ArrayOrNone(data, "products", product => new Product(product))
            ?? throw new FormatException("There are no products");

    public int mWelcome => readAsInt("welcome");

    public int getProductCount() => mProducts.Length;
    public Product? getProduct(int index) => mProducts.ElementAtOrDefault(index);
}
