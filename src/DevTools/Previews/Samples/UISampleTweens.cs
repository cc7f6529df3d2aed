/*
 * Shows tweens that run without a clip: a leap between two marks and a chart. The leap button
 * calls Leap with the positions of the marks at that moment, and its end is logged. The later
 * operations treat the tweens below the view as one group, through ForAll.
 */
namespace VkoUI;

public sealed partial class UISampleTweens : UIClassBase
{
    [Field] public readonly SimpleTweenChart chart;
    [Field] public readonly SimpleTweenPosition2 leaper;
    [Field] public readonly RectTransform start, goal;
    [Part] public readonly XIUIButton leap;

    public void Leap() => leaper.Play(start.Position, goal.Position, 0.8f);
}

public sealed class UISampleTweensTestController : SamplePreview<UISampleTweens, UISampleTweens.Entity>
{
    protected override string About => "Small tweens that need no clip, and a chart that they move.";

    /// <summary>
    /// The leap is checked once it has landed, with 0.1 to spare for rounding. SetTo comes before
    /// the chart's check, because that needs the end values exactly.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Leap", "click leap"),
        CheckLogged("Landed"),
        Check("It stands at the goal", () => (view.leaper.Transform.Position - view.goal.Position).Length() < 0.1f),
        Step("Pause all", () => ForAll(tween => tween.PauseTween())),
        Step("Resume all", () => ForAll(tween => tween.RasumeTween())),
        Step("Put all at their ends", () => ForAll(tween => tween.SetTo())),
        Check("The chart has its last values", () => view.chart.Target!.parameters.SequenceEqual(view.chart.To)),
        Step("Play all", () => ForAll(tween => tween.Play())),
    ];

    protected override UISampleTweens.Entity CreateEntity()
    {
        view.leaper.onFinish += () => Log("Landed");
        return new() { leap = { onClick = view.Leap } };
    }

    /// <summary>
    /// Collects the tweens anew at each call, and ToList fixes the set before the action touches
    /// any of them.
    /// </summary>
    private void ForAll(Action<SimpleTweenBase> action) =>
        view.Object.GetBelow<SimpleTweenBase>().ToList().ForEach(action);
}
