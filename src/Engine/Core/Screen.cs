namespace Tarnel.Engine;

/// <summary>
/// The size of the picture in pixels, as the window has it now. Positions on it count from its lower left.
/// </summary>
public sealed class Screen
{
    public Vector2 Size { get; private set; } = new(1920, 1080);

    /// <summary>What no notch or rounded corner covers, as left, bottom, right and top margins in pixels.</summary>
    public Vector4 SafeMargins { get; private set; }

    /// <summary>
    /// Pictures a second that the game asks for, where that is fewer than it has logical frames; else 0.
    /// </summary>
    public int RateLimit { get; set; }

    public event Action? Changed;

    public void Set(Vector2 size, Vector4 safeMargins = default)
    {
        // A minimised window reports no size; what is laid out keeps the last one.
        if (size.X < 1 || size.Y < 1 || (size == Size && safeMargins == SafeMargins)) return;
        Size = size;
        SafeMargins = safeMargins;
        Changed?.Invoke();
    }
}
