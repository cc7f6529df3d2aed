using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>A picture, or a part of one, and how it may be stretched.</summary>
public sealed class Sprite
{
    public Sprite(Texture texture, Rect? area = null)
    {
        Texture = texture;
        var part = area ?? new Rect(0, 0, texture.Width, texture.Height);
        PixelSize = part.Size;
        Uv = new Rect(
            part.X / texture.Width, part.Y / texture.Height, part.Width / texture.Width, part.Height / texture.Height);
    }

    public Texture Texture { get; }

    /// <summary>The last part of its address.</summary>
    public string Name { get; init; } = "";

    /// <summary>The part of the texture that it shows, as fractions from the lower left.</summary>
    public Rect Uv { get; }
    public Vector2 PixelSize { get; }

    /// <summary>Pixels at the left, bottom, right and top that keep their size when it is sliced.</summary>
    public Vector4 Border { get; init; }

    /// <summary>Pixels to a unit of layout.</summary>
    public float Density { get; init; } = 1;

    /// <summary>Its size in units of layout.</summary>
    public Vector2 Size => PixelSize / Density;
}
