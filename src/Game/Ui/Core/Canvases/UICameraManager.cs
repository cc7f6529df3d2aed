namespace VkoUI;

/// <summary>
/// The cameras that draw canvases, by name: one for the game's views and four for the layers of stories.
/// </summary>
public static class UICameraManager
{
    public const int DefaultDepth = 20;
    public const string DefaultCameraName = "DefaultUICamera";
    public const string ADVUILayerCamera = "ADVUILayerCamera";
    public const string ADVForeLayerCamera = "ADVForeLayerCamera";
    public const string ADVCenterLayerCamera = "ADVCenterLayerCamera";
    public const string ADVBackLayerCamera = "ADVBackLayerCamera";

    private static readonly Dictionary<string, (int Depth, bool ShowsEffects)> Known = new()
    {
        [DefaultCameraName] = (DefaultDepth, false),
        [ADVBackLayerCamera] = (30, true),
        [ADVCenterLayerCamera] = (35, false),
        [ADVForeLayerCamera] = (40, true),
        [ADVUILayerCamera] = (45, false),
    };

    private static State Current => World.Current.Only<State>();

    /// <summary>A registered camera, or one of the five that are made on demand; else nothing.</summary>
    public static Camera? GetCamera(string cameraName = DefaultCameraName)
    {
        if (Current.Cameras.GetValueOrDefault(cameraName) is { IsDestroyed: false } registered) return registered;
        if (!Known.TryGetValue(cameraName, out var kind)) return null;

        var camera = CreateCamera(cameraName);
        camera.Depth = kind.Depth;
        if (kind.ShowsEffects)
        {
            (camera.OrthographicSize, camera.Near, camera.Far) = (2.5f, -30, 30);
            camera.LayerMask = 1 << Layers.UI | 1 << Layers.AdvVfx;
        }
        return RegisterCamera(camera);
    }

    /// <summary>Makes one that sees nothing but its canvases, without registering it.</summary>
    public static Camera CreateCamera(string name)
    {
        if (!Current.Root.Exists())
        {
            Current.Root = new SceneObject("UICameraRoot");
            Current.Root.MoveTo(World.Current.Scenes.Lasting);
        }
        var made = new SceneObject(name, Current.Root);
        made.Transform.LocalPosition = new Vector3(0, 10, 200);
        return made.Add(new Camera { Depth = DefaultDepth, IsOrthographic = true, Near = -5, Far = 5, LayerMask = 0 });
    }

    public static Camera RegisterCamera(Camera camera) => Current.Cameras[camera.Object.Name] = camera;

    /// <summary>Destroys it too.</summary>
    public static void DeregisterCamera(string cameraName)
    {
        if (Current.Cameras.Remove(cameraName, out var camera)) camera.Object.Destroy();
    }

    public static void SetActivateCamera(string cameraName, bool activate)
    {
        if (!Current.Cameras.TryGetValue(cameraName, out var camera))
            DefaultLogger.LogError($"Camera not found. cameraName: {cameraName}");
        else if (camera.Exists())
            camera.Object.ActiveSelf = activate;
    }

    private sealed class State
    {
        public readonly Dictionary<string, Camera> Cameras = [];
        public SceneObject? Root;
    }
}
