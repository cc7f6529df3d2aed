namespace Tarnel;

// Objects that turn or move with the main camera or a light. Without one they stay as they are.

/// <summary>Takes the camera's rotation as its own local one.</summary>
public sealed class Billboard : Component, IUpdate
{
    public void Update()
    {
        if (World.Cameras.Main is { } camera) Transform.LocalRotation = camera.Transform.Rotation;
    }
}

/// <summary>Turns its z towards the camera.</summary>
public sealed class ExtraBillboard : Component, ILateUpdate
{
    [Field] public bool Reversed { get; set; }

    /// <summary>Whether it stays upright.</summary>
    [Field] public bool UpLocked { get; set; } = true;

    /// <summary>Faces the camera's picture as a whole, not the point where the camera stands.</summary>
    [Field] public bool PlaneBillboard { get; set; }

    public void LateUpdate() => Adjust();

    public void Adjust()
    {
        if (World.Cameras.Main?.Transform is not { } camera) return;
        var forward = PlaneBillboard ? -camera.Forward : camera.Position - Transform.Position;
        if (UpLocked) forward.Y = 0;
        if (forward != Vector3.Zero) Transform.Rotation = (Reversed ? -forward : forward).ToRotation();
    }
}

/// <summary>Stands where the camera stands and looks where it looks.</summary>
public sealed class SyncCamera : Component, ILateUpdate
{
    public void LateUpdate()
    {
        if (World.Cameras.Main?.Transform is not { } camera) return;
        (Transform.Position, Transform.Rotation) = (camera.Position, camera.Rotation);
    }
}

/// <summary>Takes the heading of a light and keeps its own tilt.</summary>
public sealed class SunFlower : Component, IUpdate
{
    [Field] public SceneObject? Sun { get; set; }

    public void Update()
    {
        if (!Sun.Exists()) return;
        var heading = Angles.ToDegrees(Sun.Transform.Rotation).Y;
        Transform.Rotation = Angles.ToRotation(Angles.ToDegrees(Transform.LocalRotation) with { Y = heading });
    }
}
