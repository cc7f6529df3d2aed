namespace VkoUI;

/// <summary>The pictures that announce what is new, a page each.</summary>
public sealed partial class UIHomeLoginNoticeModal : UIModalBase
{
    [Part] public readonly XIUIHomeLoginNoticeBannerCellCarouselRect noticeBannerCells;

    private bool _isTurnedByPlayer, _hasChangedPage, _hasSounded;

    // An arrow's click and the change of page come in either order. Pages that turn by themselves are silent.
    protected override void OnFirstSet()
    {
        noticeBannerCells.LeftVkoUIButton?.onClick += OnTurnedByPlayer;
        noticeBannerCells.RightVkoUIButton?.onClick += OnTurnedByPlayer;
        noticeBannerCells.OnStartDrag += OnTurnedByPlayer;
        noticeBannerCells.OnChangePage += OnChangePage;
        noticeBannerCells.OnScrollFinished += () => _isTurnedByPlayer = _hasChangedPage = _hasSounded = false;
    }

    private void OnTurnedByPlayer()
    {
        _isTurnedByPlayer = true;
        SoundOnce();
    }

    private void OnChangePage()
    {
        _hasChangedPage = true;
        SoundOnce();
    }

    private void SoundOnce()
    {
        if (_hasSounded || !_isTurnedByPlayer || !_hasChangedPage) return;
        _hasSounded = true;
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
    }
}
