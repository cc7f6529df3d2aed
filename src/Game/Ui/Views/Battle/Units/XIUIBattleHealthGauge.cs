/*
 * Shows an enemy's health as a front bar and an after bar that slides to it a moment later. OnSet
 * recolours the front bar and starts that slide, while InAnimation fills the front bar from
 * entity.inAnimOption and ends in SkipAnimation, which settles both bars and entity.hp.value and
 * then calls the callback.
 */
namespace VkoUI;

/// <summary>An enemy's health, with a bar behind it that shows for a moment what was lost.</summary>
public sealed partial class XIUIBattleHealthGauge : XIUICustomBase
{
    private const float LowShare = 0.25f;

    [Part] public readonly XIUIGage hp;
    [Field] private readonly Image _afterGauge;
    [Field] private readonly Color _dfGauge = Color.White, _ndGauge = Color.White;

    public override void OnSet()
    {
        // A share of exactly 0.25 already counts as low, since ShowColor tests for strictly more.
        ShowColor(entity.hp.value);
        OnUpdateReduceBar(_afterGauge.Fill, hp.image!.Fill);
    }

    /// <summary>
    /// Starts at the after bar's present fill when called from OnSet, so a second hit carries on
    /// from where the first slide had got to.
    /// </summary>
    public void OnUpdateReduceBar(float from, float to) => _afterGauge.Stopped()
        .Run(_afterGauge, from, to, 0.24f, static (bar, fill) => bar.Fill = fill).After(0.2f).With(Ease.QuartIn);

    /// <summary>Fills up, as when a boss comes.</summary>
    public void InAnimation()
    {
        var option = entity.inAnimOption;
        ShowColor(1);
        _afterGauge.Stopped();
        _afterGauge.Fill = option.from;
        this.Stopped().Run(this, option.from, option.to, option.duration, static (self, to) => self.hp.image!.Fill = to)
            .With(Ease.Linear).Then(SkipAnimation);
    }

    public void SkipAnimation()
    {
        var option = entity.inAnimOption;
        this.Stopped();
        _afterGauge.Stopped();
        ShowColor(option.to);
        _afterGauge.Fill = hp.image!.Fill = entity.hp.value = option.to;
        option.onCompletedAnimation?.Invoke();
    }

    private void ShowColor(float share) => hp.image!.Color = share > LowShare ? _dfGauge : _ndGauge;

    public partial class Entity
    {
        public InAnimationOptional inAnimOption = new();

        public sealed class InAnimationOptional
        {
            public float from, to = 1, duration = 0.5f;
            public Action? onCompletedAnimation;
        }
    }
}
