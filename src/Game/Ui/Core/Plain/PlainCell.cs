namespace VkoUI;

/// <summary>In a plain layout, keeps a cell at the size of its document, or shrinks it to fit.</summary>
public sealed class PlainCell : Component, ITemplatePart
{
    private static readonly Vector2 Room = new(960, 440);

    public void OnLoaded(Action<DocumentException> fail)
    {
        var size = Object.Rect.Size;
        Object.GetOrAdd<LayoutElement>().Preferred = size;
        Transform.LocalScale *= Math.Min(1, Math.Min(Room.X / size.X, Room.Y / size.Y));
    }
}
