namespace HTTPComm;

/// <summary>Scrambles bodies in place: each byte is chained with the one before it and with a running key.
/// Client and game server must share the three constants.</summary>
public sealed class BodyChain(ChainConstants constants)
{
    // Only the key's low byte ever reaches the output, so bytes are enough.
    private readonly byte _seed = (byte)constants.Seed;
    private readonly byte _multiplier = (byte)constants.Multiplier;
    private readonly byte _increment = (byte)constants.Increment;

    public void Scramble(Span<byte> bytes)
    {
        byte key = _seed, chain = 0;
        foreach (ref var b in bytes)
        {
            b = chain = (byte)(chain ^ key ^ b);
            key = (byte)(key * _multiplier + _increment);
        }
    }

    public void Unscramble(Span<byte> bytes)
    {
        byte key = _seed, chain = 0;
        foreach (ref var b in bytes)
        {
            var received = b;
            b = (byte)(received ^ key ^ chain);
            chain = received;
            key = (byte)(key * _multiplier + _increment);
        }
    }
}

public sealed record ChainConstants(uint Seed, uint Multiplier, uint Increment);
