namespace VkoUI;

/// <summary>How a score came about: counted up after a run, or shown at once for an entry of the list.</summary>
public sealed partial class UIRankingScoreResultView : UIClassBase
{
    private const double CountUpIntervalSeconds = 0.22;

    [Part] public readonly XIUIButtonExtends tapScreen, reportButton;
    [Part] public readonly XIUILoadAssetImage eventLogo;
    [Part<int>] public readonly XIUIText totalScore;
    [Part] public readonly XIUIText damageRate, takenDamageRate;
    [Part] public readonly XIUIRankingPartyCell party;
    [Field] private readonly UIButton _skipButton, _changeButton;
    [Field] private readonly XIUIFrame _changeLabel;
    [Field] private readonly SceneObject _overlay, _backdrop, _highScore;
    [Field] private readonly ClipPlayer _total;

    /// <summary>In the order of <see cref="Entity.Counts"/>.</summary>
    [Field] private readonly CounterNumText[] _counters = [];

    private bool _showsMemoryGems, _isCounting;

    public override void OnSet()
    {
        var isAnimated = entity.playResultsAnimationFlag;
        (_overlay.ActiveSelf, _backdrop.ActiveSelf) = (entity.showsOverlay, !entity.showsOverlay);
        (_highScore.ActiveSelf, reportButton.Object.ActiveSelf) = (entity.isHighScore, !entity.party.isSelf);
        _changeButton.Object.ActiveSelf = !isAnimated;
        _skipButton.Object.ActiveSelf = tapScreen.Object.ActiveSelf = false;
        foreach (var (counter, count) in _counters.Zip(entity.Counts)) counter.Get<XIUIText>()!.Set([0, count]);
        ShowMemoryGems(_showsMemoryGems);
        if (isAnimated) _total.Play("Default");
        else SkipAnimation();
    }

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        if (entity.playResultsAnimationFlag) CountUpAsync(Object.Lifetime).Forget("Counting a score up");
    }

    public void SkipAnimation()
    {
        _isCounting = false;
        foreach (var counter in _counters) counter.Last();
        _total.Play("Shown");
        OnDirectionFinished();
    }

    protected override void OnFirstSet()
    {
        _skipButton.onClick += SkipAnimation;
        _changeButton.onClick += () => ShowMemoryGems(!_showsMemoryGems);
    }

    private void ShowMemoryGems(bool areShown)
    {
        _showsMemoryGems = areShown;
        // The label names what the next press shows.
        _changeLabel.Set(areShown ? 1 : 0);
        foreach (var member in party.Object.GetBelow<XIUIRankingTeamMember>()) member.Show(areShown);
    }

    private async Task CountUpAsync(CancellationToken life)
    {
        _isCounting = _skipButton.Object.ActiveSelf = true;
        foreach (var counter in _counters.TakeWhile(_ => _isCounting))
        {
            UISoundPlayer.Play(UISoundPlayer.SEList.RESULT_GET01);
            counter.Play();
            await Wait.Seconds(CountUpIntervalSeconds, life);
        }
        if (!_isCounting) return;
        UISoundPlayer.Play(
            entity.isHighScore ? UISoundPlayer.SEList.RESULT_NEWRECORD : UISoundPlayer.SEList.RESULT_RANK01);
        await XIUIQuestResultStep.PlayClip(_total.Object, "Appear", life);
        OnDirectionFinished();
    }

    private void OnDirectionFinished() => (tapScreen.Object.ActiveSelf, _skipButton.Object.ActiveSelf) = (true, false);

    public partial class Entity
    {
        public bool isHighScore, showsOverlay, playResultsAnimationFlag;
        public int damage, damageScore, takenDamage, takenDamageScore;
        public int clearBonus, clearMinutes, clearSeconds, timeBonusScore;

        public int[] Counts =>
            [damage, damageScore, takenDamage, takenDamageScore, clearBonus, clearSeconds, clearMinutes,
                timeBonusScore];
    }
}
