namespace Tarnel.Battle;

/// <summary>How a part of a unit's body stood at first, to undo what an animation that was cut off did to it.</summary>
public sealed class DefaultTransformStatus(Transform target)
{
    private readonly Vector3 _position = target.LocalPosition;
    private readonly Quaternion _rotation = target.LocalRotation;
    private readonly Vector3 _scale = target.LocalScale;
    private readonly bool _active = target.Object.ActiveSelf;

    private readonly (BoxCollider Collider, Vector3 Center, Vector3 Size)? _box =
        target.Object.Get<BoxCollider>() is { } box ? (box, box.Center, box.Size) : null;

    public void Reset()
    {
        (target.LocalPosition, target.LocalRotation, target.LocalScale) = (_position, _rotation, _scale);
        if (_box is var (collider, center, size)) (collider.Center, collider.Size) = (center, size);
        target.Object.ActiveSelf = _active;
    }
}
