using ResultType = VkoUI.UIBattleResultOverlayView.Type;

namespace Tarnel.Battle;

public sealed class BattleMainClearState : BattleMainVerdictState
{
    private const float BannerSeconds = 3.3f;

    protected override async Task RunAsync(CancellationToken visit)
    {
        Battle.CurrentPlayer?.BufferedCommandController.Clear();
        Main.Lessons.Tell(BattleMoment.Cleared);
        if (!Battle.IsLeftToStory)
        {
            // The boss may still stand there.
            Battle.VisibleEnemyStatusAll(false);
            Silence();
            var isSingle = Quest.gameMode == UIBattleConstant.GameMode.SINGLE;
            SoundManager.Instance.PlaySystemSe(isSingle ? "JINGLE_BATTLE02" : "JINGLE_BATTLE03");
            SoundManager.Instance.PlayClearStageVoice(Battle.CurrentPlayerData?.Data.SoundId ?? 0);
            await ShowBannerAsync(ResultType.WIN, BannerSeconds, visit);
        }
        await Main.Lessons.InterruptAsync(BattleMoment.Leaving, this, visit);
        await LeaveAsync(visit);
    }
}
