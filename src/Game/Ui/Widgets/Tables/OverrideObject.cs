namespace VkoUI;

/// <summary>A value that can be replaced for a while without being lost.</summary>
public sealed class OverrideObject<T>(T defaultData = default!)
{
    private bool _isOverride;
    private T _override = default!;

    public T defaultData { get; set; } = defaultData;
    public T data => _isOverride ? _override : defaultData;

    public void Set(T overrideData) => (_override, _isOverride) = (overrideData, true);
    public void Reset() => (_override, _isOverride) = (default!, false);
}
