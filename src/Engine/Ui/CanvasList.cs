using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>All canvases of a world.</summary>
public sealed class CanvasList(World world) : IHitSource
{
    private readonly List<Canvas> _canvases = [];

    /// <summary>While the window's picture is drawn: whether a cover is still to come that hides all of it.</summary>
    internal bool IsBehindCover => Painter.Cover is not null;

    private UiPainter Painter => field ??= new UiPainter(world.Graphics);

    internal void Add(Canvas canvas) => _canvases.Add(canvas);
    internal void Remove(Canvas canvas) => _canvases.Remove(canvas);

    public void FindAt(Vector2 point, List<PointerHit> hits)
    {
        Sort();
        for (var i = _canvases.Count - 1; i >= 0; i--)
        {
            if (_canvases[i].IsListed) _canvases[i].FindAt(point, hits);
        }
    }

    /// <summary>Brings what canvases draw in line with what has changed.</summary>
    internal void Prepare()
    {
        // A picture that is drawn again follows the end of a frame, or a change of the window's size.
        world.Layouts.SettleAll();
        Sort();
        world.Texts.BeginFrame();
        foreach (var canvas in _canvases)
        {
            if (canvas.IsRoot && canvas.IsRunning) canvas.Prepare(Surroundings.None);
        }
        world.Texts.EndFrame();
        Painter.Cover = FindCover();
    }

    internal void Draw(Camera? camera)
    {
        Painter.Begin(camera?.Target, camera?.PixelSize ?? world.Screen.Size);
        foreach (var canvas in _canvases)
        {
            if (canvas.IsListed && canvas.Camera == camera) canvas.Draw(Painter);
        }
    }

    private Batch? FindCover()
    {
        for (var i = _canvases.Count - 1; i >= 0; i--)
        {
            var isInWindow = _canvases[i] is { IsListed: true, Camera: null or { IsRunning: true, Target: null } };
            if (isInWindow && _canvases[i].FindCover() is { } cover) return cover;
        }
        return null;
    }

    // By insertion: the order hardly ever changes, and canvases of equal order must keep theirs.
    private void Sort()
    {
        for (var i = 1; i < _canvases.Count; i++)
        {
            for (var j = i; j > 0 && IsBefore(_canvases[j], _canvases[j - 1]); j--)
            {
                (_canvases[j - 1], _canvases[j]) = (_canvases[j], _canvases[j - 1]);
            }
        }
    }

    private static bool IsBefore(Canvas a, Canvas b)
    {
        var byCamera = DepthOf(a).CompareTo(DepthOf(b));
        return byCamera != 0 ? byCamera < 0 : a.Order < b.Order;

        static float DepthOf(Canvas canvas) => canvas.Camera?.Depth ?? float.PositiveInfinity;
    }
}
