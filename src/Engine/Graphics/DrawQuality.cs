namespace Tarnel.Engine.Graphics;

/// <summary>The numbers are the pixels along a side of the picture that shadows are looked up in.</summary>
public enum Shadows { None = 0, Coarse = 1024, Fine = 2048 }

public enum Smoothing
{
    None,
    /// <summary>As <see cref="Edges"/>, but only where figures are.</summary>
    Figures,
    /// <summary>Edges are found and softened afterwards.</summary>
    Edges,
    /// <summary>Drawn with four times the pixels.</summary>
    Fine,
}

/// <summary>How much work goes into what cameras see in space. The user interface is always drawn in full.</summary>
public sealed class DrawQuality
{
    public Shadows Shadows { get; set; } = Shadows.Fine;
    public Smoothing Smoothing { get; set; } = Smoothing.Edges;

    /// <summary>At what part of the window's size it is drawn, to be stretched over the window.</summary>
    public float RenderScale { get; set => field = Math.Clamp(value, 0.1f, 1); } = 1;

    /// <summary>
    /// Whether figures that are loaded from now on have a second shape with fewer corners, for where they are small in the
    /// picture. A driver that draws in software takes as long for a tiny triangle as for sixteen pixels.
    /// </summary>
    public bool SimplifiesFigures { get; set; }

    /// <summary>What part of a crowd of particles is sent out. A few alone, such as the ring of a blow, always are.</summary>
    public float ParticleShare { get; set; } = 1;
}
