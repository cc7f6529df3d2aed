namespace HTTPComm;

/// <summary>Scrambles and unscrambles the maintenance file: each byte with the next value of a running key.</summary>
public sealed class MaintenanceChain(ChainConstants constants)
{
    public void Apply(Span<byte> bytes)
    {
        var key = (byte)constants.Seed;
        foreach (ref var b in bytes) b ^= key = (byte)(key * constants.Multiplier + constants.Increment);
    }
}
