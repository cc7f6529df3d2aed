namespace VkoUI;

/// <summary>Bars around a story, in a window of another shape than the one that its pictures have.</summary>
public sealed partial class UIAdvLetterboxView : UIClassBase, ILateUpdate
{
    [Field] private readonly RectTransform _letterbox;

    [Field] public Vector2 referenceSize { get; set; } = new(1920, 1080);

    public void LateUpdate() => _letterbox.SizeDelta = Vector2.Min(referenceSize, rectTransform.Size);
}
