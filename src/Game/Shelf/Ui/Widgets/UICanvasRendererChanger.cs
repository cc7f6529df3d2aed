namespace VkoUI;

/// <summary>Shows one of several graphics, which stand in the order of an enumeration's members.</summary>
public sealed class UICanvasRendererChanger : Component
{
    [Field] private List<UICanvasRendererExtends> _canvasRenderers = [];

    public void Show<T>(T value) where T : struct, Enum
    {
        var shown = Math.Clamp(DataTable.EnumToInt(value), 0, Math.Max(0, _canvasRenderers.Count - 1));
        for (var i = 0; i < _canvasRenderers.Count; i++) _canvasRenderers[i]?.SetAlpha(i == shown ? 1 : 0);
    }
}
