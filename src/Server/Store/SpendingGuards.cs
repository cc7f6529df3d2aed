using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using static PelkKestLib.PaymentError.ErrorCodeType;

namespace Tarnel.Server.Store;

/// <summary>What keeps players from spending too much: their age, and an alert that they set themselves.</summary>
public sealed class SpendingGuards(Catalogue catalogue, Customers customers)
{
    public Dictionary<string, PlatformOperation> Operations => new()
    {
        ["registerAge"] = customers.Serve(RegisterAge),
        ["verifyAge"] = customers.Serve(DescribeAge),
        ["queryPurchaseAlert"] = customers.Serve(AlertFor),
        ["queryPurchaseAlertSetting"] = customers.Serve((_, player) => DescribeAlert(player.store)),
        ["updatePurchaseAlertSetting"] = customers.Serve(SetAlert),
    };

    /// <summary>Takes whether he is a minor, and his birthday.</summary>
    private static object RegisterAge(PlatformCall call, Player player)
    {
        var birthday = call.Text(1);
        if (birthday != "" && AgeGroup.ReadDate(birthday) is null)
            throw new PlatformRefusal(REGISTER_AGE_ERROR, "The birthday is no date");
        if (call.Flag(0) && !AgeGroup.Of(birthday, call.Now).IsMinor)
            throw new PlatformRefusal(REGISTER_AGE_CONTRADICT_AGE_GROUP_BIRTHDAY, "The birthday is no minor's");
        if (birthday != player.store.birthday && AgeGroup.Of(player.store.birthday, call.Now).IsMinor)
            throw new PlatformRefusal(REGISTER_AGE_UPDATE_MINOR_USER_BIRTHDAY, "A minor can't change his birthday");
        player.store.birthday = birthday;
        return new { };
    }

    private static object DescribeAge(PlatformCall call, Player player)
    {
        var group = AgeGroup.Of(player.store.birthday, call.Now);
        return new { age_group = group.Number, player.store.birthday, limit = group.MonthlyLimit };
    }

    private static object SetAlert(PlatformCall call, Player player)
    {
        if (!double.IsFinite(call.Number(1)))
            throw new PlatformRefusal(UPDATE_PURCHASE_ALERT_SETTING_ERROR, "That is no amount");
        (player.store.alertsPurchases, player.store.alertThreshold) = (call.Flag(0), call.Number(1));
        return DescribeAlert(player.store);
    }

    private static object DescribeAlert(StoreRecords store) =>
        new { purchaseAlert = store.alertsPurchases, thresholdAmount = store.alertThreshold };

    private object AlertFor(PlatformCall call, Player player)
    {
        var offer = catalogue.Find(call.Member("product_id"))
            ?? throw new PlatformRefusal(QUERY_PURCHASE_ALERT_PRODUCT_ID_NOT_EXIST, "There is no such product");
        var store = player.store;
        return new
        {
            purchaseAlert = store.alertsPurchases,
            displayAlert = store.SpentInMonthOf(call.Now) + offer.Price > store.alertThreshold,
        };
    }
}
