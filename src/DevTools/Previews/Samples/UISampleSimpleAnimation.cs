/*
 * Plays clips from code on two players: the view's own animator and a separate ClipPlayer. Each
 * play method returns its ClipRun, which the preview awaits as a task, so a step lasts as long as
 * its clip.
 */
namespace VkoUI;

public sealed partial class UISampleSimpleAnimation : UIClassBase
{
    [Field] private readonly ClipPlayer _simpleAnimation;

    public ClipRun PlayAnimator() => animator!.Play("clip1");
    public ClipRun PlaySimpleAnimation() => _simpleAnimation.Play("clip1");
    public ClipRun PlaySimpleAnimation2() => _simpleAnimation.Play("clip2");

    /// <summary>
    /// Hands the end of a clip to the record; with onEnd null nothing is called.
    /// </summary>
    private void OnEndCallback() => entity.onEnd?.Invoke();

    public partial class Entity
    {
        public Action? onEnd;
    }
}

public sealed class UISampleSimpleAnimationTestController
    : SamplePreview<UISampleSimpleAnimation, UISampleSimpleAnimation.Entity>
{
    protected override string About =>
        "A view with clips of its own for coming and going, and clips that its code plays.";

    /// <summary>
    /// The log is checked straight after the animator's clip1, so that clip has to bring onEnd, not
    /// the two that follow.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Await("Swing the lantern", () => view.PlayAnimator().AsTask()),
        CheckLogged("onEnd"),
        Await("Bounce the emblem", () => view.PlaySimpleAnimation().AsTask()),
        Await("Turn it", () => view.PlaySimpleAnimation2().AsTask()),
    ];

    protected override UISampleSimpleAnimation.Entity CreateEntity() => new();
}
