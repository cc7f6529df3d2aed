/*
 * Holds the built corners, indices and parts of a canvas in one set of buffers, while a second
 * waits for the next arrangement. Canvas calls Begin, then Add for its graphics in drawing order,
 * then End, which swaps the sets; between arrangements TryUpdate rewrites a single graphic, or
 * returns false when a new arrangement is needed. The Drawn span of a graphic records where its
 * data lies and whether it shows; BatchList reads it to make batches and uploads the range from
 * TakeChanges.
 */
namespace Tarnel.Engine.Ui;

/// <summary>
/// The corners of all graphics of a canvas, in drawing order. A graphic that changes without needing more room is
/// written in place; otherwise everything moves up in a second set of buffers, and only what changed is built anew.
/// </summary>
internal sealed class CanvasGeometry
{
    private readonly MeshBuilder _builder = new();

    private Buffers _now = new(), _next = new();
    /// <summary>
    /// An empty range is held as the largest number and 0, so the first Min and Max take over the
    /// written range as it is.
    /// </summary>
    private int _changedFrom = int.MaxValue, _changedTo;

    public int Layout { get; private set; } = 1;
    public ReadOnlySpan<UiCorner> Corners => _now.Corners.Items;
    public ReadOnlySpan<ushort> Indices => _now.Indices.Items;
    public ReadOnlySpan<MeshPart> Parts => _now.Parts.Items;

    /// <summary>Begins a new arrangement: every graphic has to be added again.</summary>
    public void Begin()
    {
        _next.Clear();
        Layout++;
    }

    public void Add(Graphic graphic, in Surroundings around, Rect screen)
    {
        ref var span = ref graphic.Drawn;
        // Data is copied only from the arrangement just before, and not after a change of group
        // alpha, which is already worked into the colors.
        var isKnown = span.Layout == Layout - 1 && !graphic.HasChanged && span.Alpha == around.Alpha;
        // Kept because the span is about to point into the new buffers, while the copy reads from
        // the old place.
        var old = span;
        span.Layout = Layout;
        (span.FirstVertex, span.FirstIndex, span.FirstPart) =
            (_next.Corners.Count, _next.Indices.Count, _next.Parts.Count);
        if (isKnown)
        {
            _now.Corners.Items.Slice(old.FirstVertex, old.VertexCount).CopyTo(_next.Corners.Add(old.VertexCount));
            _now.Indices.Items.Slice(old.FirstIndex, old.IndexCount).CopyTo(_next.Indices.Add(old.IndexCount));
            _now.Parts.Items.Slice(old.FirstPart, old.PartCount).CopyTo(_next.Parts.Add(old.PartCount));
        }
        else
        {
            Build(graphic);
            (span.VertexCount, span.IndexCount, span.PartCount) =
                (_builder.VertexCount, _builder.Indices.Length, _builder.Parts.Length);
            _builder.Indices.CopyTo(_next.Indices.Add(span.IndexCount));
            _builder.Parts.CopyTo(_next.Parts.Add(span.PartCount));
            // Comes after the counts are set, because Place reads the index count to tell whether
            // the graphic is solid.
            Place(graphic, around.Alpha, _next.Corners.Add(span.VertexCount));
        }
        // Needed for copied graphics too: the clip or the picture's size may differ though the
        // corners don't.
        Judge(ref span, around, screen);
    }

    public void End()
    {
        (_now, _next) = (_next, _now);
        _next.Clear();
        (_changedFrom, _changedTo) = (0, _now.Corners.Count);
    }

    /// <summary>Writes a changed graphic in place; false when that needs a new arrangement.</summary>
    public bool TryUpdate(Graphic graphic, in Surroundings around, Rect screen)
    {
        ref var span = ref graphic.Drawn;
        Build(graphic);
        if (_builder.VertexCount != span.VertexCount
            || !_builder.Indices.SequenceEqual(_now.Indices.Items.Slice(span.FirstIndex, span.IndexCount))
            || !_builder.Parts.SequenceEqual(_now.Parts.Items.Slice(span.FirstPart, span.PartCount)))
        {
            // Build has cleared the mark; without setting it again, Add would copy the outdated
            // data into the new arrangement.
            graphic.HasChanged = true;
            return false;
        }
        Place(graphic, around.Alpha, _now.Corners.Items.Slice(span.FirstVertex, span.VertexCount));
        _changedFrom = Math.Min(_changedFrom, span.FirstVertex);
        _changedTo = Math.Max(_changedTo, span.FirstVertex + span.VertexCount);
        var before = (span.IsVisible, span.FillsPicture);
        Judge(ref span, around, screen);
        // A graphic that appears or vanishes needs other batches, so this too asks for a new
        // arrangement. Its corners are already up to date, and Add can copy them.
        return (span.IsVisible, span.FillsPicture) == before;
    }

