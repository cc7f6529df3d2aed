/*
 * Shows the daily login bonus with eight days, taking the rewards and the steps from
 * LoginBonusPreview and wrapping each reward in a normal reward cell.
 */
namespace VkoUI;

public sealed class UILoginBonusViewTestController : LoginBonusPreview<UILoginBonusView, UILoginBonusView.Entity>
{
    /// <summary>
    /// The second number is the zero-based index of today: days 0 to 2 are old and day 3 gets the
    /// stamp.
    /// </summary>
    private const int CreateNum = 8, InitGetNum = 3;

    protected override UILoginBonusView.Entity CreateEntity() => new()
    {
        noteInfoText = Note,
        speechText = LocalizeTranslator.Translate("LoginBonus.Daily.Message1"),
        voiceName = "VC_ADV_8003_102",
        loginRewards =
        [
            .. CreateDebugLoginRewards(CreateNum, InitGetNum)
                .Select(day => new XIUILoginBonusNormalRewardCell.Entity { reward = day }),
        ],
    };
}
