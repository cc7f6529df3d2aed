namespace VkoUI;

public static class PivotController
{
    /// <summary>Gives a rectangle another pivot and leaves it where it is.</summary>
    public static void SetPivotWithPosition(RectTransform rectTransform, Vector2 pivot)
    {
        rectTransform.AnchoredPosition += rectTransform.SizeDelta * (pivot - rectTransform.Pivot);
        rectTransform.Pivot = pivot;
    }

    public static void SetPivotWithPosition(RectTransform rectTransform, float x, float y) =>
        SetPivotWithPosition(rectTransform, new Vector2(x, y));
}
