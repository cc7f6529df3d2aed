using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The message that each overlay of a thumbnail shows.</summary>
public sealed class ThumbnailOverlayLabelTable() : TranslateSettingBase<ThumbnailOverlay>("Thumbnail")
{
    public static ThumbnailOverlayLabelTable Default { get; } = new();

    public string Label(ThumbnailOverlay thumbnailOverlay) =>
        thumbnailOverlay == ThumbnailOverlay.NONE ? "" : GetText(thumbnailOverlay, isTranslate: false);
}
