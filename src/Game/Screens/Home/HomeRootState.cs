namespace Tarnel;

/// <summary>
/// Every way home passes here: the cards of the day's login bonus, or else a new film, come before the home screen.
/// </summary>
public sealed class HomeRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink homeState = null!, loginBonusState = null!, loginAnnouncementState = null!;

    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly LoginBonusRepository _loginBonusRepository = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private bool IsCardDue => !_readStateService.IsLoginBonusRead()
        || (_loginBonusRepository.GetUnreadSpecial() ?? _loginBonusRepository.GetUnreadNormal()) is not null;

    /// <summary>Where nothing is due, it costs no frame.</summary>
    protected override bool BeginsAtOnce => true;

    protected override async Task RunAsync(CancellationToken visit)
    {
        var screens = _userInfo.currentUIInfo;
        screens.HasBeenTold = false;

        // A tutorial on its way through home doesn't wait.
        if (screens.SelectedIndex == UIIndex.SkipLoginBonusHome || _userInfo.IsTutorialPlaying)
        {
            Follow(homeState);
            return;
        }
        await _readStateService.Prepare().During(visit);
        if (IsCardDue)
        {
            screens.IsDairyFirstLogin = false;
            Follow(loginBonusState);
        }
        else
        {
            screens.HasBeenTold = _readStateService.ExistsNewMovieLoginAnnouncement;
            Follow(screens.HasBeenTold ? loginAnnouncementState : homeState);
        }
    }
}
