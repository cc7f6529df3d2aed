namespace Tarnel;

/// <summary>A handle on a camera, which outlives scenes and goes with its last handle.</summary>
public sealed class CameraHandler
{
    private readonly HashSet<CameraHandler> _handlers;

    private CameraHandler(Camera camera, HashSet<CameraHandler> handlers)
    {
        (this.camera, _handlers) = (camera, handlers);
        handlers.Add(this);
    }

    public Camera camera { get; }

    public static CameraHandler Instantiate(Camera camera, int priority)
    {
        BaseCameraManager.RegisterCamera(camera, priority);
        if (camera.Object.Scene != camera.World.Scenes.Lasting) camera.Object.MoveTo(camera.World.Scenes.Lasting);
        return new CameraHandler(camera, []);
    }

    public static void SafeDestroy(ref CameraHandler? handler)
    {
        handler?.Destroy();
        handler = null;
    }

    public CameraHandler Clone() => new(camera, _handlers);

    public void Destroy()
    {
        if (!_handlers.Remove(this)) Log.Error("CameraHandlerの多重開放 " + camera.Object.Name);
        else if (_handlers.Count == 0)
        {
            BaseCameraManager.DeregisterCamera(camera);
            if (camera.Exists()) camera.Object.Destroy();
        }
    }
}

/// <summary>The cameras that have handles, and the one of them that the others draw over.</summary>
public static class BaseCameraManager
{
    [Spare] public static IReadOnlyList<PriorityCamera> cameraCollection => Current.Cameras;

    public static CameraHandler DefaultCameraHandler
    {
        get
        {
            Current.Default ??= CameraHandler.Instantiate(UICameraManager.GetCamera()!, 1);
            if (Current.Base is null) SetBaseCamera(Current.Default);
            return Current.Default;
        }
    }

    private static State Current => World.Current.Only<State>();

    /// <summary>It takes a handle of its own.</summary>
    public static void SetBaseCamera(CameraHandler handler)
    {
        var next = handler.Clone();
        CameraHandler.SafeDestroy(ref Current.Base);
        Current.Base = next;
    }

    /// <summary>One that is registered keeps its priority.</summary>
    public static void RegisterCamera(Camera camera, int priority)
    {
        var cameras = Current.Cameras;
        if (cameras.Exists(entry => entry.camera == camera)) return;
        cameras.Insert(
            cameras.FindLastIndex(entry => entry.priority <= priority) + 1, new PriorityCamera(camera, priority));
    }

    public static void DeregisterCamera(Camera camera) => Current.Cameras.RemoveAll(entry => entry.camera == camera);

    public sealed record PriorityCamera(Camera camera, int priority);

    private sealed class State
    {
        public readonly List<PriorityCamera> Cameras = [];
        public CameraHandler? Default, Base;
    }
}
