/*
 * Tells a result in a fixed order: the scene, the player's stats, the reward page for a win, and
 * last the buttons. PresentAsync is that order; the base class starts it once, on the first In,
 * and does the playing, the page turns and the taps. The entity decides which buttons exist and
 * whether timed pauses stand in for taps.
 */
using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>The result of a quest that was played alone. In auto repeat it runs by itself.</summary>
public sealed partial class UIQuestResultView : UIQuestResultBase
{
    [Part] public readonly XIUITutorialData tutorialData;
    [Part] public readonly XIUIButtonExtends homeButton, boostItemButton;
    [Part] public readonly XIUIQuestStartButton retryButton;

    [Field] private readonly SceneObject _abyssWin, _freeRetry;
    [Field] private readonly TextLabel _hint;

    /// <summary>Whether a lost quest can be played again from here for nothing.</summary>
    public bool IsRetryFree => !IsWin && !IsAbyss && !retryButton.isLock;

    protected override bool RunsByItself => entity.isAutoRepeat;
    protected override double Pause => 0.5;

    private bool IsAbyss => entity.contentType == QuestContentType.ABYSS;

    public override void OnSet()
    {
        base.OnSet();
        homeButton.Object.ActiveSelf = boostItemButton.Object.ActiveSelf = retryButton.Object.ActiveSelf = !IsAbyss;
        SetBoostItem(entity.isBoostItemOn);
    }

    /// <summary>
    /// Writes the choice into the entity as well as the button, so the two agree.
    /// </summary>
    public void SetBoostItem(bool isOn) => boostItemButton.SetSelected(entity.isBoostItemOn = isOn);

    protected override async Task PresentAsync(CancellationToken life)
    {
        await ShowSceneAsync(life);
        _abyssWin.ActiveSelf = IsWin && IsAbyss;
        _hint.Text = IsWin ? "" : entity.hint;
        // IsRetryFree reads the lock of the retry button at this moment, so the lock has to be set
        // before the scene has ended.
        _freeRetry.ActiveSelf = IsRetryFree;
        await PlayAsync(playerStats.CreateStream(excludeMissionAndClearTimeStream: !IsWin || IsAbyss), life);
        if (IsWin)
        {
            await WaitForTapAsync(life);
            await TurnPageAsync(playerStats, reward, life);
            await PlayAsync(reward.CreateStream(), life);
        }

        entity.onShowButton?.Invoke();
        // Started before the buttons come in and awaited after them, so the two overlap: if the
        // buttons take 0.3 s, 0.2 s of the 0.5 s pause is left.
        var pause = Wait.Seconds(RunsByItself ? Pause : 0, life);
        await ShowButtonsAsync(life);
        // Called whatever the result, and only once ShowButtonsAsync has switched the touch cover
        // off.
        entity.onRequestFailedHintModal?.Invoke();
        await pause;
        if (RunsByItself) entity.onCompletedAutoRepeatStream?.Invoke();
    }

    public new partial class Entity
    {
        public QuestContentType contentType;
        public bool isAutoRepeat, isBoostItemOn;

        /// <summary>What the quest asks for, for who has lost it.</summary>
        public string hint = "";
        public Action? onCompletedAutoRepeatStream, onRequestFailedHintModal, onShowButton;
    }
}
