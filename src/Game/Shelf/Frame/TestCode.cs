/*
 * Draws the world before reading its pixels, so that the saved picture shows the present state; no
 * pixels means an exception and no file.
 */
namespace Tarnel;

/// <summary>Takes pictures of the screen.</summary>
public sealed class TestCode : Component
{
    public void CapturePNG(string filePath)
    {
        World.Draw();
        var size = World.Screen.Size;
        var pixels = World.Graphics.Read(null);
        if (pixels.Length == 0) throw new InvalidOperationException("Without a window there is no picture to take");
        new Picture((int)size.X, (int)size.Y, pixels).Save(filePath);
    }
}
