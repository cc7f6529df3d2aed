namespace VkoUI;

/// <summary>A lantern in the corner, for short waits.</summary>
public sealed partial class UILoadingShort : LoadingView
{
    public partial class Entity;
}
