namespace Tarnel;

/// <summary>Every way home passes here: the day's login bonus and new films come before the home screen.</summary>
public sealed class HomeRootState : GuardedState
{
    [Field] private readonly StateLink? homeState = null, loginBonusState = null, loginAnnouncementState = null;

    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (_userInfo.currentUIInfo.SelectedIndex == UIIndex.SkipLoginBonusHome)
        {
            Follow(homeState);
            return;
        }
        await _readStateService.Prepare().During(visit);
        if (!_readStateService.IsLoginBonusRead())
        {
            _userInfo.currentUIInfo.IsDairyFirstLogin = false;
            Follow(loginBonusState);
        }
        else
        {
            Follow(_readStateService.ExistsNewMovieLoginAnnouncement ? loginAnnouncementState : homeState);
        }
    }
}
