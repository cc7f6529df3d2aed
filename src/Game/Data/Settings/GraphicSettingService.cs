namespace Tarnel;

public enum GraphicQuality { Low, Middle, High }

/// <summary>How finely the game is drawn: as the player chose, or else as the graphics chip suggests.</summary>
public sealed class GraphicSettingService(PoorPerformanceGpuRepository slowChips) : PrefsRepository
{
    private const string Key = "GraphicQuality";

    private GraphicQuality? _chosen;
    private GraphicQuality? _applied;

    /// <summary>The options write here what the player has picked but not yet confirmed.</summary>
    public GraphicQuality CurrentGraphicQuality
    {
        get => _chosen ?? GetGraphicQuality();
        set => _chosen = value;
    }

    public bool HasGraphicQualityKey() => HasKey(Key);

    public GraphicQuality GetGraphicQuality() => HasKey(Key) ? (GraphicQuality)GetInt(Key) : GetDefaultGraphicQuality();

    /// <summary>Never the highest. Slow chips are only known after <see cref="Initialize"/>.</summary>
    public GraphicQuality GetDefaultGraphicQuality() =>
        slowChips.IsPoorPerformanceDevice(World.Current.Graphics.DeviceName)
            ? GraphicQuality.Low
            : GraphicQuality.Middle;

    public Task Initialize() => slowChips.LoadAsync();

    /// <summary>
    /// At the start of the game: applies what is stored; the first time, finds out what suits the device.
    /// </summary>
    public async Task RestoreAsync()
    {
        if (!HasGraphicQualityKey()) await Initialize();
        Save(GetGraphicQuality());
    }

    /// <summary>Stores and applies it.</summary>
    public void Save(GraphicQuality graphicQuality)
    {
        CurrentGraphicQuality = graphicQuality;
        SetInt(Key, (int)graphicQuality);
        if (_applied != graphicQuality) SetQualityLevel(graphicQuality);
    }

    /// <summary>Applies it without storing it.</summary>
    public void SetQualityLevel(GraphicQuality graphicQuality)
    {
        _applied = graphicQuality;
        DeviceSetting.SetGraphicsMode(graphicQuality switch
        {
            GraphicQuality.Low => DeviceSetting.GraphicsMode.Low,
            GraphicQuality.High => DeviceSetting.GraphicsMode.High,
            _ => DeviceSetting.GraphicsMode.Standard,
        });
        KVFXSystem.IsLowSpecMode = graphicQuality == GraphicQuality.Low;
    }
}
