namespace VkoUI;

/// <summary>
/// The result of a quest that was played with others: who did what best, the player's own growth and rewards, and who
/// they all were. The players have a limited time for it.
/// </summary>
public sealed partial class UIMultiQuestResultView : UIQuestResultBase
{
    [Part] public readonly XIUIQuestResultAchievement achievement;
    [Part] public readonly XIUIQuestResultPlayersInformation playersInformation;
    [Part] public readonly XIUIButtonExtends exitButton;

    [Field] private readonly UICountDownTimer _countDown;
    [Field] private readonly Localize _lostWords, _lateWords;

    protected override bool RunsByItself => entity.isAutoLap;
    protected override double Pause => 3;

    /// <summary>Whoever is out of the room isn't asked to try again together.</summary>
    public void ConsoleAlone()
    {
        _lostWords.SetTerm("Quest.Result.Failed.Message");
        _lateWords.SetTerm("Quest.Result.TimeOver.Message");
    }

    protected override void OnFirstSet()
    {
        base.OnFirstSet();
        _countDown.SetOnCompletedCallback(() => entity.onFinishedCountDownTimer?.Invoke());
        _countDown.StartCountDown(entity.countDownTime, isCountDown: true);
    }

    protected override async Task PresentAsync(CancellationToken life)
    {
        await ShowSceneAsync(life);
        // Of a win that is told late nobody knows any more who was the best at what.
        if (IsWin && entity.achievement.players is [_, ..])
        {
            await PlayAsync([new(QuestResultStream.State.ACHIEVEMENT, achievement)], life);
            await WaitForTapAsync(life);
            await TurnPageAsync(achievement, playerStats, life);
        }
        else
        {
            playerStats.Object.ActiveSelf = true;
        }

        await PlayAsync(playerStats.CreateStream(excludeMissionAndClearTimeStream: !IsWin), life);
        await WaitForTapAsync(life);
        if (IsWin)
        {
            await TurnPageAsync(playerStats, reward, life);
            await PlayAsync(reward.CreateStream(), life);
            await WaitForTapAsync(life);
        }

        await TurnPageAsync(IsWin ? reward : playerStats, playersInformation, life);
        await PlayAsync([new(QuestResultStream.State.NONE, playersInformation)], life);
        await ShowButtonsAsync(life);
        if (RunsByItself) entity.onCompletedAutoLapStream?.Invoke();
    }

    public new partial class Entity
    {
        public bool isAutoLap;
        public Action? onCompletedAutoLapStream, onFinishedCountDownTimer;
        public int countDownTime;
    }
}
