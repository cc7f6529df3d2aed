namespace Tarnel.Engine.Ui;

/// <summary>Where the corners of a graphic lie in its canvas's buffers, and what they were made with.</summary>
internal struct DrawnSpan
{
    /// <summary>The arrangement of the buffers that these places hold for.</summary>
    public int Layout;
    public int FirstVertex, VertexCount;
    public int FirstIndex, IndexCount;
    public int FirstPart, PartCount;
    public float Alpha;
    public bool HasColor, IsVisible;

    /// <summary>Whether it is one upright rectangle of opaque colour, and whether that fills the picture.</summary>
    public bool IsSolid, FillsPicture;
    public Rect Bounds;
}
