using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Figures;

/// <summary>
/// A light at a point, with a glow in the air around it. The few nearest to what a camera looks at give light.
/// </summary>
public sealed class Lamp : Visible, ISpeckSource
{
    [Field] public Color Color { get; set; } = new(1, 0.68f, 0.32f);
    [Field] public float Intensity { get; set; } = 1;

    /// <summary>Metres that its light reaches; with 0 it only glows, which costs next to nothing.</summary>
    [Field] public float Range { get; set; } = 5;

    /// <summary>The radius of its glow.</summary>
    [Field] public float Halo { get; set; } = 0.8f;

    /// <summary>By what part of its intensity it flickers.</summary>
    [Field] public float Flicker { get; set; } = 0.12f;

    /// <summary>It takes its colour away from the light, and has no glow: the shadow of a cloud.</summary>
    [Field] public bool Darkens { get; set; }

    /// <summary>Its colour now, with its brightness in place of an opacity.</summary>
    internal Color Light
    {
        get
        {
            var color = Color * Shown;
            return color.WithAlpha(
                color.A * Intensity * (1 - Flicker * Noise.At((float)(Object.Clock.Time % 1000) * 7, Id % 1000)));
        }
    }

    bool ISpeckSource.HasSpecks => Halo > 0 && Intensity > 0 && !Darkens;

    void ISpeckSource.AddSpecks(SpeckPainter painter)
    {
        // Nearer than the lamp, or its own housing would cut the glow.
        var place = painter.Nearer(Transform.Position, Halo * 0.5f);
        var light = Light;
        var color = light.WithAlpha(MathF.Min(1, 0.7f * light.A));
        painter.Add(SpeckShape.Glow, place, painter.Right * Halo, painter.Up * Halo, color, cover: 0);
    }
}
