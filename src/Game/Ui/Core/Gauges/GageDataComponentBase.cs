namespace VkoUI;

/// <summary>What a gauge shows, as fills from 0 to 1.</summary>
public abstract class GageDataComponentBase : Component
{
    /// <summary>Has the gauge drawn anew.</summary>
    public Action? gageUpdateCallBack { get; set; }

    /// <summary>The fill of the main image.</summary>
    public abstract float par { get; }

    /// <summary>The fill of one of several images.</summary>
    public abstract float GetPar(int index, int length);
}
