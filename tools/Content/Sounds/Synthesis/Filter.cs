using System.Runtime.CompilerServices;

namespace Tarnel.Content.Sounds;

/// <summary>A filter of two poles that stays stable while its frequency moves.</summary>
internal struct Filter
{
    // Keeps a dying signal above the tiny numbers that processors are slow with.
    private const float Floor = 1e-15f;

    private float _damping, _a1, _a2, _a3, _band, _low;

    public Filter(double hertz, double q) => Tune(hertz, q);

    public void Tune(double hertz, double q)
    {
        var g = (float)Math.Tan(Math.PI * Math.Min(hertz / Signal.Rate, 0.45));
        _damping = (float)(1 / q);
        _a1 = 1 / (1 + g * (g + _damping));
        (_a2, _a3) = (g * _a1, g * g * _a1);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public (float Low, float Band, float High) Next(float sample)
    {
        var input = sample + Floor - _low;
        var band = _a1 * _band + _a2 * input;
        var low = _low + _a2 * _band + _a3 * input;
        (_band, _low) = (2 * band - _band, 2 * low - _low);
        return (low, _damping * band, sample - _damping * band - low);
    }
}
