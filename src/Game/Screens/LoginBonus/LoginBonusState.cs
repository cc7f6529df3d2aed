namespace Tarnel;

/// <summary>Receives today's gifts and chooses the next card to show: campaigns first, then the daily one.</summary>
public sealed class LoginBonusState : GuardedState
{
    [Field] private readonly StateLink? homeState = null, loginBonusNormalState = null, loginBonusSpecialState = null;

    [Inject] private readonly LoginBonusRepository _loginBonusRepository = null!;
    [Inject] private readonly LoginBonusService _loginBonusService = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Between two cards the server has nothing to add.
        if (!_readStateService.IsLoginBonusRead())
        {
            await _loginBonusService.RequestLoginBonus().During(visit);
            _readStateService.SetAlreadyReadLoginBonus();
        }

        if (_loginBonusRepository.GetUnreadSpecial() is not null) Follow(loginBonusSpecialState);
        else if (_loginBonusRepository.GetUnreadNormal() is null) Follow(homeState);
        else
        {
            _userInfo.currentUIInfo.IsDairyFirstLogin = true;
            Follow(loginBonusNormalState);
        }
    }
}
