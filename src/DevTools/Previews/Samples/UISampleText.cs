/*
 * Shows plain texts, formatted numbers and counters that run up to their values. CreateEntity
 * supplies raw strings and ints, and the format belongs to the view's texts. The counters wait for
 * the view's entrance to finish, when InAnimationFinish starts them through the kicker.
 */
namespace VkoUI;

public sealed partial class UISampleText : UIClassBase
{
    [Part] public readonly XIUIText title, message, timeLeft;
    [Part<int>] public readonly XIUIText coins, lamps, moths;
    [Part<int[]>] public readonly XIUIText level, score;
    [Field] private readonly XIUIAnimationKicker _animationKicker;

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        _animationKicker.AllPlay();
    }
}

public sealed class UISampleTextTestController : SamplePreview<UISampleText, UISampleText.Entity>
{
    protected override string About => "Texts, numbers in formats, and counters that a kicker starts.";

    /// <summary>
    /// The numbers 12 and 40 of level must fill one format, giving "Lv.12 / 40". Score gets 0 and
    /// 12480, and at the end only the second is expected, as 12,480.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Numbers are formatted", "expect level \"Lv.12 / 40\"", "expect coins \"48,200 coins\""),
        Step("The counters arrive", "expect lamps 36", "expect moths 112", "expect score 12,480"),
    ];

    protected override UISampleText.Entity CreateEntity() => new()
    {
        title = "{Lamplighting:an old craft}",
        message = "Trim the wick before you fill the lamp, and never leave the last one on the lane for the morning.",
        timeLeft = "3:20",
        level = [12, 40],
        coins = 48200,
        lamps = 36,
        moths = 112,
        score = [0, 12480],
    };
}
