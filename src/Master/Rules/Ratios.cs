namespace Tarnel.Master;

/// <summary>Ratios, rates and chances of the tables are in ten-thousandths.</summary>
public static class Ratios
{
    /// <summary>The ratio that changes nothing, and the chance that never fails.</summary>
    public const int Whole = 10000;

    /// <summary>Cut to a whole number, and to what an int holds.</summary>
    public static int Share(long amount, long ratio) => int.CreateSaturating(amount * ratio / Whole);
}
