using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>What the four kinds of thumbnails do alike. Their documents go on from parts/Thumbnail/Base.</summary>
public abstract partial class XIUIThumbnailBase : XIUICustomBase
{
    [Field] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIButtonExtends button;

    public UIThumbnailBehaviour ThumbnailBehaviour => field ??= Get<UIThumbnailBehaviour>()!;

    [Spare] public void SetEnableButtonSeParam(UISoundPlayer.SEList se) => ThumbnailBehaviour.enabledSe = se;
    [Spare] public void SetDisableButtonSeParam(UISoundPlayer.SEList se) => ThumbnailBehaviour.disabledSe = se;
    public void SetOverlay(ThumbnailOverlay overlayType) => ThumbnailBehaviour.SetOverlay(overlayType);
    [Spare] public ThumbnailOverlay GetOverlayType() => ThumbnailBehaviour.overlayType;
    public void SetSelected(bool isSelected) => ThumbnailBehaviour.SetSelected(isSelected);
    public void SetContentsActive(bool isActive) => ThumbnailBehaviour.SetContentsActive(isActive);
    public void SetBlank(bool showsBlank) => ThumbnailBehaviour.SetBlankLayerActive(showsBlank);
    public void SetButtonEnabled(bool isEnabled) => button.SetButtonEnabled(isEnabled);

    public override void OnSet()
    {
        UpdateOverlay();
        SetSelected(entity.isSelected);
        ThumbnailBehaviour.SetLock(entity.isLock);
    }

    /// <summary>Shows the record's overlay anew, and nothing else of it.</summary>
    public void UpdateOverlay()
    {
        SetOverlay(entity.overlay);
        ThumbnailBehaviour.SetDisabledLabel(entity.disabledLabel);
        ThumbnailBehaviour.SetDisableBehaviorByOverlayType(entity.overlay);
    }

    /// <summary>The picture of a limit-break mark.</summary>
    protected static int LimitBreakPicture(bool isMax) => isMax ? 2 : 1;

    public partial class Entity : UIThumbnailEntity;
}
