namespace VkoUI;

/// <summary>Changes one measure of a rectangle.</summary>
public static class UIExtension
{
    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.RendererAlpha = alpha;

    public static void SetAnchor(this RectTransform rect, Vector2 anchor) => rect.AnchorMin = rect.AnchorMax = anchor;

    public static void SetAnchoredPosition(this RectTransform rect, Vector2 position) =>
        rect.AnchoredPosition = position;

    public static void SetAnchoredPosition(this RectTransform rect, float x, float y) =>
        rect.AnchoredPosition = new Vector2(x, y);

    public static void SetAnchoredPositionX(this RectTransform rect, float x) =>
        rect.AnchoredPosition = rect.AnchoredPosition with { X = x };

    public static void SetAnchoredPositionY(this RectTransform rect, float y) =>
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };

    public static void AddAnchoredPosition(this RectTransform rect, float x, float y) =>
        rect.AnchoredPosition += new Vector2(x, y);

    [Spare] public static void AddAnchoredPositionX(this RectTransform rect, float x) => rect.AddAnchoredPosition(x, 0);
    [Spare] public static void AddAnchoredPositionY(this RectTransform rect, float y) => rect.AddAnchoredPosition(0, y);

    public static void SetSizeDela(this RectTransform rect, Vector2 sizeDelta) => rect.SizeDelta = sizeDelta;

    public static void SetSizeDela(this RectTransform rect, float width, float height) =>
        rect.SizeDelta = new Vector2(width, height);

    public static void SetSizeDelaX(this RectTransform rect, float width) =>
        rect.SizeDelta = rect.SizeDelta with { X = width };

    public static void SetSizeDelaY(this RectTransform rect, float height) =>
        rect.SizeDelta = rect.SizeDelta with { Y = height };
}
