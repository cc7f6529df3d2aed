namespace Tarnel.Content.Sounds;

/// <summary>
/// A room: the sound is smeared, then goes round in eight delays that all feed each other. It works on blocks that are
/// shorter than the shortest delay, so that nothing in a block depends on the same block.
/// </summary>
internal static class Reverb
{
    private const int Block = 512;

    // In frames. No two have a common divisor, or their echoes would fall together.
    private static readonly int[] Smears = [142, 379, 107, 277, 613];
    private static readonly int[] Delays = [1153, 1399, 1667, 1913, 2239, 2579, 2953, 3371];

    /// <summary>
    /// Adds what the room makes of a sound, which is used up by it. The room gives back as much as it gets.
    /// </summary>
    public static void Add(float[] sound, float seconds, float[] left, float[] right)
    {
        Darken(sound);
        foreach (var delay in Smears) Smear(sound, delay);

        var lines = Array.ConvertAll(Delays, delay => new float[delay + Block + 1]);
        var keeps = Array.ConvertAll(Delays, delay => Signal.Gain(-60.0 * delay / Signal.Rate / seconds));
        var blocks = Array.ConvertAll(Delays, _ => new float[Block]);
        var share = MathF.Sqrt((1 - keeps.Average(keep => keep * keep)) / Delays.Length);
        for (var start = 0; start < sound.Length; start += Block)
        {
            for (var i = 0; i < lines.Length; i++)
            {
                Signal.Add((i % 2 == 0 ? left : right).AsSpan(start), lines[i].AsSpan(1, Block), i % 4 < 2 ? 1 : -1);
                Damp(lines[i], blocks[i], keeps[i] / MathF.Sqrt(Delays.Length));
            }
            Stir(blocks);
            for (var i = 0; i < lines.Length; i++)
            {
                Signal.Add(blocks[i], sound.AsSpan(start), i % 3 == 0 ? -share : share);
                blocks[i].CopyTo(lines[i].AsSpan(^Block));
                lines[i].AsSpan(Block).CopyTo(lines[i]);
            }
        }
    }

    /// <summary>Deep notes in a room are mud, and high ones hiss.</summary>
    private static void Darken(Span<float> sound)
    {
        var (mud, hiss) = (new Filter(170, 0.6), new Filter(5500, 0.6));
        foreach (ref var sample in sound) sample = hiss.Next(mud.Next(sample).High).Low + 1e-12f;
    }

    private static void Smear(Span<float> sound, int delay)
    {
        const float Feedback = 0.62f;
        var held = new float[delay];
        for (var start = 0; start < sound.Length; start += delay)
        {
            var block = sound.Slice(start, Math.Min(delay, sound.Length - start));
            Signal.Add(block, held, Feedback);
            Signal.Add(held, block, -Feedback);
            for (var i = 0; i < block.Length; i++) (block[i], held[i]) = (held[i], block[i]);
        }
    }

    /// <summary>
    /// Mixing in the sample before takes a little of the height with each round, as walls and air do.
    /// </summary>
    private static void Damp(float[] line, Span<float> into, float keep)
    {
        into.Clear();
        Signal.Add(into, line.AsSpan(1), 0.7f * keep);
        Signal.Add(into, line, 0.3f * keep);
    }

    /// <summary>Sums and differences of pairs, three times over: each block gets as much of each other.</summary>
    private static void Stir(float[][] blocks)
    {
        for (var apart = 1; apart < blocks.Length; apart *= 2)
        {
            for (var i = 0; i < blocks.Length; i++)
            {
                if ((i & apart) != 0) continue;
                Signal.Add(blocks[i], blocks[i + apart], 1);
                Signal.Scale(blocks[i + apart], -2);
                Signal.Add(blocks[i + apart], blocks[i], 1);
            }
        }
    }
}
