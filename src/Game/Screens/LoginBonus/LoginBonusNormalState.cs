namespace Tarnel;

public sealed class LoginBonusNormalState : LoginBonusPresentationState<UILoginBonusView>
{
    protected override ModelLoginBonus? Unread => _loginBonusRepository.GetUnreadNormal();

    protected override void Show(
        UILoginBonusView view, ModelLoginBonus bonus, XIUILoginBonusRewardCell.Entity[] days) =>
        view.Initialize(Complete(new UILoginBonusView.Entity
        {
            speechText = _messageRepository.GetMessage("LoginBonus.Daily.Message1"),
            voiceName = "VC_ADV_8003_102",
            loginRewards = [.. days.Select(day => new XIUILoginBonusNormalRewardCell.Entity { reward = day })],
        }));
}
