using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Rigs;

namespace Tarnel;

/// <summary>Turns the picture of a battle to marked places of its stage, and at the end back to the fight.</summary>
internal sealed class TutorialCamera : IDisposable
{
    private const float PanSeconds = 1.5f;

    private readonly List<VirtualCamera> _cameras = [];
    private (CameraBrain Brain, float BlendTime)? _before;

    /// <summary>Does nothing where the stage has no such mark.</summary>
    public void MoveTo(string mark)
    {
        if (VirtualCameraManager.Instance?.TargetVCam is not { } fight || World.Current.Scenes.Find(mark) is not
            { } place) return;
        if (_before is null && CameraHolder.Instance?.MainCamera?.Get<CameraBrain>() is { } brain)
        {
            _before = (brain, brain.BlendTime);
            brain.BlendTime = PanSeconds;
        }
        var usual = fight.Object.Get<CameraFraming>()!;
        var carrier = new SceneObject(nameof(TutorialCamera)) { Layer = fight.Object.Layer };
        (carrier.Transform.Position, carrier.Transform.Rotation) = (fight.Transform.Position, fight.Transform.Rotation);
        carrier.Add<CameraFraming>(framing =>
            (framing.Distance, framing.Offset, framing.Damping) = (usual.Distance, usual.Offset, Vector3.Zero));
        carrier.Add<CameraConfiner>(edge => edge.Volume = VirtualCameraManager.Instance.ConfineCollider);
        _cameras.Add(carrier.Add<VirtualCamera>(camera => (camera.Priority, camera.FieldOfView, camera.Follow) =
            (fight.Priority + 1 + _cameras.Count, fight.View.FieldOfView, place.Transform)));
    }

    public void Dispose()
    {
        foreach (var camera in _cameras.Where(camera => camera.Exists())) camera.Object.Destroy();
        _cameras.Clear();
        if (_before is not { Brain: { IsDestroyed: false } brain } before) return;
        // The way back begins with the next picture, and keeps the time that it begins with.
        brain.World.Tweens.Call(brain, PanSeconds / 2, () => brain.BlendTime = before.BlendTime);
        _before = null;
    }
}
