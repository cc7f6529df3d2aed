namespace VkoUI;

/// <summary>Gives some rectangles the place and size of a sibling, such as a plate behind a text.</summary>
public sealed class SizeFollower : Component
{
    [Field] public RectTransform? source { get; set; }
    [Field] public Target[] targets { get; set; } = [];

    /// <summary>Left, bottom, right, top.</summary>
    [Field] public Vector4 padding { get; set; }

    [Field] public Vector2 minSize { get; set; }

    public void SetSize()
    {
        if (source is null) return;
        foreach (var target in targets)
        {
            if (target.rectTransform is not { } rect) continue;
            var room = target.usePadding ? padding : default;
            rect.SizeDelta = Vector2.Max(source.SizeDelta + new Vector2(room.X + room.Z, room.Y + room.W), minSize);
            rect.LocalPosition = source.LocalPosition + new Vector3(room.Z - room.X, room.W - room.Y, 0) / 2;
        }
    }

    public sealed class Target
    {
        [Field] public RectTransform? rectTransform { get; set; }
        [Field] public bool usePadding { get; set; } = true;
    }
}
