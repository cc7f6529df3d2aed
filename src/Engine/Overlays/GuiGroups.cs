using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Overlays;

/// <summary>A row or a column. Its elements are used again in their order; those left over go.</summary>
internal class GuiGroup : GuiElement
{
    private readonly List<GuiElement> _elements = [];
    private int _used;

    protected RowGroup? Layout { get; private set; }

    public virtual GuiGroup Arrange(bool isRow, bool fills)
    {
        if (Layout is null || Layout is HorizontalGroup != isRow)
        {
            if (Layout is not null) Object.Remove(Layout);
            Layout = isRow ? Object.Add<HorizontalGroup>() : Object.Add<VerticalGroup>();
        }
        (Layout.ControlWidth, Layout.ControlHeight, Layout.ExpandWidth) = (true, true, fills);
        (Layout.ExpandHeight, Layout.Spacing) = (fills, FontSize / 4);
        Layout.Alignment = new Vector2(0, isRow ? 0.5f : 1);
        return this;
    }

    public void Begin() => _used = 0;

    public T Next<T>(string name, float fontSize) where T : GuiElement, new()
    {
        if (_used < _elements.Count && _elements[_used].GetType() != typeof(T)) End();
        if (_used == _elements.Count) _elements.Add(Create<T>(Object));
        var element = (T)_elements[_used++];
        (element.Object.Name, element.FontSize) = (name, fontSize);
        return element;
    }

    public void End()
    {
        for (var i = _used; i < _elements.Count; i++) _elements[i].Object.DestroyNow();
        _elements.RemoveRange(_used, _elements.Count - _used);
    }
}

internal sealed class GuiBox : GuiGroup
{
    public override GuiGroup Arrange(bool isRow, bool fills)
    {
        base.Arrange(isRow, fills);
        Layout!.Padding = new Vector4(FontSize / 2);
        return this;
    }

    protected override void Build() => AddBox(Object, GuiColors.Ground);
}

internal sealed class GuiArea : GuiGroup
{
    public GuiArea At(Rect place)
    {
        (Object.Rect.AnchoredPosition, Object.Rect.SizeDelta) = (new Vector2(place.X, -place.Y), place.Size);
        return this;
    }

    protected override void Build()
    {
        Needs.Ignore = true;
        Object.Rect.AnchorMin = Object.Rect.AnchorMax = Object.Rect.Pivot = Vector2.UnitY;
    }
}

internal sealed class GuiScroll : GuiElement
{
    private GuiGroup _content = null!;

    public GuiGroup Content
    {
        get
        {
            _content.FontSize = FontSize;
            return _content.Arrange(isRow: false, fills: false);
        }
    }

    protected override void Build()
    {
        Needs.Flexible = Vector2.One;
        Object.Add<TouchArea>();
        Object.Add<RectMask>();
        _content = Create<GuiGroup>(Object);
        var rect = _content.Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) =
            (Vector2.UnitY, Vector2.One, Vector2.UnitY, default);
        _content.Object.Add<SizeFitter>().Height = FitMode.Preferred;
        Object.Add<ScrollArea>(area => (area.Content, area.Horizontal, area.Ends) = (rect, false, ScrollEnds.Clamped));
    }
}

internal sealed class GuiSpace : GuiElement
{
    public void Show(float? size)
    {
        var along = Object.Parent!.Get<HorizontalGroup>() is null ? Vector2.UnitY : Vector2.UnitX;
        (Needs.Minimum, Needs.Flexible) = size is null ? (Vector2.Zero, along) : (along * size.Value, Vector2.Zero);
    }
}
