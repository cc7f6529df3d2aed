using static VkoUI.UIConstant;
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>What every thumbnail has around its picture: rarity, parameter, lock, cursor, overlay, sound.</summary>
public sealed class UIThumbnailBehaviour : Component, INeedsParts, ITranslatedText
{
    [Field] private readonly ThumbnailParameter _parameter = null!;
    [Field] private readonly XIUIImageChanger _bg = null!, _frame = null!, _stars = null!;
    [Field] private readonly SceneObject _overlay = null!, _changesLayer = null!;
    [Field] private readonly SceneObject _lockIcon = null!, _contents = null!, _blankLayer = null!;
    [Field] private readonly TextLabel _overlayLabel = null!, _changesLabel = null!;
    [Field] private readonly UIButton _button = null!;
    [Field] private readonly UIThumbnailCursorAnimationController _cursor = null!;
    [Field] private SEList _enabledSe = SEList.SYS_TAP_DECISION, _disableSe = SEList.SYS_TAP_ERROR;

    /// <summary>A piece is taken off, but not a person.</summary>
    [Field] private readonly string _removeLabel = ThumbnailOverlayLabelTable.Default.Label(ThumbnailOverlay.REMOVE);

    private bool _isSelected, _isDisabled;
    private string? _disabledLabel;

    public XIUIImageChanger background => _bg;
    public XIUIImageChanger frame => _frame;
    [Spare] public XIUIImageChanger rarityImage => _stars;
    public ThumbnailOverlay overlayType { get; private set; }
    public int Rarity { get; private set; }

    public SEList enabledSe
    {
        get => _enabledSe;
        set
        {
            _enabledSe = value;
            SetButtonSe();
        }
    }

    public SEList disabledSe
    {
        get => _disableSe;
        set
        {
            _disableSe = value;
            SetButtonSe();
        }
    }

    bool ITranslatedText.hasTranslator => true;

    public void SetButtonSe()
    {
        _button.SetEnabledSe(_isDisabled ? _disableSe : _enabledSe);
        _button.SetDisabledSe(_disableSe);
    }

    /// <summary>Draws anew also where the rarity stays, since the pictures may have been exchanged.</summary>
    public void SetRarity(int rarity)
    {
        Rarity = rarity;
        _bg.SetEnum(rarity);
        _frame.SetEnum(rarity);
        _stars.SetEnum(rarity);
    }

    public void SetParameter(UIConstant.StatusType statusType, int value) => _parameter.Set(statusType, value);
    public void SetParameter(UIConstant.StatusType statusType, string? value) => _parameter.Set(statusType, value);
    public void SetLock(bool isLock) => _lockIcon.ActiveSelf = isLock;
    public void SetContentsActive(bool isActive) => _contents.ActiveSelf = isActive;
    public void SetBlankLayerActive(bool isActive) => _blankLayer.ActiveSelf = isActive;

    public void SetOverlay(ThumbnailOverlay thumbnailOverlay)
    {
        if (overlayType == thumbnailOverlay) return;
        (overlayType, _disabledLabel) = (thumbnailOverlay, null);
        DrawOverlay();
    }

    /// <summary>Counts only while the overlay is DISABLED; without a text the usual word is shown.</summary>
    public void SetDisabledLabel(string? label)
    {
        if (overlayType != ThumbnailOverlay.DISABLED) return;
        _disabledLabel = label;
        DrawOverlay();
    }

    public void SetSelected(bool isSelected)
    {
        if (_isSelected == isSelected) return;
        _isSelected = isSelected;
        if (isSelected) _cursor.Play();
        else _cursor.Stop();
    }

    public void SetDisableBehaviorByOverlayType(ThumbnailOverlay overlay) =>
        SetDisableBehavior(overlay is ThumbnailOverlay.DISABLED or ThumbnailOverlay.NOT_ABLE_SORTIE);

    /// <summary>It can still be tapped, but doesn't give way and sounds like a refusal.</summary>
    public void SetDisableBehavior(bool isDisableBehavior)
    {
        _isDisabled = isDisableBehavior;
        _button.FeedBackAnimation = !isDisableBehavior;
        SetButtonSe();
    }

    void ITranslatedText.Refresh() => DrawOverlay();

    private void DrawOverlay()
    {
        var isChange = overlayType is ThumbnailOverlay.REMOVE or ThumbnailOverlay.CHANGE;
        var label = overlayType == ThumbnailOverlay.REMOVE
            ? _removeLabel
            : ThumbnailOverlayLabelTable.Default.Label(overlayType);
        var text = string.IsNullOrEmpty(_disabledLabel) ? LocalizeTranslator.Translate(label) : _disabledLabel;
        _overlay.ActiveSelf = overlayType != ThumbnailOverlay.NONE;
        _changesLayer.ActiveSelf = isChange;
        (_changesLabel.Text, _overlayLabel.Text) = isChange ? (text, "") : ("", text);
    }
}