    /// <summary>The corners written since the last call.</summary>
    public (int From, int To) TakeChanges()
    {
        // With nothing written, both ends are the largest number, and no chunk reaches that far.
        var changes = (_changedFrom, Math.Max(_changedFrom, _changedTo));
        (_changedFrom, _changedTo) = (int.MaxValue, 0);
        return changes;
    }

    private void Build(Graphic graphic)
    {
        graphic.HasChanged = false;
        _builder.Begin(graphic.DrawnMaterial);
        try
        {
            graphic.Build(_builder);
        }
        catch (Exception e)
        {
            // Drops what was built halfway, so that one failing graphic doesn't keep the others
            // from being drawn.
            _builder.Clear();
            graphic.World.Report(graphic, "Drawing", e);
        }
        // BatchList doesn't split a graphic between meshes, so each has to fit into one by itself.
        if (_builder.VertexCount <= Graphics.Mesh.MostVertices) return;
        Log.Error($"{graphic} has {_builder.VertexCount} corners, more than can be drawn at once");
        _builder.Clear();
    }

    /// <summary>Brings corners to their place in the picture.</summary>
    private void Place(Graphic graphic, float groupAlpha, Span<UiCorner> to)
    {
        ref var span = ref graphic.Drawn;
        span.Alpha = groupAlpha;
        // Reading the matrix also makes the next move known to us, so it is read even where nothing is drawn.
        var m = graphic.Transform.WorldMatrix;
        // Runs from 0 to 256, not 255: an opacity of 0.5 gives 128 and 1 gives 256.
        var alpha = (uint)(Math.Clamp(groupAlpha * graphic.RendererAlpha, 0, 1) * 256 + 0.5f);
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        var from = _builder.Vertices;
        uint seen = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var local = from[i].Position;
            var at = new Vector2(
                local.X * m.M11 + local.Y * m.M21 + m.M41,
                local.X * m.M12 + local.Y * m.M22 + m.M42);
            min = Vector2.Min(min, at);
            max = Vector2.Max(max, at);
            var color = UiCorner.Premultiply(from[i].Color, alpha);
            seen |= color;
            to[i] = new UiCorner { Position = at, Uv = from[i].Uv, Color = color };
        }
        span.HasColor = seen != 0;
        span.Bounds = Rect.FromCorners(min, max);
        span.IsSolid = span.IndexCount == 6 && IsSolid(to, min, max);
    }

    private static bool IsSolid(ReadOnlySpan<UiCorner> corners, Vector2 min, Vector2 max)
    {
        if (corners.Length != 4) return false;
        var reached = 0;
        foreach (var corner in corners)
        {
            var (x, y) = (corner.Position.X, corner.Position.Y);
            if (corner.Color >> 24 < 255 || (x != min.X && x != max.X) || (y != min.Y && y != max.Y)) return false;
            // The sum is made before the shift: the corner at both maxima sets bit 3, the one at
            // both minima bit 0. Two corners in one spot leave a bit unset, and the shape isn't
            // taken for solid.
            reached |= 1 << (x == max.X ? 1 : 0) + (y == max.Y ? 2 : 0);
        }
        return reached == 0b1111;
    }

    private static void Judge(ref DrawnSpan span, in Surroundings around, Rect screen)
    {
        var room = around.Clip?.Intersect(screen) ?? screen;
        span.IsVisible = span.HasColor
            && span.IndexCount > 0 && room is { Width: > 0, Height: > 0 } && span.Bounds.Overlaps(room);
        // A pixel is drawn where its middle lies inside.
        var shown = span.Bounds.Intersect(room);
        // On a picture 1920 wide, 1919.7 passes and 1919.5 doesn't: with less than 0.4 missing,
        // the middle of the outermost pixel, 0.5 from the edge, is still covered.
        span.FillsPicture = span.IsSolid && shown.Width > screen.Width - 0.4f && shown.Height > screen.Height - 0.4f;
    }

    private sealed class Buffers
    {
        public GrowingArray<UiCorner> Corners { get; } = new();
        public GrowingArray<ushort> Indices { get; } = new();
        public GrowingArray<MeshPart> Parts { get; } = new();

        public void Clear()
        {
            Corners.Clear();
            Indices.Clear();
            Parts.Clear();
        }
    }
}
