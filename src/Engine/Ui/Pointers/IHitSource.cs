using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>Something under a pointer, and the camera that shows it there.</summary>
public readonly record struct PointerHit(SceneObject Object, Camera? Camera);

/// <summary>Finds what takes touches at a point of the screen.</summary>
public interface IHitSource
{
    /// <summary>Adds what lies there, topmost first.</summary>
    void FindAt(Vector2 point, List<PointerHit> hits);
}

internal sealed class CanvasHits(CanvasList canvases) : IHitSource
{
    private readonly List<Graphic> _found = [];

    public void FindAt(Vector2 point, List<PointerHit> hits)
    {
        _found.Clear();
        canvases.FindAt(point, _found);
        foreach (var graphic in _found) hits.Add(new PointerHit(graphic.Object, graphic.Canvas?.Camera));
    }
}
