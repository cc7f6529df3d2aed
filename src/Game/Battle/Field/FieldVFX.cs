namespace Tarnel.Battle;

/// <summary>Marks what only adorns a stage: fireflies, petals, snow.</summary>
public sealed class FieldVFX : Component, ILateUpdate
{
    /// <summary>Metres of height for each metre that the content is pushed towards the eye.</summary>
    private const float HeightPerDepth = -0.5721459f;

    [Field] private readonly bool _followMainCamera = false, _move2ndSpaceAtInitialize = false;
    [Field] private readonly bool _syncParentLayer = false;

    /// <summary>Where it stays, as the camera sees it.</summary>
    [Field] private readonly Vector3 _camLength = new(0, 0, 3);

    /// <summary>Whether the lowest quality does without it.</summary>
    [Field] public bool IsDisableLowSpecMode { get; set; } = true;

    public void Move2ndSpace() => PlaceContent(new(0, 0, Transform.Position.Y / HeightPerDepth));
    [Spare] public void ReturnSpace() => PlaceContent(Vector3.Zero);

    public void LateUpdate()
    {
        if (_followMainCamera && World.Cameras.Main?.Transform is { } eye)
            Transform.Position = eye.Position + Vector3.Transform(_camLength, eye.Rotation);
    }

    protected override void OnCreate()
    {
        if (_move2ndSpaceAtInitialize) Move2ndSpace();
        if (_syncParentLayer && Object.Parent is { } parent) Object.SetLayerRecursively(parent.Layer);
    }

    private void PlaceContent(Vector3 place) => Object.Children.FirstOrDefault()?.Transform.LocalPosition = place;
}
