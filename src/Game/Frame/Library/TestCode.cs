using Tarnel.Engine.Raylib;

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
        PngFile.Save(filePath, pixels, (int)size.X, (int)size.Y);
    }
}
