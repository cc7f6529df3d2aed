/*
 * Shows a typewriter, reading aids and three ways to treat a text that is too long. Typing starts
 * when the entrance has finished, and again at a press on the again button; each time it
 * completes, the log gets "Typed". The cut and running texts share one long string, so their
 * results can be compared.
 */
namespace VkoUI;

public sealed partial class UISampleTextEffects : UIClassBase
{
    [Part] public readonly XIUIText typed, ruby, clamped, limited, running;
    [Part] public readonly XIUIButton again;
    [Field] public readonly MarqueeController marquee;

    /// <summary>
    /// Looked up at each use; typed must carry this component, since a null would only show when it
    /// is used.
    /// </summary>
    public NormalTypewriterText Typewriter => typed.Get<NormalTypewriterText>()!;

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        Typewriter.Play();
    }
}

public sealed class UISampleTextEffectsTestController : SamplePreview<UISampleTextEffects, UISampleTextEffects.Entity>
{
    /// <summary>
    /// The colour tag lies where the limited text is cut, yet the expected "The lamplighters…"
    /// holds no part of it.
    /// </summary>
    private const string Long = "The <color=#F2B84B>lamplighters of Emberlane</color> go their round at dusk.";

    protected override string About => "The typewriter, reading aids, and what is done with texts that are too long.";

    protected override IEnumerable<PageStep> Operations =>
    [
        CheckLogged("Typed"),
        Step("Long texts are cut", "contains clamped …", "expect limited \"The lamplighters…\""),
        Check("The marquee reaches its end", () => view.marquee.state == MarqueeController.State.AfterMove),
    ];

    protected override UISampleTextEffects.Entity CreateEntity()
    {
        // Set before the record is returned, so the first typing is logged too. It replaces the
        // handler, so typing again still logs one line each time.
        view.Typewriter.onComplete = () => Log("Typed");
        return new()
        {
            typed = "Trim the <b>wick</b> before you fill the lamp, "
                + "and never leave the last {提灯:ちょうちん} for the morning.",
            ruby = "{夕暮:ゆうぐ}れになると、{灯守:ひもり}たちは{村:むら}の{小道:こみち}をひとつずつ{照:て}らしてゆく。"
                + "\n{Emberlane:the village}",
            clamped = Long, limited = Long, running = Long,
            again = { onClick = view.Typewriter.Play },
        };
    }
}
