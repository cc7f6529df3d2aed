namespace Tarnel.Master;

/// <summary>Stamina grows by itself up to its maximum; a gauge that was filled beyond it is not cut down.</summary>
public static class StaminaRule
{
    private const int DefaultSecondsPerPoint = 300;

    public static long SecondsPerPoint(Masters? masters) =>
        masters?.Define("STAMINA_RECOVERY_TIME") is > 0 and var seconds ? seconds : DefaultSecondsPerPoint;

    public static int After(double seconds, int quantity, int max, Masters? masters) => quantity >= max
        ? quantity
        : (int)Math.Min(quantity + Math.Max(0, (long)(seconds / SecondsPerPoint(masters))), max);
}
