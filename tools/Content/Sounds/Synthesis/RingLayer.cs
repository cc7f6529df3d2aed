using System.Numerics;
using System.Runtime.InteropServices;

namespace Tarnel.Content.Sounds;

/// <summary>What is struck or plucked and then left alone: each partial dies away, the high ones first.</summary>
internal sealed class RingLayer(ScoreLine line) : Layer(line)
{
    private readonly Spectrum _spectrum = new(line);

    /// <summary>How much sooner high partials go; at 1, twice as high is gone in half the time.</summary>
    private readonly float _damping = line.Number("damping", 0, 3) ?? 0.8f;

    /// <summary>
    /// Hertz between each partial and a weaker twin that outlasts it: the shimmer of bells and double strings.
    /// </summary>
    private readonly float _shimmer = line.Number("shimmer", 0, 40) ?? 0;

    protected override double? DecayOf(Keystroke key) => (Decay ?? 1) / Math.Sqrt(key.Height);

    protected override float[] Make(Keystroke key, int frames)
    {
        var samples = new float[frames];
        foreach (var (ratio, amplitude) in _spectrum.PartialsOf(key.Hertz))
        {
            var decay = DecayOf(key)!.Value / Math.Pow(Math.Max(1, ratio), _damping);
            // No two blows fall on the same spot.
            var struck = amplitude * (0.85 + 0.3 * key.Chance.NextDouble());
            var hertz = ratio * key.Hertz;
            Ring(samples, hertz, _shimmer > 0 ? 0.7 * decay : decay, struck);
            if (_shimmer > 0) Ring(samples, hertz + _shimmer * Math.Sqrt(ratio), decay, 0.35 * struck);
        }
        return samples;
    }

    /// <summary>A point that spirals inwards; each lane of a vector is one frame ahead of the lane before.</summary>
    private static void Ring(Span<float> into, double hertz, double decay, double amplitude)
    {
        var turn = new Complex(-Signal.DiedAway / decay, Math.Tau * hertz) / Signal.Rate;
        var lanes = Enumerable.Range(0, Vector<float>.Count);
        var points = lanes.Select(lane => amplitude * Complex.Exp(turn * lane)).ToArray();
        var x = new Vector<float>(Array.ConvertAll(points, point => (float)point.Real));
        var y = new Vector<float>(Array.ConvertAll(points, point => (float)point.Imaginary));
        var jump = Complex.Exp(turn * points.Length);
        var (cos, sin) = ((float)jump.Real, (float)jump.Imaginary);
        var heard = into[..Math.Min(into.Length, Signal.Frames(1.5 * decay))];
        foreach (ref var samples in MemoryMarshal.Cast<float, Vector<float>>(heard))
        {
            samples += y;
            (x, y) = (x * cos - y * sin, x * sin + y * cos);
        }
    }
}
