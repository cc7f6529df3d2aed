/*
 * Makes a layer of random samples sent through two equally tuned band filters in a row. Make has
 * Hiss fill the samples, filters them block by block while the given frequencies, gusts and slurs
 * move the band, and ends with Fall. The note's layers share one Chance, so another number or
 * order of draws here also changes what later layers draw.
 */
namespace Tarnel.Content.Sounds;

/// <summary>Breath, wind, rustling and the knock of a blow: a band of noise.</summary>
internal sealed class NoiseLayer(ScoreLine line) : Layer(line)
{
    private const int Block = 64;
    private const float GrainFall = 0.985f;

    /// <summary>The middle of the band; it passes through several from its beginning to its end.</summary>
    private readonly float[] _hertz = line.Numbers("hertz", 20, 16000) is [_, ..] given ? given : [1000];

    /// <summary>How narrow the band is.</summary>
    private readonly float _q = line.Number("q", 0.2f, 60) ?? 0.8f;

    /// <summary>Crackles a second, in place of an even hiss.</summary>
    private readonly float? _grains = line.Number("grains", 1, 5000);

    /// <summary>Gusts a second, which raise both volume and band.</summary>
    private readonly float? _gusts = line.Number("gusts", 0.05f, 100);

    protected override float[] Make(Keystroke key, int frames)
    {
        var samples = Hiss(frames, key.Chance);
        var gusts = _gusts is { } turns ? new Wander(key.Chance, turns) : null;
        Filter first = default, second = default;
        for (var start = 0; start < frames; start += Block)
        {
            var gust = gusts?.At((double)start / Signal.Rate) ?? 0;
            // The first block must tune, as a default filter holds only zeros and would give
            // silence. Later blocks do so only if something can move the band.
            if (start == 0 || gusts is not null || _hertz.Length > 1 || key.Slurs.Length > 0)
            {
                var height = key.Height * Math.Pow(2, key.BendAt((double)start / Signal.Rate) / 12);
                var middle = MiddleAt((float)start / frames) * height * (1 + 0.3 * gust);
                first.Tune(middle, _q);
                second.Tune(middle, _q);
            }
            foreach (ref var sample in samples.AsSpan(start, Math.Min(Block, frames - start)))
                sample = second.Next(first.Next(sample * (1 + 0.7f * gust)).Band).Band;
        }
        Fall(samples);
        return samples;
    }

    private float[] Hiss(int frames, Random chance)
    {
        var samples = new float[frames];
        var (state, grain, next) = ((uint)chance.Next() | 1, 1f, 0);
        for (var i = 0; i < frames; i++)
        {
            state = state * 1664525 + 1013904223;
            if (_grains is { } grains)
            {
                // The floor leaves a faint hiss between crackles; a grain of 1 falls to it in some
                // 305 frames.
                grain = Math.Max(grain * GrainFall, 0.01f);
                if (i >= next)
                {
                    grain = 0.2f + 0.8f * MathF.Pow(chance.NextSingle(), 3);
                    // At 100 grains a second, a draw of 0.5 waits 0.0069 seconds. Subtracting from
                    // 1 keeps zero out of the logarithm.
                    next = i + Signal.Frames(-Math.Log(1 - chance.NextDouble()) / grains);
                }
            }
            samples[i] = (int)state * grain / int.MaxValue;
        }
        return samples;
    }

    /// <summary>
    /// Moves evenly in pitch, not in hertz: halfway through 400,1600 it gives 400 * 4^0.5 = 800. A
    /// single value stays as it is.
    /// </summary>
    private double MiddleAt(float progress)
    {
        var place = progress * (_hertz.Length - 1);
        var (from, to) = (_hertz[(int)place], _hertz[Math.Min((int)place + 1, _hertz.Length - 1)]);
        return from * Math.Pow(to / from, place - (int)place);
    }
}
