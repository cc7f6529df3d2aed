/*
 * Compares the processor time of a frame in which the engine shows unchanging images and texts
 * with that of the same quads drawn by Raylib alone, and counts what the engine allocates for
 * them. ThroughTheEngine builds the scene in a GameWindow, and Straight opens a plain window of
 * the same size. Both take their places from ImageAt and TextAt and their time from ProcessorTime,
 * so a change there affects both sides alike.
 */
using System.Numerics;
using Tarnel.Engine;
using Tarnel.Engine.Raylib;
using Tarnel.Engine.Ui;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Bench;

/// <summary>A full screen on which nothing changes, next to the same quads sent straight to Raylib.</summary>
internal static class StillScreen
{
    private const int Images = 2000;
    private const int Texts = 300;
    private const string Word = "Lamplighter";
    private const int Frames = 60;

    private static readonly Vector2 ImageSize = new(12);
    private static readonly Vector2 LetterSize = new(8, 11);
    private static readonly WindowOptions Options = new() { VSync = false, Fast = true };

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // The engine's window is closed again before Straight opens its own. Without a screen no
        // window is opened here, and the bytes are reported as skipped.
        var (ours, bytes) = GameWindow.HasScreen ? ThroughTheEngine() : (0, Windowed.Skipped);
        // Only the Raylib side is measured within the call; the engine's time is already fixed.
        var ratio = Windowed.Measure(() => ours / Straight());
        yield return ($"{Images} still images and {Texts} texts / the same quads by Raylib", ratio, 1.3);
        yield return ("bytes allocated for them a frame", bytes, 0);
    }

    private static (double Time, double Bytes) ThroughTheEngine()
    {
        using var window = new GameWindow(Options);
        var canvas = SceneObject.CreateRect("canvas");
        canvas.Add<Canvas>();
        var picture = window.World.Graphics.CreateTexture(16, 16);
        picture.Update(Enumerable.Repeat((byte)200, 16 * 16 * 4).ToArray());
        var sprite = new Sprite(picture);
        // The images share one sprite, and so one texture.
        for (var i = 0; i < Images; i++) Place(canvas, ImageAt(i), ImageSize).Add<Image>().Sprite = sprite;
        for (var i = 0; i < Texts; i++)
        {
            Place(canvas, TextAt(i), new Vector2(120, 20))
                .Add<TextLabel>(label => (label.Text, label.FontSize) = (Word, 14));
        }

        // Timed before the bytes are counted, so that what the first frames set up once is not
        // charged to a still screen.
        var time = ProcessorTime(() => window.ShowNext());
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) window.ShowNext();
        // Counts this thread alone. 6,000 bytes over the 60 frames would give 100.
        return (time, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames);
    }

    private static double Straight()
    {
        Lib.InitWindow(Options.Width, Options.Height, "");
        var image = Lib.GenImageColor(16, 16, Raylib_cs.Color.Gray);
        // Images and letters have a texture each, so Raylib must change textures between them,
        // although both look the same.
        var (picture, letters) = (Lib.LoadTextureFromImage(image), Lib.LoadTextureFromImage(image));
        Lib.UnloadImage(image);
        Lib.SetTextureFilter(picture, Raylib_cs.TextureFilter.Bilinear);
        Lib.SetTextureFilter(letters, Raylib_cs.TextureFilter.Bilinear);
        var time = ProcessorTime(() =>
        {
            Lib.BeginDrawing();
            Lib.ClearBackground(Raylib_cs.Color.Black);
            for (var i = 0; i < Images; i++) Draw(picture, ImageAt(i), ImageSize);
            // One quad for each letter, 3,300 in all. The 25th index belongs to text 2 and its
            // letter 3, which stands 24 pixels to the right of the text's start.
            for (var i = 0; i < Texts * Word.Length; i++)
            {
                Draw(letters, TextAt(i / Word.Length) + new Vector2(i % Word.Length * LetterSize.X, 0), LetterSize);
            }
            Lib.EndDrawing();
        });
        Lib.CloseWindow();
        return time;

        static void Draw(Raylib_cs.Texture2D texture, Vector2 at, Vector2 size) =>
            Lib.DrawTexturePro(texture, new(0, 0, 16, 16), new(at, size), default, 0, Raylib_cs.Color.White);
    }

    /// <summary>
    /// Rows of 80, 14 pixels apart, which leaves 2 between images. Index 85 is at 70, 14. The 25
    /// rows end at 348, above the texts.
    /// </summary>
    private static Vector2 ImageAt(int index) => new Vector2(index % 80, index / 80) * 14;

    /// <summary>
    /// Rows of 12, 100 pixels apart, from 360 on: index 13 is at 100, 373.
    /// </summary>
    private static Vector2 TextAt(int index) => new(index % 12 * 100, 360 + index / 12 * 13);

    private static SceneObject Place(SceneObject canvas, Vector2 at, Vector2 size)
    {
        var rect = SceneObject.CreateRect("part", canvas).Rect;
        // With both anchors and the pivot in one corner, the position counts from that corner of
        // the canvas and SizeDelta is the size itself.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.SizeDelta) = (at, size);
        return rect.Object;
    }

    /// <summary>
    /// The action runs 60 frames, so the least time is divided by 60 to give that of one frame.
    /// </summary>
    private static double ProcessorTime(Action frame) => Timing.LeastProcessorTime(8, () =>
    {
        for (var i = 0; i < Frames; i++) frame();
    }) / Frames;
}
