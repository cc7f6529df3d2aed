using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Routes;

sealed class StaminaRecovery : Route<Request.Stamina.Recovery, Response.Stamina.Recovery>
{
    protected override Response.Stamina.Recovery Answer(Request.Stamina.Recovery request, Call call)
    {
        var paid = Recover(
            call, StaminaType.Normal, request.staminaRecoveryType, request.masterItemId, request.quantity,
            request.recoveryCount);
        return new() { updatedUserStatus = call.Player.status, updatedGem = paid.Gem, updatedItems = paid.Items };
    }

    /// <summary>The gauge must be below its maximum, and may end above it.</summary>
    /// <param name="quantity">Of items; with gems it is only the balance that the client knew.</param>
    /// <param name="recoveryCount">What the client's price was reckoned from.</param>
    public static Paid Recover(
        Call call, StaminaType type, StaminaRecoveryType way, long itemId, int quantity, int recoveryCount)
    {
        StaminaGauge.Renew(call);
        var gauge = StaminaGauge.Settled(call, type);
        if (gauge.quantity >= gauge.maxQuantity)
            throw new Refused(ErrorCode.StaminaRecoverAlreadyMax, "The gauge is full");
        gauge.lastStaminaRecoveredAt = (int)call.Now;
        return way switch
        {
            StaminaRecoveryType.Gem when recoveryCount == gauge.recoveryCountByGem => WithGems(call, type, gauge),
            StaminaRecoveryType.Item when recoveryCount == gauge.recoveryCountByItem =>
                WithItems(call, type, gauge, itemId, quantity),
            _ => throw new Refused(ErrorCode.StaminaRecoverInvalid, "The count of recoveries is stale"),
        };
    }

    private static Paid WithGems(Call call, StaminaType type, Stamina gauge)
    {
        var step = ++gauge.recoveryCountByGem;
        var product =
            call.Master.StaminaProduct.DataList.Where(row => row.StaminaType == type && row.SortOrder == step);
        if (!product.Any()) throw new Refused(ErrorCode.StaminaRecoverInvalid, "No more recoveries are sold today");
        gauge.quantity += (int)call.Master.Define("STAMINA_RECOVERY_AMOUNT");
        return call.Pay(Cost.Gems(product.First().Price));
    }

    private static Paid WithItems(Call call, StaminaType type, Stamina gauge, long itemId, int quantity)
    {
        var most = call.Master.Define(
            type == StaminaType.Event ? "EVENT_STAMINA_MAX_RECOVERY_COUNT" : "STAMINA_MAX_RECOVERY_COUNT");
        if (call.Master.StaminaItem.Find(itemId) is not { } item || item.StaminaType != type
            || quantity < 1 || quantity > most - gauge.recoveryCountByItem)
            throw new Refused(ErrorCode.StaminaRecoverInvalid, "These items can't be used");
        gauge.recoveryCountByItem += quantity;
        gauge.quantity += quantity * item.Value;
        return call.Pay(Cost.Item(itemId, quantity));
    }
}

sealed class EventStaminaRecovery : Route<Request.Stamina.Event.Recovery, Response.Stamina.Event.Recovery>
{
    protected override Response.Stamina.Event.Recovery Answer(Request.Stamina.Event.Recovery request, Call call)
    {
        var paid = StaminaRecovery.Recover(
            call, StaminaType.Event, request.staminaRecoveryType, request.masterItemId, request.quantity,
            request.recoveryCount);
        return new() { updatedUserStatus = call.Player.status, updatedGem = paid.Gem, updatedItems = paid.Items };
    }
}
