namespace Tarnel.Server.Rules;

/// <summary>Stamina grows by itself; it is written down only when something else changes it.</summary>
static class StaminaGauge
{
    public static Stamina Settled(Routes.Call call, StaminaType type)
    {
        var gauge = type == StaminaType.Event ? call.Player.status.eventStamina! : call.Player.status.stamina!;
        Settle(gauge, call.Master, call.Now);
        return gauge;
    }

    /// <summary>The counts of recoveries begin again each game day; clients never check that themselves.</summary>
    public static UserStatus Renew(Routes.Call call)
    {
        var status = call.Player.status;
        foreach (var gauge in new[] { status.stamina!, status.eventStamina! })
        {
            // The clock may once have run ahead: without this nothing would grow until that day.
            gauge.lastUpdatedTime = Math.Min(gauge.lastUpdatedTime, call.Now);
            if (call.DayOf((uint)gauge.lastStaminaRecoveredAt) != call.Today)
                (gauge.recoveryCountByGem, gauge.recoveryCountByItem) = (0, 0);
        }
        // A player from before the table changed would else keep the old gauge until his next rank.
        status.eventStamina!.maxQuantity =
            call.Master.UserLevel.DataList.Last(row => row.Level <= status.userRank!.level).MaxStaminaEvent;
        RankSpan.Keep(call.Player, call.Master);
        return status;
    }

    /// <summary>Writes down what has grown until now; the seconds towards the next point are kept.</summary>
    public static void Settle(Stamina gauge, Masters master, long now)
    {
        var before = gauge.quantity;
        gauge.lastUpdatedTime = Math.Min(gauge.lastUpdatedTime, now);
        gauge.quantity = StaminaRule.After(now - gauge.lastUpdatedTime, before, gauge.maxQuantity, master);
        gauge.lastUpdatedTime = gauge.quantity >= gauge.maxQuantity
            ? now
            : gauge.lastUpdatedTime + (gauge.quantity - before) * StaminaRule.SecondsPerPoint(master);
    }
}
