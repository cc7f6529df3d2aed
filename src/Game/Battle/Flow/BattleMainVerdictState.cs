using ResultType = VkoUI.UIBattleResultOverlayView.Type;

namespace Tarnel.Battle;

/// <summary>The last picture of a battle: a banner over the field.</summary>
public abstract class BattleMainVerdictState : BattleFlowState
{
    private const float CoverSeconds = 0.25f;

    [Field] private readonly StateLink _toExitState = null!;

    protected static void Silence()
    {
        SoundManager.Instance.StopBGM();
        SoundManager.Instance.StopSe();
    }

    protected async Task ShowBannerAsync(ResultType type, float seconds, CancellationToken visit)
    {
        var isOut = false;
        Cache.UiBattleResultIn(new() { type = type, onCompletedOutAnimation = () => isOut = true });
        Cockpit.StampMode(Quest.gameMode == UIBattleConstant.GameMode.MULTI);
        await Wait.Seconds(seconds, visit);
        Cache.UiBattleResultOut();
        await Wait.Until(() => isOut, visit);
    }

    protected async Task LeaveAsync(CancellationToken visit)
    {
        await uiFade.CoverAsync(visit, CoverSeconds);
        Follow(_toExitState);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        BattleClocks.BattleSystem.Paused = true;
        Cache.UiBattleResultHide();
        Cache.UiBattleCockpitView?.StampMode(false);
    }
}
