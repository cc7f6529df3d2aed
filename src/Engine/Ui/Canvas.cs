using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Draws the graphics on its object and below it, each over those before it. At the top of a tree it fills the picture,
/// and places in the world are pixels from the picture's lower left. Below another canvas it is drawn in its place
/// there, but is kept up to date by itself; a view on a canvas of its own costs the others nothing when it changes.
/// </summary>
public sealed class Canvas : Component, IBelowChanged
{
    private readonly List<CanvasItem> _items = [];
    private readonly List<Graphic> _changed = [];
    private readonly CanvasGeometry _geometry = new();
    private readonly BatchList _batches = new();
    private bool _itemsOutdated = true;
    private bool _isArranged;
    private Rect _screen;
    private Surroundings _around = Surroundings.None;
    private int _order;
    private bool _hasOwnOrder;
    private Camera? _camera;

    /// <summary>Of canvases with the same camera, the higher one is drawn later.</summary>
    [Field] public int Order { get => _order; set => _order = value; }

    /// <summary>Below another canvas: takes its place among all canvases by its own order.</summary>
    [Field]
    public bool HasOwnOrder
    {
        get => _hasOwnOrder;
        set
        {
            _hasOwnOrder = value;
            Parent?.NoteOrder();
        }
    }

    /// <summary>Whether it reaches beyond the masks around it, as a list that drops out of a row does.</summary>
    [Field]
    public bool IgnoresMasks
    {
        get;
        set => (field, _itemsOutdated) = (value, true);
    }

    /// <summary>Draws with this camera; without one, over all that cameras draw.</summary>
    [Field] public Camera? Camera { get => Parent?.Camera ?? _camera; set => _camera = value; }

    /// <summary>Pixels to a unit of layout.</summary>
    public float ScaleFactor => Parent?.ScaleFactor * Zoom ?? Transform.LocalScale.X;

    /// <summary>Below another canvas: its scale, for which its letters are then drawn.</summary>
    public float Zoom
    {
        get;
        set
        {
            field = value;
            Transform.LocalScale = new Vector3(value);
        }
    } = 1;

    /// <summary>The canvas around it.</summary>
    public Canvas? Parent => Object.Parent?.GetAbove<Canvas>();
    public bool IsRoot => Parent is null;

    private Vector2 PictureSize =>
        Camera?.Target is { } target ? new Vector2(target.Width, target.Height) : World.Screen.Size;

    internal bool IsListed => IsRunning && (_hasOwnOrder || IsRoot);

    /// <summary>What it draws, in drawing order.</summary>
    internal IReadOnlyList<CanvasItem> Items
    {
        get
        {
            if (_itemsOutdated) CollectItems();
            return _items;
        }
    }

    internal void NoteChange(Graphic graphic) => _changed.Add(graphic);

    /// <summary>Has what is below it gone through again: graphics, groups or masks came, went or changed.</summary>
    internal void NoteOrder() => _itemsOutdated = true;

    void IBelowChanged.OnBelowChanged() => NoteOrder();

    protected override void OnCreate()
    {
        World.Canvases.Add(this);
        World.Screen.Changed += FitScreen;
        FitScreen();
    }

    protected override void OnEnable() => Parent?.NoteOrder();
    protected override void OnDisable() => Parent?.NoteOrder();

    protected override void OnDestroy()
    {
        World.Screen.Changed -= FitScreen;
        World.Canvases.Remove(this);
        _batches.Dispose();
    }

    /// <summary>Lays itself over the whole picture.</summary>
    internal void FitScreen()
    {
        if (!IsRoot || Object.Transform is not RectTransform rect) return;
        var size = PictureSize;
        var scale = Object.Get<CanvasScaler>()?.ScaleFor(size) ?? 1;
        rect.LocalScale = new Vector3(scale);
        rect.SizeDelta = size / scale;
        rect.LocalPosition = new Vector3(size * rect.Pivot, 0);
    }

