using Tarnel.Master;

namespace Tarnel.Server.Rules;

/// <summary>Stamina grows by itself; it is written down only when something else changes it.</summary>
static class StaminaGauge
{
    private const int DefaultSecondsPerPoint = 300;

    /// <summary>Writes down what has grown until now.</summary>
    public static void Settle(Stamina gauge, MasterData master, long now)
    {
        var secondsPerPoint = (int)master.Define("STAMINA_RECOVERY_TIME", DefaultSecondsPerPoint);
        var grown = Math.Max(0, (now - gauge.lastUpdatedTime) / secondsPerPoint);
        if (gauge.quantity + grown >= gauge.maxQuantity)
        {
            gauge.quantity = Math.Max(gauge.quantity, gauge.maxQuantity);
            gauge.lastUpdatedTime = now;
        }
        else
        {
            gauge.quantity += (int)grown;
            gauge.lastUpdatedTime += grown * secondsPerPoint;
        }
    }
}
