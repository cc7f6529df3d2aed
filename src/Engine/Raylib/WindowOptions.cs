namespace Tarnel.Engine.Raylib;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public bool Resizable { get; init; } = true;

    /// <summary>How the last one was left. Where that isn't known, or no longer fits, the size above holds.</summary>
    public WindowPlace Place { get; init; }

    /// <summary>The program's sign in several sizes, as PNG files.</summary>
    public IReadOnlyList<byte[]> Icons { get; init; } = [];

    /// <summary>Shows each picture when the screen is ready for it.</summary>
    public bool VSync { get; init; } = true;

    /// <summary>Pictures a second at most; 0 sets no limit beside the screen's own.</summary>
    public int TargetRate { get; init; }

    /// <summary>Runs a logical frame for every picture, as fast as they come, instead of following real time.</summary>
    public bool Fast { get; init; }

    /// <summary>Shows two pictures a second at most, so that a slow machine keeps to real time.</summary>
    public bool Sparse { get; init; }

    /// <inheritdoc cref="World.WallClock"/>
    public TimeProvider WallClock { get; init; } = TimeProvider.System;

    /// <summary>Called when the window shows its first picture, which is empty.</summary>
    public Action? Opened { get; init; }
}
