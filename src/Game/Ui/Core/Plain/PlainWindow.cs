namespace VkoUI;

/// <summary>Makes the window of a plain layout as large as its tiles need and the screen allows.</summary>
public sealed class PlainWindow : Component, ILateUpdate
{
    [Field] private readonly RectTransform _plainTiles = null!;

    /// <summary>What the window needs around its tiles.</summary>
    [Field] public Vector2 Border { get; set; }

    /// <summary>What it leaves free of the screen.</summary>
    [Field] public Vector2 Margin { get; set; }

    [Field] public float LeastWidth { get; set; }

    public void LateUpdate()
    {
        var (window, room) = (Object.Rect, Object.Parent!.Rect.Size - Margin);
        var width = Math.Min(Math.Max(_plainTiles.PreferredSize.X + Border.X, LeastWidth), room.X);
        window.Size = window.Size with { X = width };
        window.Size = new Vector2(width, Math.Min(_plainTiles.Size.Y + Border.Y, room.Y));
    }
}
