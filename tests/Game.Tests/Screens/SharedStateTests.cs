/*
 * Checks how state passes between the game's screens and is given back: through graphs and their
 * containers, room callbacks, loaded assets, the background, the shared user record and the fade.
 * The constructor opens a shell on the game's container, and most tests open small graphs on it.
 * Their states add a word to _heard when they load, end or are called, so the order of the list is
 * the order of events. Drive has to run the game between a change and its check, as states begin
 * and end while it steps.
 */
using Tarnel.Engine.Graphs;
using Tarnel.Engine.Injection;

namespace Tarnel.Tests.Screens;

public sealed class SharedStateTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly ShellState _shell;
    private readonly List<string> _heard = [];

    public SharedStateTests() => _shell = _game.Await(ShellState.OpenAsync(_game.Container));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false, "tutorial")]
    [InlineData(true, "next")]
    public void The_opening_tutorial_runs_unless_it_is_skipped(bool isSkipped, string expected)
    {
        // The flag is static and can outlive a test, so both cases set it and neither relies on
        // what ran before.
        SkipPrologueTutorialFlag.IsSkip = isSkipped;
        var state = new ForceTutorialState { nextState = new StateLink("Next") };
        state.subStateModule.subStateTemplate = Saying("tutorial");
        _shell.Open(
            new GraphTemplate("Start").State("Force", () => state).State("Next", () => new Sayer(_heard, "next")));
        _game.Drive("pause 0.2");
        // Without the skip, "next" must be missing too: the tutorial's own graph has not ended, so
        // the state may not move on yet.
        Assert.Equal([expected], _heard);
    }

    [Fact]
    public void What_a_state_hands_on_is_there_in_the_states_of_its_graph_and_below_them()
    {
        var (opener, screen, own) = (new Sayer(_heard, "opener"), new Taker(), new ShopConfig());
        _shell.Open(new GraphTemplate("Shop").State("Opener", () => opener).State("Screen", () => screen));
        _game.Drive("pause 0.1");
        // The value is handed on before the link is followed, because the next state gets its
        // Config injected when it is entered.
        opener.HandOn(own);
        opener.Follow(new StateLink("Screen"));
        _game.Drive("pause 0.1");
        Assert.Equal((own, own), (screen.Config, screen.Open(Saying("below")).container!.Resolve<ShopConfig>()));
    }

    [Fact]
    public void An_error_s_dialog_replaces_the_one_before()
    {
        var state = new ErrorUIState();
        state.modalSubState.subStateTemplate = Saying("dialog");
        Open(state);
        // The second call has to end the first dialog before it opens its own, which gives the
        // words "dialog ended" between the two. The removal then ends the second.
        foreach (var step in (Action[])[state.AddGenericModal, state.AddGenericModal, state.RemoveGenericModal])
        {
            step();
            _game.Drive("pause 0.1");
        }
        Assert.Equal(["dialog", "dialog ended", "dialog", "dialog ended"], _heard);
    }

    [Fact]
    public void Only_the_current_state_hears_of_the_room()
    {
        var module = _shell.Open(new GraphTemplate("Rooms")
            .State("Lobby", () => new Guest(_heard, "lobby")).State("Room", () => new Guest(_heard, "room")));
        // The first call reaches the lobby, which moves on to the room; the second reaches the
        // room; the third comes after the graph is gone and reaches nobody. The pause in Tell lets
        // each change take effect before the callback.
        Tell();
        Tell();
        _shell.RemoveModule(module);
        Tell();
        Assert.Equal(["lobby", "room"], _heard);

        void Tell()
        {
            _game.Drive("pause 0.1");
            _game.World.Only<RoomListeners>().Tell(listener => listener.OnJoinedRoom());
        }
    }

    [Theory]
    [InlineData("parts/Button", "opened")]
    [InlineData("parts/Nothing", "failed")]
    public void A_state_opens_with_its_asset_and_lets_go_of_it_when_it_ends(string address, string outcome)
    {
        var load = new LoadPrimitiveStateModule<Template>(address);
        var module = Open(new Loader(load, _heard));
        Assert.Equal([outcome], _heard);
        Assert.Equal(outcome == "opened", load.asset is not null);

        _shell.RemoveModule(module);
        _game.Drive("pause 0.1");
        // Holds for the failed load as well, where there was no asset to let go of.
        Assert.Null(load.asset);
    }

    [Fact]
    public void A_background_stays_until_the_last_who_holds_it_lets_go()
    {
        var loader = SceneAssetLoader.Instantiate("Sample", LoadSceneMode.Additive);
        _game.Await(loader.LoadAsync());
        IBackground? own = SceneBackground.Instantiate(loader);
        BackgroundManager.SetBackground(own);
        // Setting the same background again must not count as a second hold. If it did, the single
        // SetBackground(null) below would leave the asset loaded.
        BackgroundManager.SetBackground(own);
        // Gives up the test's own hold, yet the asset stays because the manager still has the
        // background.
        BackgroundManager.SafeDestroy(ref own);
        Assert.NotNull(loader.asset);

        BackgroundManager.SetBackground(null);
        Assert.Null(loader.asset);
    }

    [Fact]
    public void A_jump_puts_the_shared_record_into_the_mode_of_its_screen()
    {
        var info = _game.Get<UserInfo>();
        info.profileInfo.Show(friendUserId: 2);
        new OutGameTransition(UIIndex.MultiTop, info).Begin();
        // The jump to the profile turns the record back to the player's own after Show had set a
        // friend, and leaves the MULTI mode of the jump before it alone.
        new OutGameTransition(UIIndex.Profile, info).Begin();
        Assert.Equal(
            (UIBattleConstant.GameMode.MULTI, true), (info.currentQuestInfo.gameMode, info.profileInfo.isSelf));
        new OutGameTransition(UIIndex.Tower, info).Begin();
        Assert.Equal(UIBattleConstant.GameMode.SINGLE, info.currentQuestInfo.gameMode);
    }

    [Fact]
    public void Wipes_call_back_and_no_gradient_leaves_the_screen_dark_or_locked()
    {
        var fade = _game.Get<UIFade>();
        // Three states to start from: uncovered, a cover still fading in, and black at once.
        Action[] covers = [() => { }, () => fade.FadeOut(), () => fade.FadeInToBlack(0)];
        foreach (var cover in covers)
        {
            _heard.Clear();
            cover();
            _game.Drive("pause 0.6");
            fade.SlideFadeIn(0.2f, () => _heard.Add("in"));
            fade.SlideFadeOut(0.2f, () => _heard.Add("out"));
            _game.Drive("pause 0.3");
            // Showing and hiding follow each other with no step between, so the hiding must also
            // undo a gradient that has hardly begun.
            fade.ShowGradient(0.5f);
            fade.HideGradient();
            Assert.Equal(["in", "out"], _heard);
            Assert.Equal((0, false), (fade.canvasGroup.Alpha, fade.canvasGroup.BlocksTouches));
        }
    }

    private GraphTemplate Saying(string word) => new GraphTemplate(word).State(word, () => new Sayer(_heard, word));

    /// <summary>
    /// Opens a graph of this one state and lets it load. The module is returned so that a test can
    /// end the state by removing it.
    /// </summary>
    private SubStateModule Open(VkoStateBehaviour state)
    {
        var module = _shell.Open(new GraphTemplate("Only").State("Only", () => state));
        _game.Drive("pause 0.3");
        return module;
    }

    private sealed class Sayer(List<string> heard, string word) : VkoStateBehaviour
    {
        protected override void OnLoadComplete() => heard.Add(word);

        protected override void OnStateEnd()
        {
            base.OnStateEnd();
            heard.Add($"{word} ended");
        }
    }

    private sealed class Taker : VkoStateBehaviour
    {
        [Inject] public readonly ShopConfig Config = null!;
    }

    private sealed class Guest(List<string> heard, string place) : VkoStateBehaviourRoomCallbacks
    {
        public override void OnJoinedRoom()
        {
            heard.Add(place);
            // The lobby alone moves on, so a word from each place shows which state was current.
            if (place == "lobby") Follow(new StateLink("Room"));
        }
    }
}
