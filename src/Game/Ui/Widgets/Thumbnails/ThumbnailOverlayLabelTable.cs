namespace VkoUI;

/// <summary>The message that each overlay of a thumbnail shows.</summary>
public sealed class ThumbnailOverlayLabelTable
{
    [Field] private readonly List<OverlayLabelTable> _dataList = [];

    public string Label(UIConstant.ThumbnailOverlay thumbnailOverlay) =>
        _dataList.Find(row => row.thumbnailOverlay == thumbnailOverlay)?.label ?? "";

    public sealed record OverlayLabelTable(UIConstant.ThumbnailOverlay thumbnailOverlay, string label);
}