    /// <summary>Brings its buffers in line with what has changed.</summary>
    internal void Prepare(in Surroundings around)
    {
        if (_around != around || _itemsOutdated)
        {
            _around = around;
            CollectItems();
        }
        foreach (var item in _items) item.Canvas?.Prepare(item.Around);
        var screen = new Rect(0, 0, PictureSize.X, PictureSize.Y);
        if (!_isArranged || _screen != screen || !UpdateChanged()) Arrange(screen);
        _changed.Clear();
        _batches.Send(_geometry);
    }

    internal void Draw(UiPainter painter)
    {
        foreach (ref readonly var batch in _batches.Items)
        {
            if (batch.Canvas is { } nested) nested.Draw(painter);
            else painter.Draw(batch);
        }
    }

    /// <summary>The last of its batches that hides all before it.</summary>
    internal Batch? FindCover()
    {
        var batches = _batches.Items;
        for (var i = batches.Length - 1; i >= 0; i--)
        {
            if (batches[i].IsCover) return batches[i];
            if (batches[i].Canvas?.FindCover() is { } cover) return cover;
        }
        return null;
    }

    internal void FindAt(Vector2 point, List<PointerHit> hits)
    {
        var items = Items;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var (graphic, nested, around) = items[i];
            if (nested is { HasOwnOrder: false }) nested.FindAt(point, hits);
            if (graphic is null || !around.TakesTouches) continue;
            if (!graphic.TakesTouches && (!graphic.PressesControl || around.Alpha * graphic.Opacity <= 0)) continue;
            if (around.Clip is { } clip && !clip.Contains(point)) continue;
            var local = graphic.Object.Rect.FromPicture(point);
            if (!graphic.Hits(local)) continue;
            if (graphic.TakesTouches) Add(hits, new PointerHit(graphic.Object, Camera));
            else if (graphic.ShowsAt(local) && PartOf.ControlOf(graphic.Object) is { } control)
                Add(hits, new PointerHit(control, Camera) { IsByPart = true });
        }
    }

    /// <summary>A part leaves the touch to what its control has below it, among that smaller controls.</summary>
    private static void Add(List<PointerHit> hits, PointerHit hit)
    {
        if (hits is [.., { IsByPart: true } above] && hit.Object.IsWithin(above.Object)) hits[^1] = hit;
        else hits.Add(hit);
    }

    private bool UpdateChanged()
    {
        // By number: building one may settle a layout, which moves others.
        for (var i = 0; i < _changed.Count; i++)
        {
            var graphic = _changed[i];
            // One that is hidden now or has gone to another canvas is built when it is drawn again.
            if (graphic.Canvas != this || graphic.Drawn.Layout != _geometry.Layout || !graphic.HasChanged) continue;
            if (!_geometry.TryUpdate(graphic, _items[graphic.Place].Around, _screen)) return false;
        }
        return true;
    }

    private void Arrange(Rect screen)
    {
        _isArranged = true;
        _screen = screen;
        _geometry.Begin();
        foreach (var item in _items)
        {
            if (item.Graphic is { } graphic) _geometry.Add(graphic, item.Around, _screen);
        }
        _geometry.End();
        _batches.Rebuild(World.Graphics, _items, _geometry);
    }

    private void CollectItems()
    {
        _itemsOutdated = false;
        _isArranged = false;
        _items.Clear();
        if (Object.IsActive) Collect(Object, IgnoresMasks ? _around with { Clip = null } : _around);
    }

    private void Collect(SceneObject at, Surroundings around)
    {
        var components = at.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Canvas canvas && canvas != this)
            {
                if (canvas.IsRunning) _items.Add(new CanvasItem(null, canvas, around));
                return;
            }
        }
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is CanvasGroup { IsRunning: true } group) around = around.Inside(group);
        }
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic { IsRunning: true } graphic) continue;
            (graphic.Canvas, graphic.Place) = (this, _items.Count);
            _items.Add(new CanvasItem(graphic, null, around));
        }
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is RectMask { IsRunning: true } mask) around = around.Inside(mask.Clip);
        }
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].IsActive) Collect(children[i], around);
        }
    }
}

/// <summary>One thing that a canvas draws: a graphic, or a canvas inside it.</summary>
internal readonly record struct CanvasItem(Graphic? Graphic, Canvas? Canvas, Surroundings Around);
