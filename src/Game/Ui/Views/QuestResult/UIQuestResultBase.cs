using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>
/// The end of a quest, told step by step: a tap skips the step that is playing, and then goes on to the next page. It
/// tells its record once, so every quest has a new one.
/// </summary>
public abstract partial class UIQuestResultBase : UIClassBase
{
    public enum ResultType { FAILED, TIME_OVER, WIN }

    /// <summary>
    /// Who taps on without looking would press whatever button comes up there. Who never stops has seen them by then.
    /// </summary>
    private const double SecondsWithoutTap = 0.5, MostSecondsOfTaps = 2;

    [Part] public readonly XIUILoadAssetImage background;
    [Part] public readonly XIUILoadCardEffectRender card;
    [Part] public readonly XIUIQuestResultPlayerStats playerStats;
    [Part] public readonly XIUIQuestResultReward reward;
    [Part] public readonly XIUIButtonExtends nextButton;
    [Part] public readonly XIUIText questTitle;

    [Field] private readonly XIUIButtonExtends _touchCover;
    [Field] private readonly SceneObject _scene, _celebration, _gloom, _touchScreen, _buttons;
    [Field] private readonly XIUIFrame _headline, _failed;
    [Field] private readonly UIDifficultyPlate _difficultyPlate;

    private XIUIQuestResultStep? _step;
    private bool _isWaiting, _hasBegun;
    private double _tappedAt = double.NegativeInfinity;

    protected bool IsWin => entity.resultType == ResultType.WIN;

    /// <summary>Whether it goes on without taps.</summary>
    protected abstract bool RunsByItself { get; }

    /// <summary>The seconds between two pages where it runs by itself.</summary>
    protected abstract double Pause { get; }

    public override void OnSet()
    {
        _difficultyPlate.SetDifficulty(entity.difficulty);
        _difficultyPlate.SetActive(entity.difficulty != Difficulty.NONE);
        _headline.Set(entity.resultType);
        (_celebration.ActiveSelf, _gloom.ActiveSelf) = (IsWin, !IsWin);
    }

    public override void In()
    {
        base.In();
        if (_hasBegun) return;
        _hasBegun = true;
        PresentAsync(Object.Lifetime).Forget("Telling the result");
    }

    /// <summary>Goes on after the view that was asked for.</summary>
    public void ResumeStream() => _isWaiting = false;

    protected abstract Task PresentAsync(CancellationToken life);

    protected override void OnFirstSet() => _touchCover.OnClick = OnTap;

    protected async Task ShowSceneAsync(CancellationToken life)
    {
        await XIUIQuestResultStep.PlayClip(_scene, IsWin ? "PlayerStats" : "Failed", life);
        _failed.Set(entity.resultType);
    }

    protected async Task PlayAsync(QuestResultStream[] stream, CancellationToken life)
    {
        foreach (var (state, step) in stream)
        {
            _step = step;
            await (step?.PlayAsync() ?? InterludeAsync(state, life));
        }
        _step = null;
    }

    protected async Task WaitForTapAsync(CancellationToken life)
    {
        if (RunsByItself)
        {
            await Wait.Seconds(Pause, life);
            return;
        }
        _touchScreen.ActiveSelf = _isWaiting = true;
        await Wait.Until(() => !_isWaiting, life);
        _touchScreen.ActiveSelf = false;
    }

    /// <summary>Takes one page away and brings the next, whose steps then play.</summary>
    protected static async Task TurnPageAsync(Component gone, Component next, CancellationToken life)
    {
        await XIUIQuestResultStep.PlayClip(gone.Object, "Out", life);
        (gone.Object.ActiveSelf, next.Object.ActiveSelf) = (false, true);
    }

    protected async Task ShowButtonsAsync(CancellationToken life)
    {
        await XIUIQuestResultStep.PlayClip(_buttons, "In", life);
        var shownAt = Object.Clock.Time;
        await Wait.Until(
            () => Object.Clock.Time - _tappedAt >= SecondsWithoutTap || Object.Clock.Time - shownAt >= MostSecondsOfTaps,
            life);
        _touchCover.SetActive(false);
        World.Current.Pointers.Uncover(Object.Clock.Time - shownAt);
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

    private void OnTap()
    {
        if (RunsByItself) return;
        _tappedAt = Object.Clock.Time;
        if (_touchScreen.ActiveSelf) ResumeStream();
        else _step?.Skip();
    }

    public partial class Entity
    {
        public ResultType resultType = ResultType.WIN;
        public Difficulty difficulty = Difficulty.NORMAL;
        public bool isRankUp, isProficiencyUp;

        /// <summary>The presentation waits until <see cref="ResumeStream"/> is called.</summary>
        public Action? onRequestRankUpView, onRequestProficiencyUpView;
    }
}
