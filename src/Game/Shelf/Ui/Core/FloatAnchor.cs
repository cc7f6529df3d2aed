namespace VkoUI;

/// <summary>Puts its object where another is when it is shown, and may keep it there.</summary>
public sealed class FloatAnchor : Component, ILateUpdate
{
    private bool _isPlaced;

    [Field] public Transform? target { get; set; }
    [Field] public bool useUpdate { get; set; }

    public void LateUpdate()
    {
        if (useUpdate || !_isPlaced) Follow();
        _isPlaced = true;
    }

    protected override void OnEnable()
    {
        Follow();

        // The target may still move in this frame.
        _isPlaced = false;
    }

    private void Follow()
    {
        if (target is { Object.IsDestroyed: false }) Transform.Position = target.Position;
    }
}
