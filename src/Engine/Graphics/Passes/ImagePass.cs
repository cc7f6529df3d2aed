namespace Tarnel.Engine.Graphics;

/// <summary>
/// Beside a camera: works on the picture when that camera has drawn, with its canvases and all that earlier cameras
/// drew. Several work in their order on the object.
/// </summary>
public abstract class ImagePass : Component
{
    /// <summary>Whether it would change anything; one that wouldn't costs nothing.</summary>
    protected internal virtual bool HasEffect => true;

    /// <param name="picture">A copy of what is there.</param>
    /// <param name="to">What the result goes into, all of it; without one, the window.</param>
    protected internal abstract void Apply(ImagePainter painter, Texture picture, RenderTarget? to);
}
