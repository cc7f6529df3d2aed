namespace Tarnel.Battle;

/// <summary>Holds its object at one height, as a shadow under a unit that jumps.</summary>
public sealed class Floor : Component, ILateUpdate
{
    [Field] public float Offset { get; set; }

    public void LateUpdate() => Transform.Position = Transform.Position with { Y = Offset };
}

/// <summary>Gives its box the place and size of the one that the camera is kept in.</summary>
public sealed class SyncConfineCollider : Component, ILateUpdate
{
    public void LateUpdate()
    {
        if (Get<BoxCollider>() is not { } box || VirtualCameraManager.Instance?.ConfineCollider is not { } limits)
            return;
        (Transform.Position, Transform.Rotation) = (limits.Transform.Position, limits.Transform.Rotation);
        (box.Center, box.Size) = (limits.Center, limits.Size);
    }
}
