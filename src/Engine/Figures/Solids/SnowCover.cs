namespace Tarnel.Engine.Figures;

/// <summary>
/// Lays snow on all scenery on its object and below it, wherever a face looks up: roofs, bushes, posts, the ground. A
/// stage in winter is so the stage itself with this one component more. The nearest one above a model counts for it.
/// </summary>
public sealed class SnowCover : Component
{
    /// <summary>Streets are trodden: cobbles keep half of their colour.</summary>
    private const float OnCobbles = 0.5f;

    /// <summary>What shines as brightly as this is a light, on which none stays.</summary>
    private const float GlowOfLights = 0.6f;

    [Field] public Color Color { get; set; } = new(0.89f, 0.92f, 0.98f);

    /// <summary>From 0 to 1: how much of the colour below it hides.</summary>
    [Field] public float Depth { get; set; } = 1;

    internal static SnowCover? Over(SceneObject place)
    {
        for (var at = place; at is not null; at = at.Parent)
        {
            if (at.Get<SnowCover>() is { } snow) return snow;
        }
        return null;
    }

    /// <param name="up">The height of the face's direction: 1 looks straight up.</param>
    internal Color On(Solid solid, Color color, float up)
    {
        if (solid.Finish != Finish.Plain || solid.Glow >= GlowOfLights || color.A < 1) return color;
        var lies = Math.Clamp((up - 0.3f) / 0.3f, 0, 1) * Depth;
        return Color.Lerp(color, Color, solid.Pattern == Pattern.Cobbles ? lies * OnCobbles : lies);
    }
}
