using System.Text.RegularExpressions;
using PelkKestLib;

namespace Tarnel.Models;

/// <summary>What the store offers, with the game's own words and pictures for it.</summary>
public sealed partial class ModelProduct(Product product, MasterKestlibProduct master)
{
    private const int PickupPriority = 0, PickupThresholdPriority = -1000;
    private const int BonusMode = 2, DiscountMode = 4;

    public Product Product => product;
    public bool IsPickup => product.mPriority is PickupPriority or <= PickupThresholdPriority;
    public bool IsCampaign => product.getCampaignType() != 0;
    public ProductType ProductType => master.ProductType;
    public bool IsGem => master.ProductType == ProductType.Gem;
    public bool IsPack => master.ProductType == ProductType.Pack;
    [Spare] public bool IsSubscription => master.ProductType == ProductType.Subscription;
    public bool IsBattlePass => master.ProductType == ProductType.BattlePass;

    public int GetPriority() => product.mPriority == PickupPriority ? PickupThresholdPriority : product.mPriority;
    public string GetFormattedPrice() => product.mFormattedPrice ?? "";
    public int GetCharge() => product.getCharge();
    public int GetFree() => product.getFree();
    public int GetLimitedCount() => product.mLimitedCount;
    public string GetProductId() => master.ProductId ?? "";
    public string GetName() => master.Name;
    public string GetDescription() => master.Description;
    public string GetThumbnailPath() => master.ThumbnailPath ?? "";
    public string GetBannerPath() => master.BannerPath ?? "";
    public long GetAnnouncementId() => master.AnnouncementId;
    public long GetRewardGroupId() => master.RewardGroupId;

    /// <summary>Empty where there is none within a year.</summary>
    public string GetPurchasesDeadline() =>
        ModelTransaction.ReadTime(IsCampaign ? product.mEndDatetime : product.mLimitedDatetime) is { } end
        && (end.UtcDateTime - DateTimeService.ServerTime()).Days < 365
            ? PlayerClock.DateAndTime(end)
            : "";

    /// <summary>The price that it had is written as the store writes the new one.</summary>
    public string GetSaleDetails(MessageRepository messages)
    {
        var (was, now, total) = (product.mDefaultPrice, product.mPrice, product.getTotal());
        var plain = total - product.getBonus();
        return product.mCampaignMode switch
        {
            DiscountMode when was > 0 && GetFormattedPrice() is { Length: > 0 } price => messages.GetMessage(
                "HcShop.Sale.Discount", (int)((float)(was - now) / (float)was * 100),
                Amount().Replace(price, Wording.Format("{0}", was)), price),
            BonusMode when plain > 0 => messages.GetMessage(
                "HcShop.Sale.Bonus", (int)((float)product.getBonus() / plain * 100), plain, total),
            _ => "",
        };
    }

    public string DeadlineText(MessageRepository messages) =>
        GetPurchasesDeadline() is { Length: > 0 } deadline ? messages.GetMessage("HcShop.LimitDate", deadline) : "";

    public string CountText(MessageRepository messages) =>
        GetLimitedCount() < 1 ? "" : messages.GetMessage("Shop.RemainExchangeCount", GetLimitedCount());

    [GeneratedRegex(@"\d[\d.,]*")]
    private static partial Regex Amount();
}
