/*
 * Tries the special login bonus with different numbers of days, after the steps inherited from the
 * base. Show builds a fresh entity for each case and sets it, which starts the stamping again.
 */
namespace VkoUI;

public sealed class UISpecialLoginBonusViewTestController
    : LoginBonusPreview<UISpecialLoginBonusView, UISpecialLoginBonusView.Entity>
{
    /// <summary>
    /// With today at -1 no day matches, yet the animation must still report its end. The 32-day
    /// case checks that just thirty cells are active.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        .. base.Operations,
        Step("No stamp, no picture", () => Show(days: 4, today: -1, picture: "")),
        Stamped,
        Check("Nothing is waited for", () => view.IsBgLoadComplete),
        Step("1 day", () => Show(1, today: 0)),
        Step("14 days", () => Show(14, today: 8)),
        Step("32 days", () => Show(32, today: 12)),
        Check("Thirty are shown", () => view.loginRewards.list.Count(day => day.Object.ActiveSelf) == 30),
        Stamped,
    ];

    protected override UISpecialLoginBonusView.Entity CreateEntity() => new()
    {
        bg = "ImageAssets/LoginBonus/StartDash",
        noteInfoText = Note,
        periodInfoText = "2021/02/01 ~ 2021/10/31",
        loginRewards = CreateDebugLoginRewards(7, today: 2),
    };

    /// <summary>
    /// Starts from a new entity, so nothing carries over between cases; a null picture keeps the
    /// default background.
    /// </summary>
    private void Show(int days, int today, string? picture = null)
    {
        entity = CreateEntity();
        entity.bg = picture ?? entity.bg;
        entity.loginRewards = CreateDebugLoginRewards(days, today);
        Set();
    }
}
