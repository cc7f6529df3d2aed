namespace Tarnel;

public sealed class LoginBonusSpecialState : LoginBonusPresentationState<UISpecialLoginBonusView>
{
    protected override ModelLoginBonus? Unread => _loginBonusRepository.GetUnreadSpecial();

    protected override bool IsReady(UISpecialLoginBonusView view) => view.IsBgLoadComplete;

    protected override void Show(
        UISpecialLoginBonusView view, ModelLoginBonus bonus, XIUILoginBonusRewardCell.Entity[] days) =>
        view.Initialize(Complete(new UISpecialLoginBonusView.Entity
        {
            bg = bonus.BackgroundImagePath,
            periodInfoText = bonus.PeriodText,
            loginRewards = days,
        }));
}
