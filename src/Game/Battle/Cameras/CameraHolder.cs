namespace Tarnel.Battle;

/// <summary>The cameras of a stage. One draws all of it, far and near.</summary>
public sealed class CameraHolder : StaticBehaviour<CameraHolder>
{
    [Field] public SceneObject? MainCamera { get; set; }
    [Field] public VirtualCamera? VirtualCamera { get; set; }

    [Spare] public List<Camera> GetCameraList() => MainCamera?.Get<Camera>() is { } camera ? [camera] : [];

    [Spare] public void VisiblePostPorocessLayer(bool visible)
    {
        foreach (var pass in MainCamera?.Components.OfType<ImagePass>() ?? []) pass.Enabled = visible;
    }
}
