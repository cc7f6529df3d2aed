namespace Tarnel.Content.Sounds;

/// <summary>The partials of a sound: listed, or so many harmonics that fall off; then coloured by a body.</summary>
internal sealed class Spectrum(ScoreLine line)
{
    private const double Highest = 14000;

    /// <summary>Multiples of the note's frequency, for bells, bars and skins.</summary>
    private readonly float[] _partials = line.Numbers("partials", 0.1f, 100);

    /// <summary>Decibels of the first partials; the others fall by the slope, in decibels an octave.</summary>
    private readonly float[] _levels = line.Numbers("levels", -80, 20);
    private readonly float _slope = line.Number("slope", 0, 30) ?? 6;
    private readonly int? _harmonics = (int?)line.Number("harmonics", 1, 80);

    /// <summary>Where along its length a string is plucked: harmonics that have a node there are missing.</summary>
    private readonly float? _pluck = line.Number("pluck", 0.01f, 0.5f);

    /// <summary>In hertz, whatever the note: where the body resonates, and above what it is dull.</summary>
    private readonly float[] _body = line.Numbers("body", 20, 12000);
    private readonly float _cutoff = line.Number("cutoff", 50, 20000) ?? 9000;

    public IEnumerable<(double Ratio, double Amplitude)> PartialsOf(double hertz)
    {
        var count = _harmonics ?? Math.Max(1, Math.Max(_partials.Length, _levels.Length));
        for (var i = 0; i < count; i++)
        {
            double ratio = i < _partials.Length ? _partials[i] : i + 1;
            if (i > 0 && ratio * hertz > Highest) yield break;
            var level = i < _levels.Length ? _levels[i] : -_slope * Math.Log2(ratio);
            var plucked = _pluck is { } place ? Math.Sin(Math.PI * ratio * place) : 1;
            yield return (ratio, Signal.Gain(level) * plucked * Colour(ratio * hertz));
        }
    }

    private double Colour(double hertz)
    {
        var resonance = _body.Sum(middle => 1.5 / (1 + Math.Pow(4 * Math.Log2(hertz / middle), 2)));
        return (1 + resonance) / Math.Sqrt(1 + Math.Pow(hertz / _cutoff, 4));
    }
}
