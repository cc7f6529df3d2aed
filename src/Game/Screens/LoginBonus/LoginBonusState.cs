namespace Tarnel;

/// <summary>Receives today's gifts and chooses the next card to show: campaigns first, then the daily one.</summary>
public sealed class LoginBonusState : VkoStateBehaviour
{
    [Field] private readonly StateLink homeRootState = null!;
    [Field] private readonly StateLink loginBonusNormalState = null!, loginBonusSpecialState = null!;

    [Inject] private readonly LoginBonusRepository _loginBonusRepository = null!;
    [Inject] private readonly LoginBonusService _loginBonusService = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UIInfo _screens = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // For the second card the server has nothing to add.
        if (!_readStateService.IsLoginBonusRead())
        {
            await _loginBonusService.RequestLoginBonus().During(visit);
            _readStateService.SetAlreadyReadLoginBonus();
        }

        var (special, normal) = (_loginBonusRepository.GetUnreadSpecial(), _loginBonusRepository.GetUnreadNormal());
        _screens.HasBeenTold = (special ?? normal) is not null;
        _screens.IsDairyFirstLogin = special is null && normal is not null;
        Follow(special is not null ? loginBonusSpecialState
            : normal is not null ? loginBonusNormalState : homeRootState);
    }
}
