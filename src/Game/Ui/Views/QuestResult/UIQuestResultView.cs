using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>
/// The end of a quest, told step by step: a tap skips the step that is playing, and in auto repeat it runs by itself.
/// It tells its record once, so every quest has a new one.
/// </summary>
public sealed partial class UIQuestResultView : UIClassBase
{
    private const double AutoRepeatPause = 0.5;

    public enum ResultType { FAILED, TIME_OVER, WIN }

    public enum ResultSequence { NONE, PLAYER_STATS, REWARD, FALIED, WAIT_REWARD_STREAM, SHOW_BUTTON, FINISHED }

    [Part] public readonly XIUITutorialData tutorialData;
    [Part] public readonly XIUILoadAssetImage background;
    [Part] public readonly XIUILoadCardEffectRender card;
    [Part] public readonly XIUIQuestResultPlayerStats playerStats;
    [Part] public readonly XIUIQuestResultReward reward;
    [Part] public readonly XIUIButtonExtends homeButton, boostItemButton, nextButton;
    [Part] public readonly XIUIQuestStartButton retryButton;
    [Part] public readonly XIUIText questTitle;

    [Field] private readonly XIUIButtonExtends _touchCover;
    [Field] private readonly SceneObject _scene, _celebration, _gloom, _touchScreen, _buttons, _abyssWin;
    [Field] private readonly XIUIFrame _headline, _failed;
    [Field] private readonly UIDifficultyPlate _difficultyPlate;

    private XIUIQuestResultStep? _step;
    private bool _isWaiting;

    public ResultSequence Sequence { get; private set; }

    private bool IsWin => entity.resultType == ResultType.WIN;
    private bool IsAbyss => entity.contentType == QuestContentType.ABYSS;

    public override void OnSet()
    {
        base.OnSet();
        _difficultyPlate.SetDifficulty(entity.difficulty);
        _difficultyPlate.SetActive(entity.difficulty != Difficulty.NONE);
        _headline.Set(entity.resultType);
        (_celebration.ActiveSelf, _gloom.ActiveSelf) = (IsWin, !IsWin);
        homeButton.Object.ActiveSelf = boostItemButton.Object.ActiveSelf = retryButton.Object.ActiveSelf = !IsAbyss;
        SetBoostItem(entity.isBoostItemOn);
    }

    public override void In()
    {
        base.In();
        if (Sequence == ResultSequence.NONE) PresentAsync(Object.Lifetime).Forget("Telling the result");
    }

    /// <summary>Goes on after the view that was asked for.</summary>
    public void ResumeStream() => _isWaiting = false;

    public void SetBoostItem(bool isOn) => boostItemButton.SetSelected(entity.isBoostItemOn = isOn);

    protected override void OnFirstSet() => _touchCover.OnClick = OnTap;

    private async Task PresentAsync(CancellationToken life)
    {
        Sequence = IsWin ? ResultSequence.PLAYER_STATS : ResultSequence.FALIED;
        await XIUIQuestResultStep.PlayClip(_scene, IsWin ? "PlayerStats" : "Failed", life);
        _abyssWin.ActiveSelf = IsWin && IsAbyss;
        _failed.Set(entity.resultType);
        await PlayAsync(playerStats.CreateStream(excludeMissionAndClearTimeStream: !IsWin || IsAbyss), life);
        if (IsWin)
        {
            await (entity.isAutoRepeat ? Wait.Seconds(AutoRepeatPause, life) : WaitForTapAsync(life));
            Sequence = ResultSequence.REWARD;
            await XIUIQuestResultStep.PlayClip(playerStats.Object, "Out", life);
            (playerStats.Object.ActiveSelf, reward.Object.ActiveSelf) = (false, true);
            await PlayAsync(reward.CreateStream(), life);
        }
        await ShowButtonAsync(life);
    }

    private async Task PlayAsync(QuestResultStream[] stream, CancellationToken life)
    {
        foreach (var (state, step) in stream)
        {
            _step = step;
            await (step?.PlayAsync() ?? InterludeAsync(state, life));
        }
        _step = null;
    }

    private Task InterludeAsync(QuestResultStream.State state, CancellationToken life)
    {
        var request = state == QuestResultStream.State.RANK_UP
            ? entity.isRankUp ? entity.onRequestRankUpView : null
            : entity.isProficiencyUp ? entity.onRequestProficiencyUpView : null;
        if (request is null) return Task.CompletedTask;
        _isWaiting = true;
        request();
        return Wait.Until(() => !_isWaiting, life);
    }

    private async Task WaitForTapAsync(CancellationToken life)
    {
        Sequence = ResultSequence.WAIT_REWARD_STREAM;
        _touchScreen.ActiveSelf = _isWaiting = true;
        await Wait.Until(() => !_isWaiting, life);
        _touchScreen.ActiveSelf = false;
    }

    private async Task ShowButtonAsync(CancellationToken life)
    {
        Sequence = ResultSequence.SHOW_BUTTON;
        entity.onShowButton?.Invoke();
        var pause = Wait.Seconds(entity.isAutoRepeat ? AutoRepeatPause : 0, life);
        await XIUIQuestResultStep.PlayClip(_buttons, "In", life);
        _touchCover.SetActive(false);
        Sequence = ResultSequence.FINISHED;
        entity.onRequestFailedHintModal?.Invoke();
        await pause;
        if (entity.isAutoRepeat) entity.onCompletedAutoRepeatStream?.Invoke();
    }

    private void OnTap()
    {
        if (entity.isAutoRepeat) return;
        if (Sequence == ResultSequence.WAIT_REWARD_STREAM) ResumeStream();
        else _step?.Skip();
    }

    public partial class Entity
    {
        public ResultType resultType = ResultType.WIN;
        public Difficulty difficulty = Difficulty.NORMAL;
        public QuestContentType contentType;
        public bool isRankUp, isProficiencyUp, isAutoRepeat, isBoostItemOn;

        /// <summary>The presentation waits until <see cref="ResumeStream"/> is called.</summary>
        public Action? onRequestRankUpView, onRequestProficiencyUpView;

        public Action? onCompletedAutoRepeatStream, onRequestFailedHintModal, onShowButton;
    }
}
