using static VkoUI.XIUILoadCardEffectRender;

namespace VkoUI;

/// <summary>The character's card behind its details. Zoomed, it fills the screen and can be moved and pinched.</summary>
public sealed partial class UICharacterDetailsCardView : UIClassBase
{
    [Part] public readonly XIUILoadCardEffectRender card;

    [Field] private readonly UIPinchScrollRect _pinchScroll;
    [Field] private readonly CharacterDetailsCardAnimation _animation;

    /// <summary>Does what a tap on the zoomed card does, and answers the back key.</summary>
    [Field] private readonly UIButton _closeButton;

    public bool IsZoom { get; set; }
    public bool IsAnimating => _animation.IsPlaying();

    public void SetCardEffectPosition(PositionType positionType) => card.SetCardPosition(positionType);

    public void Zoom(bool zoom)
    {
        if (IsAnimating) return;
        if (!zoom) _pinchScroll.CanceledZoomMode();
        SetCardEffectPosition(zoom ? PositionType.CharacterDetailFullBody : PositionType.CharacterDetail);
        _closeButton.SetActive(IsZoom = zoom);
        _animation.Play(zoom ? "ZoomIn" : "ZoomOut");
    }

    /// <summary>Whatever it is doing: its screen ends, and the pool keeps it.</summary>
    public void Unzoom()
    {
        _animation.Stop("ZoomIn");
        Zoom(false);
    }

    public override void OnSet()
    {
        base.OnSet();
        SetCardEffectPosition(entity.positionType);
    }

    protected override void OnFirstSet()
    {
        _pinchScroll.isLock = true;
        _pinchScroll.onSingleTapCallback = _closeButton.onClick = () =>
        {
            if (IsZoom && !IsAnimating) entity.onClick?.Invoke();
        };
        _animation.onCompletedZoomModeAnimation = () => _pinchScroll.isLock = false;
    }

    public partial class Entity
    {
        public PositionType positionType = PositionType.CharacterDetail;

        /// <summary>A tap on the zoomed card.</summary>
        public Action? onClick;
    }
}
