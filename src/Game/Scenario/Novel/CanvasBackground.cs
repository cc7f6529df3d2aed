namespace Tarnel;

/// <summary>A handle on a canvas that stays as long as any handle is left.</summary>
public sealed class CanvasBackground : IBackground
{
    private Canvas? _canvas;

    private CanvasBackground(Canvas? canvas, HashSet<IBackground> handlers)
    {
        (_canvas, HandlerCollection) = (canvas, handlers);
        handlers.Add(this);
    }

    public HashSet<IBackground> HandlerCollection { get; }

    public static CanvasBackground Instantiate(Canvas canvas) => new(CanvasContainer.RegisterCanvas(canvas), []);

    public IBackground Clone() => new CanvasBackground(_canvas, HandlerCollection);

    public void Destroy()
    {
        if (!HandlerCollection.Remove(this))
            DefaultLogger.LogError($"Multiple registration: {nameof(CanvasBackground)}");
        else if (HandlerCollection.Count == 0) CanvasContainer.SafeDestroy(ref _canvas);
    }
}
