/*
 * Tests the shell that carries the screens: fades and touch locks, dialogs and the waits on them,
 * failing loads, starting over, and states written as tasks. The constructor opens the shell on
 * the game's container; tests then open graphs on it or ask the dialog factory for a modal, and
 * step the game with Drive. Callbacks made by Hear write to _heard, which is compared at the end.
 * A dialog's task is awaited after the script has answered it, since the answer comes from the
 * same game that has to be stepped.
 */
using Tarnel.Engine.Graphs;
using Tarnel.Error;

namespace Tarnel.Tests.Screens;

public sealed class ShellTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly ShellState _shell;
    private readonly List<string> _heard = [];

    public ShellTests() => _shell = _game.Await(ShellState.OpenAsync(_game.Container));

    private UIFade Fade => _game.Get<UIFade>();
    private UIGenericModalStateFactory Dialogs => _game.Get<UIGenericModalStateFactory>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_fade_calls_back_once_whichever_follows_it_and_the_last_one_decides()
    {
        (string Name, Action<Action> Play)[] fades =
        [
            ("cover", done => Fade.FadeOut(callback: done)),
            ("cover in black", done => Fade.FadeInToBlack(0.3f, done)),
            ("uncover", done => Fade.FadeIn(callback: done)),
            ("uncover from black", done => Fade.FadeOutToBlack(0.3f, done)),
        ];
        // Tries all 16 ordered pairs, including a fade followed by itself. The second starts after
        // 0.05 seconds, while the first is still running.
        foreach (var (first, second) in fades.SelectMany(a => fades.Select(b => (a, b))))
        {
            _heard.Clear();
            first.Play(Hear("first"));
            _game.Drive("pause 0.05");
            second.Play(Hear("second"));
            _game.Drive("pause 0.6");

            var covers = second.Name.StartsWith("cover", StringComparison.Ordinal);
            // The names stand on both sides so that a failure tells which pair broke. Sorting the
            // words allows either order of the callbacks, while a missing or doubled one still
            // changes the text.
            Assert.Equal(
                (first.Name, second.Name, "first second", covers ? 1f : 0, covers),
                (first.Name, second.Name, string.Join(' ', _heard.Order()), Fade.canvasGroup.Alpha,
                    Fade.canvasGroup.BlocksTouches));
        }
    }

    [Fact]
    public void A_lock_outlasts_a_cover_and_errors_are_shown_over_both()
    {
        Fade.FadeOut();
        Fade.LockTouch(true);
        Fade.FadeIn();
        _game.Drive("pause 0.5");
        // The cover is gone but touches stay blocked, because the lock is held apart from the fade
        // and nothing has released it.
        Assert.True(Fade.canvasGroup is { Alpha: 0, BlocksTouches: true });

        Fade.FadeInToBlack(0);
        var answer = _game.Get<ErrorDialogs>()
            .OpenAsync("Error.Error", "Error.Error", "General.Retry", "General.Close");
        _game.Drive("click UIGenericModal/positiveButton", "gone UIGenericModal");
        Assert.True(_game.Await(answer));
        // Closing the dialog must leave the black cover and the lock as they were, and the camera
        // that showed it above them must be gone.
        Assert.True(Fade.canvasGroup is { Alpha: 1, BlocksTouches: true });
        Assert.Null(UICameraManager.GetCamera("TopLevelCamera"));
    }

    [Fact]
    public void A_dialog_that_goes_unanswered_cancels_its_wait_and_frees_touches()
    {
        var answer = Dialogs.OpenAsync("Title", "Message", "Yes", "No");
        // Waits until the dialog has locked touches, so that ending the graph interrupts one that
        // is really open.
        _game.World.StepUntil(() => Fade.lockTouch, 60);
        _shell.Graph.End();

        Assert.ThrowsAny<OperationCanceledException>(() => _game.Await(answer));
        Assert.False(Fade.lockTouch);
        Assert.False(Dialogs.IsReady);
    }

    [Fact]
    public void A_dialog_stays_where_its_button_is_no_exit_and_runs_the_late_action_only_for_yes()
    {
        // The yes is heard while the dialog stays open. The no then closes it, so "closed", which
        // belongs to leaving by yes, is not heard.
        Dialogs.Open(
            onPositive: Hear("yes"), onNegative: Hear("no"), onPositiveAfterClosed: Hear("closed"),
            exitOnPositiveButtonTouched: false);
        _game.Drive("click positiveButton", "pause 0.3", "click negativeButton", "gone UIGenericModal");
        Assert.Equal(["yes", "no"], _heard);
    }

    [Fact]
    public void A_screen_whose_data_cannot_be_loaded_never_opens_and_the_player_is_told()
    {
        // Broken reports a failed load by returning false, not by throwing, and the state must
        // treat that as a failure.
        var screen = new Loader(new LoadRepositoryModule(new Broken()), _heard);
        _shell.Open(new GraphTemplate("Screen").State("Screen", () => screen));

        _game.Drive("wait UIGenericModal");
        Assert.Equal(["failed"], _heard);
    }

    [Fact]
    public void Tips_without_pages_close_by_themselves_and_a_bad_address_ends_in_an_alert()
    {
        _game.Await(_shell.RunAsync("UITipsModal", own => own.BindInstance(new UITipsModalConfig())))
            .Ended += Hear("tips");
        _game.Drive("pause 0.5");
        // The address names a local file instead of a web page, so an alert takes the page's
        // place, and closing it must still call RemoveModal.
        var page = new WebViewModalConfig { Url = "file:///etc/passwd", RemoveModal = Hear("page") };
        _game.Await(_shell.RunAsync("UIWebViewModal", own => own.BindInstance(page)));
        _game.Drive("click UIGenericModal/negativeButton", "gone UIGenericModal");

        Assert.Equal(["tips", "page"], _heard);
        Assert.False(Fade.canvasGroup.BlocksTouches);
    }

    [Fact]
    public void Starting_over_goes_on_past_what_fails_and_leaves_cover_and_dialogs_usable()
    {
        // One instance throws when it is reset and the other when it is released, so both the
        // Reset and the Unload state have a failure to get past.
        _game.Container.BindInstance<IReset>(new Broken());
        _game.Container.BindInstance<IRunResource>(new Broken());
        _game.Get<UserInfo>().SetShopTop(true);
        // Held from before the reset, so that the check below can see that the record was replaced
        // and not merely emptied.
        var quest = _game.Get<UserInfo>().currentQuestInfo;
        UnloadAllFlag.ShouldDeleteSoundCache = true;

        _shell.Open(new GraphTemplate("Over")
            .State("Reset", () => new ResetDataState { nextState = new StateLink("Unload") })
            .State("Unload", () => new UnloadAllState { nextState = new StateLink("Exit") })
            .State("Exit", () => new StateExit())).Ended += Hear("left");
        _game.Drive("pause 1");

        Assert.Equal(["left"], _heard);
        Assert.NotSame(quest, _game.Get<UserInfo>().currentQuestInfo);
        // The request to delete the sound cache is used up by the unloading, while the mark that
        // an unload took place remains.
        Assert.Equal((true, false), (UnloadAllFlag.IsAfterUnloadAll, UnloadAllFlag.ShouldDeleteSoundCache));
        var answer = Dialogs.OpenAlertAsync("Title", "Message", "Close");
        _game.Drive("click negativeButton");
        _game.Await(answer);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_dialog_whose_view_is_destroyed_ends_its_wait_and_frees_the_touches(bool hasComeIn)
    {
        var answer = Dialogs.OpenAlertAsync("Title", "Message", "Close");
        UIGenericModal? View() => _game.World.Scenes.All<UIGenericModal>().SingleOrDefault(it => it.HasEntity);
        // With false this stops at a view that exists and is still coming in, with true at one
        // that has arrived. A view that isn't there yet gives null, which equals neither, so the
        // wait goes on.
        Assert.True(_game.World.StepUntil(() => View()?.isInAnimationFinish == hasComeIn, 600));

        View()!.Object.Destroy();

        // The frame limit makes a wait that is not ended fail soon instead of stepping on.
        Assert.ThrowsAny<OperationCanceledException>(() => _game.Await(answer, mostFrames: 60));
        Assert.False(Fade.canvasGroup.BlocksTouches);
    }

    [Fact]
    public void A_screen_whose_load_was_refused_leaves_for_the_title_when_the_player_has_read_why()
    {
        using var listening = _game.World.Messages.Subscribe<OutGameTransition>(to => _heard.Add($"{to.index}"));
        // The error's dialog is open before the refused screen is, and the empty list below shows
        // that the screen holds its jump back until that dialog has been read.
        ErrorManager.Instance.HandleClientError(ClientError.NotFoundModel);
        _game.Drive("wait UIGenericModal");
        _shell.Open(new GraphTemplate("Refused").State("Load", () => new RefusedScreen()));
        _game.Drive("pause 0.5");
        Assert.Empty(_heard);

        _game.Drive("click negativeButton", "pause 1");

        // The error's own jump, and the screen's.
        Assert.Equal(["Init", "Title"], _heard);
    }

    [Fact]
    public void The_chooser_starts_the_scene_that_was_chosen()
    {
        // The chooser leaves the path of the chosen scene in an INextScene, which this component
        // on the shell's object provides.
        var root = _shell.Object.Add<SceneKeeper>();
        _shell.Open(new GraphTemplate("Choose")
            .State("Choose", () => new SelectSceneState { toBattleState = new StateLink("Exit") })
            .State("Exit", () => new StateExit()));
        _game.Drive("click scenes/cell0/origin", "gone UISelectSceneView");

        // The path must lead to a stage that exists, and the fade must already be in its
        // transition for the battle.
        Assert.True(AddressableManager.Locate($"stages/{root.nextScenePath}.xml"));
        Assert.True(Fade.IsTransitionIn);
    }

    [Fact]
    public void A_state_of_tasks_waits_for_a_message_of_another_graph_until_its_visit_ends()
    {
        var asker = new Asker(_heard);
        var module = _shell.Open(new GraphTemplate("Ask").State("Ask", () => asker));
        _game.Drive("pause 0.1");
        _game.World.Messages.Publish("answer");
        _game.Drive("pause 0.1");
        _shell.RemoveModule(module);
        _game.Drive("pause 0.1");

        Assert.Equal(["answer", "ended"], _heard);
    }

    private Action Hear(string what) => () => _heard.Add(what);

    private sealed class Asker(List<string> heard) : TarnelStateBehaviour
    {
        private static SubStateModule Idle => new() { subStateTemplate = new GraphTemplate("Idle").State("Idle") };

        protected override async Task OnStateBeginAsync(CancellationToken token)
        {
            // The typed form waits for a string published anywhere in the game's messages and
            // returns it. The idle graph does nothing, so the message is what ends this wait.
            heard.Add(await AddSubStateModuleAsync<string>(Idle) ?? "none");
            // Nothing ends this idle graph from within, so the wait lasts until the visit does.
            // Settled lets the method go on after that instead of throwing, which is why "ended"
            // can still be written.
            await AddSubStateModuleAsync(Idle).Settled();
            heard.Add("ended");
        }
    }

    private sealed class RefusedScreen : VkoStateBehaviour
    {
        protected override void OnStateAwake() => AddModule(new Refusal());
        protected override Task RunAsync(CancellationToken visit) => Task.CompletedTask;

        private sealed class Refusal : LoadingStateModule
        {
            /// <summary>
            /// A cancelled task stands for a load that was refused, as distinct from one that fails
            /// with an exception.
            /// </summary>
            protected override Task LoadAsync() => Task.FromCanceled(new CancellationToken(canceled: true));
        }
    }

    private sealed class SceneKeeper : Component, INextScene
    {
        public string? nextScenePath { get; set; }
    }

    /// <summary>
    /// Fails in both ways its users must bear: the load returns false, while Reset and Release
    /// throw.
    /// </summary>
    private sealed class Broken : IRepository, IRunResource
    {
        public bool Initialized => false;

        public Task<bool> LoadAsync() => Task.FromResult(false);
        public void Reset() => throw new InvalidOperationException("It can't be reset");
        public void Release() => throw new InvalidOperationException("It can't be released");
    }
}
