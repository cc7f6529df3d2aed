namespace Tarnel.Server.Rules;

/// <summary>Stamina grows by itself; it is written down only when something else changes it.</summary>
static class StaminaGauge
{
    /// <summary>Writes down what has grown until now; the seconds towards the next point are kept.</summary>
    public static void Settle(Stamina gauge, Masters master, long now)
    {
        var before = gauge.quantity;
        gauge.quantity = StaminaRule.After(now - gauge.lastUpdatedTime, before, gauge.maxQuantity, master);
        gauge.lastUpdatedTime = gauge.quantity >= gauge.maxQuantity
            ? now
            : gauge.lastUpdatedTime + (gauge.quantity - before) * StaminaRule.SecondsPerPoint(master);
    }
}
