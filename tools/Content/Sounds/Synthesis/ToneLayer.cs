namespace Tarnel.Content.Sounds;

/// <summary>What is blown, bowed or sung: one wave, played by voices that never quite agree.</summary>
internal sealed class ToneLayer(ScoreLine line) : Layer(line)
{
    private const int TableBits = 11;
    private const int TableSize = 1 << TableBits;
    private const int FractionBits = 32 - TableBits;
    private const int Block = 64;

    /// <summary>Of those who play the same, nobody is as loud as the one before, and nobody begins at the same moment.</summary>
    private const double Softer = 0.75, LatestStart = 0.02;

    /// <summary>Frames between which the level of a group is evened out.</summary>
    private const int Piece = Signal.Rate / 40;

    private static readonly float[] Sine =
        [.. Enumerable.Range(0, TableSize).Select(i => MathF.Sin(MathF.Tau * i / TableSize))];

    private readonly Spectrum _spectrum = new(line);
    private readonly int _voices = (int)(line.Number("voices", 1, 8) ?? 1);

    /// <summary>Cents that the outermost voices are off.</summary>
    private readonly float _detune = line.Number("detune", 0, 100) ?? 0;

    /// <summary>Cents to either side. It sets in slowly, as a player's does.</summary>
    private readonly float _vibrato = line.Number("vibrato", 0, 1200) ?? 0;
    private readonly float _rate = line.Number("rate", 0.1f, 60) ?? 5;

    /// <summary>The share of its volume that swings with the vibrato.</summary>
    private readonly float _tremolo = line.Number("tremolo", 0, 1) ?? 0;

    protected override float[] Make(Keystroke key, int frames)
    {
        var wave = Wave(key);
        var samples = new float[frames];
        for (var voice = 0; voice < _voices; voice++)
        {
            // The loudest is in tune, the others lie further and further off, to one side and the other.
            var side = voice == 0 ? 0 : (voice % 2 == 0 ? -1 : 1) * ((voice + 1) / 2) / (double)(_voices / 2);
            var late = voice == 0 ? 0 : Signal.Frames(LatestStart * key.Chance.NextDouble());
            Sing(samples.AsSpan(Math.Min(frames, late)), wave, key, side * _detune, Math.Pow(Softer, voice));
        }
        if (_voices > 1) Even(samples);
        Open(samples, key.Hertz);
        Fall(samples);
        return samples;
    }

    /// <summary>One period, and its first sample again.</summary>
    private float[] Wave(Keystroke key)
    {
        var wave = new float[TableSize + 1];
        foreach (var (ratio, amplitude) in _spectrum.PartialsOf(key.Hertz))
        {
            var (harmonic, phase) = ((int)Math.Round(ratio), key.Chance.Next(TableSize));
            for (var i = 0; i < wave.Length; i++)
                wave[i] += (float)amplitude * Sine[(harmonic * i + phase) % TableSize];
        }
        return wave;
    }

    private void Sing(Span<float> into, float[] wave, Keystroke key, double detune, double level)
    {
        var chance = key.Chance;
        var phase = (uint)chance.NextInt64();
        var (rate, offset) = (_rate * (0.88 + 0.24 * chance.NextDouble()), chance.NextDouble());
        var (tuning, breath) = (new Wander(chance, 1.7), new Wander(chance, 2.3));
        var gain = 0f;
        for (var start = 0; start < into.Length; start += Block)
        {
            var time = (double)start / Signal.Rate;
            var depth = Signal.Smooth((float)Math.Min(1, time * rate / 3));
            var swing = depth * Math.Sin(Math.Tau * (rate * time + offset));
            var cents = detune + 100 * key.BendAt(time) + _vibrato * swing + (2 + 0.4 * _detune) * tuning.At(time);
            var step = (uint)(key.Hertz * double.Exp2(cents / 1200) / Signal.Rate * uint.MaxValue);
            var change = (float)(level * (1 + _tremolo * swing + 0.08 * breath.At(time)) - gain) / Block;
            foreach (ref var sample in into.Slice(start, Math.Min(Block, into.Length - start)))
            {
                var index = phase >> FractionBits;
                var part = (int)(phase % (1 << FractionBits)) * (1f / (1 << FractionBits));
                sample += (wave[index] + (wave[index + 1] - wave[index]) * part) * (gain += change);
                phase += step;
            }
        }
    }

    /// <summary>
    /// Two waves that are a little out of tune cancel each other every so often. What is left of that is a change of
    /// colour: a group holds its note as loud as one player does.
    /// </summary>
    private static void Even(Span<float> samples)
    {
        var levels = new float[samples.Length / Piece + 1];
        for (var i = 0; i < levels.Length; i++)
        {
            var around = samples[(Math.Max(0, i - 2) * Piece)..Math.Min(samples.Length, (i + 2) * Piece)];
            var power = 0f;
            foreach (var sample in around) power += sample * sample;
            levels[i] = MathF.Sqrt(power / Math.Max(1, around.Length));
        }
        var usual = levels.Average();
        if (usual == 0) return;
        for (var i = 0; i < samples.Length; i++)
        {
            var (piece, part) = (i / Piece, (float)(i % Piece) / Piece);
            var level = float.Lerp(levels[piece], levels[Math.Min(piece + 1, levels.Length - 1)], part);
            samples[i] *= usual / Math.Max(level, usual / 4);
        }
    }

    /// <summary>A note begins dull, and its upper harmonics come in as it speaks.</summary>
    private void Open(Span<float> samples, double hertz)
    {
        var opening = Math.Min(samples.Length, Signal.Frames(2 * Attack));
        var (dull, follow) = (0f, (float)Math.Min(1, Math.Tau * 1.5 * hertz / Signal.Rate));
        for (var i = 0; i < opening; i++)
        {
            dull += (samples[i] - dull) * follow;
            samples[i] = float.Lerp(dull, samples[i], Signal.Smooth((float)i / opening));
        }
    }
}
