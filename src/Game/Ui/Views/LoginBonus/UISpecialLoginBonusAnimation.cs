/*
 * Stamps the campaign card in the steps of its base class.
 */
namespace VkoUI;

public sealed class UISpecialLoginBonusAnimation : UILoginBonusAnimationBase
{
    [Field] private readonly XIUILoginBonusRewardCellList _loginRewards = null!;

    protected override void DoWait()
    {
        foreach (var day in _loginRewards.list) day.StopStampAnimation();
    }

    protected override IEnumerable<Yield> Stamp()
    {
        // ToList starts the clips once, here; a lazy query would play them again at each check
        // below.
        var stamps = _loginRewards.list.Select(day => day.PlayStampAnimation()).ToList();
        yield return Yield.Until(() => !stamps.Exists(static stamp => stamp.IsPlaying));
    }
}
