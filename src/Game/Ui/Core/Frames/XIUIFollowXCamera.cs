namespace VkoUI;

/// <summary>Follows another object to the left and right.</summary>
public sealed class XIUIFollowXCamera : Component, ILateUpdate
{
    [Field] public Transform? Target { get; set; }

    public void LateUpdate()
    {
        if (Target is { Object.IsDestroyed: false })
            Transform.Position = Transform.Position with { X = Target.Position.X };
    }
}
