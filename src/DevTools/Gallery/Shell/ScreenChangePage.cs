/*
 * Shows how one screen hands over to another behind a cover. The graph holds two states, Village
 * and Road, each linked to the other, and both are a SampleState with four buttons. Three buttons
 * cover the screen in different ways and follow the link when the cover reports back; the state
 * that comes next uncovers in OnLoadComplete. The fourth button stays on its screen and only shows
 * the connecting sign for a while.
 */
namespace Tarnel;

[Page("Screens", "Changing screens", "Two states that hand over behind each kind of cover.", Frame = PageFrame.Window)]
public sealed class ScreenChangePage : ShellPage
{
    /// <summary>
    /// The steps build on each other: the run starts in Village, so the titles expected go to Road,
    /// back to Village and to Road again.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        WindowStep("With the transition", "click Transition", "expect UISampleScreen/title \"The marsh road\""),
        WindowStep("Through black", "click Black", "expect UISampleScreen/title \"Emberlane\""),
        WindowStep("With a wipe", "click Wipe", "expect UISampleScreen/title \"The marsh road\""),
        WindowStep("Waiting for the server", "click Connecting", "see UIFade/connecting", "gone UIFade/connecting"),
        Check("Touches are free", () => !Fade.canvasGroup.BlocksTouches),
    ];

    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        Shell.Open(new GraphTemplate("Screens")
            .State("Village", () => new SampleState("Emberlane", "Common/background_home", new("Road")))
            .State("Road", () => new SampleState("The marsh road", "Common/background_episode", new("Village"))));
    }

    /// <summary>A screen as all are: it loads, uncovers, and covers before it leaves.</summary>
    private sealed class SampleState(string title, string picture, StateLink next) : VkoStateBehaviour
    {
        private const float Slow = 0.5f;

        private readonly LoadUIStateModule<UISampleScreen> _viewLoadModule = new();
        private UIViewHandler<UISampleScreen>? _viewHandler;

        /// <summary>
        /// The module has to be added before loading, because OnLoadComplete builds the view from
        /// the asset it has loaded.
        /// </summary>
        protected override void OnStateAwake() => AddModule(_viewLoadModule);

        protected override void OnLoadComplete()
        {
            _viewHandler = UIViewPool.AddView<UISampleScreen>(_viewLoadModule.asset);
            _viewHandler.view.Show(
                title, picture,
                ("Transition", () => uiFade.FadeOut(callback: Leave)),
                ("Black", () => uiFade.FadeInToBlack(Slow, Leave)),
                ("Wipe", () => uiFade.SlideFadeIn(Slow, LeaveWiped)),
                ("Connecting", () => StartRoutine(Connect())));
            // Uncovers only now that the view is filled, whichever cover the state before has
            // left; at Slow / 2 this takes 0.25.
            uiFade.FadeIn(Slow / 2);
        }

        protected override void OnStateEnd()
        {
            UIViewHandler.SafeDestroy(ref _viewHandler);
            base.OnStateEnd();
        }

        private void Leave() => Follow(next);

        /// <summary>
        /// The wipe ends with a gradient on the screen, unlike the way through black. The gradient
        /// is put away and the fade to black brought to its end before the link is followed, so the
        /// next state has only its usual FadeIn to do.
        /// </summary>
        private void LeaveWiped()
        {
            uiFade.HideGradient();
            uiFade.ForceEndFadeInToBlack();
            Leave();
        }

        /// <summary>
        /// Runs as a routine so that the screen goes on during the 1.5 seconds; the step waits to
        /// see the sign come and go.
        /// </summary>
        private IEnumerator<Yield> Connect()
        {
            uiFade.SetConnectingVisible(true);
            yield return Yield.Seconds(1.5);
            uiFade.SetConnectingVisible(false);
        }
    }
}
