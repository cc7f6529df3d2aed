namespace VkoUI;

/// <summary>The canvases that views stand on, by name. They outlive changes of the scene.</summary>
public static class CanvasContainer
{
    public const string DefaultCanvasName = "DefaultCanvas";
    public const string ForegroundCanvasName = "ForegroundCanvas";

    /// <summary>The name under which the root state registers its base canvas.</summary>
    public const string LayerBaseName = "LayerBaseName";

    private static State Current => World.Current.Only<State>();

    public static Canvas GetDefaultUICanvas() => GetCanvas(DefaultCanvasName);

    /// <summary>The size that layouts are written for.</summary>
    public static Vector2 GetDefaultUICanvasScreenSize() => new(1920, 1080);

    /// <summary>A registered one; none is made.</summary>
    public static Canvas? FindCanvas(string canvasName) =>
        Current.Canvases.GetValueOrDefault(canvasName) is { IsDestroyed: false } canvas ? canvas : null;

    public static Canvas GetCanvas(string canvasName) =>
        Current.Canvases.GetValueOrDefault(canvasName) is { IsDestroyed: false } canvas ? canvas : canvasName switch
        {
            DefaultCanvasName => RegisterCanvas(CreateCanvas(canvasName)),
            ForegroundCanvasName => RegisterCanvas(CreateCanvas(canvasName, sortingOrder: 4)),
            _ => throw new ArgumentException($"Canvas is not found. canvasName: {canvasName}"),
        };

    /// <summary>Makes one without registering it.</summary>
    /// <param name="cameraName">Without one the canvas lies over all that cameras draw.</param>
    public static Canvas CreateCanvas(
        string canvasName, string? cameraName = UICameraManager.DefaultCameraName, int sortingOrder = 2)
    {
        if (!Current.Root.Exists())
        {
            Current.Root = new SceneObject("CanvasRoot") { Layer = Layers.UI };
            Current.Root.MoveTo(World.Current.Scenes.Lasting);
        }
        var made = SceneObject.CreateRect(canvasName, Current.Root);
        var camera = cameraName is null ? null : UICameraManager.GetCamera(cameraName);
        var canvas = made.Add<Canvas>(fresh => (fresh.Order, fresh.Camera) = (sortingOrder, camera));
        made.Add<CanvasScaler>().ReferenceSize = GetDefaultUICanvasScreenSize();
        made.Add<CanvasScalerMatchModeSelector>();
        return canvas;
    }

    /// <param name="canvasName">Without one, the name of its object.</param>
    public static Canvas RegisterCanvas(Canvas canvas, string canvasName = "") =>
        Current.Canvases[canvasName.Length > 0 ? canvasName : canvas.Object.Name] = canvas;

    public static void DeregisterCanvas(string canvasName) => Current.Canvases.Remove(canvasName);

    public static void SafeDestroy(ref Canvas? canvas, string canvasName = "")
    {
        if (canvas.Exists())
        {
            DeregisterCanvas(canvasName.Length > 0 ? canvasName : canvas.Object.Name);
            canvas.Object.Destroy();
        }
        canvas = null;
    }

    private sealed class State
    {
        public readonly Dictionary<string, Canvas> Canvases = [];
        public SceneObject? Root;
    }
}
