using ResultType = VkoUI.UIBattleResultOverlayView.Type;

namespace Tarnel.Battle;

public sealed class BattleMainFaildState : BattleMainVerdictState
{
    private const float BannerSeconds = 2;

    protected override async Task RunAsync(CancellationToken visit)
    {
        RaiseEventSender.SendRetireEvent(Roomnet.ActorNumber);
        Battle.Paused = BattleClocks.Controller.Paused = true;
        Main.Lessons.Tell(BattleMoment.Lost);
        Battle.AggregateBattleResultData(Quest, isWin: false);
        BattleDataStore.ClearDataStore();
        ReturnToQuests();
        Battle.VisibleEnemyStatusAll(false);
        Silence();
        SoundManager.Instance.PlayBattleFailedBGM();
        await ShowBannerAsync(Quest.isTimeOver ? ResultType.TIME_OVER : ResultType.FAILED, BannerSeconds, visit);
        await LeaveAsync(visit);
    }
}
