/*
 * Keeps returned targets for reuse by exact size and depth, and disposes of those left unused for
 * several pictures; a rented one belongs to its renter until Return.
 */
namespace Tarnel.Engine.Graphics;

/// <summary>Textures to draw into for the length of one picture. One that nobody has asked for lately goes.</summary>
internal sealed class TargetPool(IGraphics graphics)
{
    private const int PicturesKept = 3;

    private readonly List<(RenderTarget Target, long Picture)> _free = [];
    private long _picture;

    public RenderTarget Rent(int width, int height, bool depth = false)
    {
        (width, height) = (Math.Max(1, width), Math.Max(1, height));
        for (var i = 0; i < _free.Count; i++)
        {
            var target = _free[i].Target;
            if (target.Width != width || target.Height != height || target.Depth is null == depth) continue;
            _free.RemoveAt(i);
            return target;
        }
        return graphics.CreateTarget(width, height, depth);
    }

    /// <summary>
    /// Appending keeps the list ordered by age, so EndPicture need only look at its front.
    /// </summary>
    public void Return(RenderTarget target) => _free.Add((target, _picture));

    public void EndPicture()
    {
        _picture++;
        // One returned during picture 0 goes when the fourth picture ends.
        while (_free.Count > 0 && _free[0].Picture < _picture - PicturesKept)
        {
            _free[0].Target.Dispose();
            _free.RemoveAt(0);
        }
    }
}
