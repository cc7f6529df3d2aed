namespace Tarnel.Battle;

/// <summary>Turns the picture of a battle to places of its stage, and at the end back to the fight.</summary>
/// <param name="panSeconds">The way there; the way back takes half of it.</param>
internal sealed class PlaceCamera(float panSeconds = 1.5f) : IDisposable
{
    private const float GlancePan = 0.5f, GlanceSeconds = 1.7f;

    private readonly List<VirtualCamera> _cameras = [];
    private (CameraBrain Brain, float BlendTime)? _before;

    /// <summary>Shows what a deed of the player's has set off, wherever it is, and turns back.</summary>
    public static void Glance(Transform place)
    {
        var camera = new PlaceCamera(GlancePan);
        camera.MoveTo(place);
        if (camera._before is { Brain: var brain }) brain.World.Tweens.Call(brain, GlanceSeconds, camera.Dispose);
    }

    /// <summary>Does nothing where the stage has no such mark.</summary>
    public void MoveTo(string mark)
    {
        if (World.Current.Scenes.Find(mark) is { } place) MoveTo(place.Transform);
    }

    /// <summary>It goes along with what moves.</summary>
    public void MoveTo(Transform place)
    {
        if (VirtualCameraManager.Instance?.TargetVCam is not { } fight) return;
        if (_before is null && CameraHolder.Instance?.MainCamera?.Get<CameraBrain>() is { } brain)
        {
            _before = (brain, brain.BlendTime);
            brain.BlendTime = panSeconds;
        }
        var usual = fight.Object.Get<CameraFraming>()!;
        var carrier = new SceneObject(nameof(PlaceCamera)) { Layer = fight.Object.Layer };
        (carrier.Transform.Position, carrier.Transform.Rotation) = (fight.Transform.Position, fight.Transform.Rotation);
        carrier.Add<CameraFraming>(framing =>
            (framing.Distance, framing.Offset, framing.Damping) = (usual.Distance, usual.Offset, Vector3.Zero));
        carrier.Add<CameraConfiner>(edge => edge.Volume = VirtualCameraManager.Instance.ConfineCollider);
        _cameras.Add(carrier.Add<VirtualCamera>(camera => (camera.Priority, camera.FieldOfView, camera.Follow) =
            (fight.Priority + 1 + _cameras.Count, fight.View.FieldOfView, place)));
    }

    public void Dispose()
    {
        foreach (var camera in _cameras.Where(camera => camera.Exists())) camera.Object.Destroy();
        _cameras.Clear();
        if (_before is not { Brain: { IsDestroyed: false } brain } before) return;
        // The way back begins with the next picture, and keeps the time that it begins with.
        brain.World.Tweens.Call(brain, panSeconds / 2, () => brain.BlendTime = before.BlendTime);
        _before = null;
    }
}
