namespace Tarnel;

/// <summary>
/// Has the camera on its object see as another does: that of its parent, unless the document names one.
/// </summary>
public sealed class CameraSync : Component, ILateUpdate
{
    [Field] private readonly bool _transformSync = false, _clipRangeSync = true, _fovSync = true;
    [Field] private Camera? _target;

    public void LateUpdate()
    {
        if ((_target ??= Object.Parent?.Get<Camera>()) is not { } target || Get<Camera>() is not { } own) return;
        if (_transformSync)
            (Transform.Position, Transform.Rotation) = (target.Transform.Position, target.Transform.Rotation);
        if (_clipRangeSync) (own.Near, own.Far) = (target.Near, target.Far);
        if (_fovSync) own.FieldOfView = target.FieldOfView;
    }
}
