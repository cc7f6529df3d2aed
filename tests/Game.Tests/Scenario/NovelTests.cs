using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Figures;
using Tarnel.Fadv;
using static VkoUI.XIUIAdvBacklogCell;

namespace Tarnel.Tests.Scenario;

public sealed class NovelTests : IDisposable
{
    private const string OpenLog = "click UIAdvMenuView/logButton", CloseLog = "click UIAdvBacklogView/closeButton";

    private readonly Theatre _theatre = new();

    private TestGame Game => _theatre.Game;
    private IEnumerable<string?> Backlog =>
        _theatre.All<UIAdvBacklogView>().Single().entity.cells!.Select(cell => cell.text);

    public void Dispose() => _theatre.Dispose();

    [Fact]
    public void The_heros_name_shows_as_it_was_typed()
    {
        const string Name = "<b>{a/b}@x</b>";
        _theatre.Scripts.SetName(Name);
        _theatre.Begin("Story.Play(function() say('..主人公..', '{He/She} is ..主人公..!') end)", Theatre.TwoInTheSquare);

        _theatre.ReadOn(1);

        _theatre.Run(60);
        var shown = _theatre.All<UIAdvTalkWindow>().Single().Object.GetBelow<TextLabel>()
            .Select(label => label.PlainText);
        Assert.Superset(new HashSet<string> { Name, $"He is {Name}!" }, shown.ToHashSet());
    }

    [Fact]
    public void Lines_are_typed_at_the_speed_of_the_options()
    {
        _theatre.Begin(
            "Story.Play(function() local line = string.rep('lantern ', 12) say('Pell', line) say('Pell', line) end)",
            Theatre.TwoInTheSquare);
        var usual = FramesOfTyping();
        _theatre.ReadOn(1);

        Game.Get<UserSettingsService>().Get().TextSpeedType = TextSpeedType.ALLDISPLAY;
        Game.Drive("pause 2", "tap 960 900");

        Assert.InRange(FramesOfTyping(), 1, usual / 5);

        int FramesOfTyping()
        {
            while (!IsTyping()) _theatre.Run(1);
            var frames = 0;
            for (; IsTyping(); frames++) _theatre.Run(1);
            return frames;
        }

        bool IsTyping() => _theatre.All<UIAdvTalkWindow>()
            .Any(window => window.Object.GetBelow<NormalTypewriterText>().Any(typed => typed.IsPlaying));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(40)]
    public void Each_line_stands_whole_for_a_moment_however_fast_one_clicks(int framesBetween)
    {
        _theatre.Begin("""
            Story.Play(function()
              stand('Qvx', 'Pell')
              for _, line in ipairs({ 'One ', 'Two ', 'Three ', 'Four ' }) do
                say('Pell', string.rep(line, 20))
                emote('Qvx', 'Question')
              end
            end)
            """, Theatre.TwoInTheSquare);
        var (taps, whole) = (0, new Dictionary<string, List<double>>());

        while (!_theatre.Scene.IsCompleted && taps++ < 3000)
        {
            Game.Drive("tap 960 900");
            for (var i = 0; i < framesBetween; i++)
            {
                _theatre.Run(1);
                if (_theatre.All<UIAdvTalkWindow>().FirstOrDefault() is not { IsShowing: true, talkWindow.IsComplete: true } now)
                    continue;
                if (!whole.TryGetValue(now.entity.text!, out var seen)) whole[now.entity.text!] = seen = [];
                seen.Add(Game.World.RealClock.Time);
            }
        }

        Assert.Equal(4, whole.Count);
        Assert.All(whole.Values, seen => Assert.True(seen[^1] - seen[0] > 0.2));
    }

    [Fact]
    public void The_backlog_has_what_was_read_and_before_a_skip_the_whole_scene()
    {
        _theatre.Begin("adventure_1_1_1");
        _theatre.ReadOn(2);

        Game.Drive(Theatre.Menu, OpenLog, "wait UIAdvBacklogView", "gone UIAdvTalkWindow");
        Assert.Equal(["Forty lamps. Thirty-nine of them burn.", .. _theatre.Read], Backlog);
        Game.Drive(
            CloseLog, "gone UIAdvBacklogView", "wait UIAdvTalkWindow", "click UIAdvMenuView/skipButton", "click UIAdvSkipDialog/logButton",
            "wait UIAdvBacklogView");
        Assert.Equal(14, Backlog.Count());
        Game.Drive(CloseLog);
        Game.Await(_theatre.Scene);
        Assert.True(_theatre.Scripts.IsUseSkip);
    }

    [Fact]
    public void The_backlog_over_a_full_screen_text_gives_the_story_back()
    {
        _theatre.Begin("Story.Play(function() narrate('First.'); say('Pell', 'Second.') end)", Theatre.TwoInTheSquare);

        Game.Drive("wait UIAdvScreenTextView", "pause 1", Theatre.Menu, OpenLog, CloseLog, "gone UIAdvBacklogView");
        _theatre.ReadOn(1);

        Assert.True(_theatre.Scripts.IsPlaying());
    }

    [Fact]
    public void A_full_screen_text_stays_in_the_picture_where_a_tall_window_has_bars()
    {
        Game.Drive("resize 1024 768");
        _theatre.Begin("Story.Play(function() narrate('First.') end)", Theatre.TwoInTheSquare);
        Game.Drive("wait UIAdvScreenTextView", "pause 1");

        var text = _theatre.All<UIAdvScreenTextView>().Single().Object.FindDeep("textCanvasGroup")!.Rect;
        var picture = _theatre.All<UIAdvLetterboxView>().Single().Object.FindDeep("letterbox")!.Rect;
        Assert.Equal(BottomOf(picture), BottomOf(text), 0.1f);

        static float BottomOf(RectTransform rect) => rect.ToWorld(new Vector3(rect.LocalRect.Min, 0)).Y;
    }

    [Fact]
    public void Portraits_show_whatever_people_wear_and_carry()
    {
        _theatre.Begin("Story.Play(function() say('Pell', 'First.') end)", """
            Story.Preload({ cast = { "Qvx", "AnotherQvx", "Pell", "Suvi", "Fenna", "Odrick", "Calder", "Hilda", "Maud",
                "Rowan", "Tobin", "Ysmay" } })
            """);
        _theatre.ReadOn(1);

        UIAdvCharacter[] portraits = [.. _theatre.All<UIAdvCharacter>()];
        Assert.Equal(12, portraits.Length);
        Assert.All(portraits, portrait =>
        {
            var renderer = portrait.GetController()!.GetRenderer()!;
            var (camera, picture) = (renderer.GetRenderCamera(), renderer.Object.Rect);
            var figure = renderer.Actor.Get<Figure>()!;
            var (min, max) = figure.Extent;
            Assert.InRange(Math.Max(max.X, -min.X), 0, camera.OrthographicSize * picture.Size.X / picture.Size.Y);

            var top = camera.WorldToViewport(figure.Transform.ToWorld(max)).Y;
            Assert.InRange(top, 0, 1);
            var screen = portrait.Object.Parent!.Rect;
            var onPicture = new Vector3(0, picture.LocalRect.Min.Y + top * picture.Size.Y, 0);
            Assert.InRange(screen.ToLocal(picture.ToWorld(onPicture)).Y, 0, screen.LocalRect.Max.Y);
        });
    }

    [Fact]
    public void Who_is_faster_than_a_full_screen_text_sees_all_of_it_before_the_next()
    {
        const string words = "Forty lamps. Thirty-nine of them burn.";
        _theatre.Begin("adventure_1_1_1");
        TextLabel? label = null;
        Assert.True(Game.World.StepUntil(() => (label = FindLabel())?.Text == words, 1200));
        Assert.Equal(0, Alphas().OfLastLetter);
        Game.Drive("tap 960 900");
        Assert.Equal((1, 1), Alphas());
        Game.Drive("tap 960 900", "pause 1");
        Assert.Equal((1, 0), Alphas());

        TextLabel? FindLabel() =>
            _theatre.All<UIAdvScreenTextView>().SingleOrDefault()?.Object.GetBelow<TextLabel>().First();
        (float OfLastLetter, float OfAll) Alphas() =>
            (label!.GetMotion(words.Length - 1).Alpha, label.Object.Parent!.Get<CanvasGroup>()!.Alpha);
    }

    [Theory]
    [InlineData(TextSpeedType.NORMAL, 70)]
    [InlineData(TextSpeedType.FAST, 40)]
    [InlineData(TextSpeedType.ALLDISPLAY, 8)]
    public void A_full_screen_text_comes_at_the_speed_of_the_options_and_goes_by_a_click(TextSpeedType speed, int frames)
    {
        Game.Get<UserSettingsService>().Get().TextSpeedType = speed;
        _theatre.Begin("adventure_1_1_1");
        AdvFadeTypewriterText? letters = null;
        Assert.True(Game.World.StepUntil(() => (letters = FindLetters()) is { IsPlaying: true }, 1200));
        var passed = 0;
        for (; letters!.IsPlaying; passed++) _theatre.Run(1);
        Assert.InRange(passed, frames, frames + 6);

        // Where the band still comes in, the first click is for that.
        Game.Drive("tap 960 900", "tap 960 900", "pause 0.5");
        Assert.Equal(0, letters.Object.Parent!.Get<CanvasGroup>()!.Alpha);

        AdvFadeTypewriterText? FindLetters() =>
            _theatre.All<UIAdvScreenTextView>().SingleOrDefault()?.Object.GetBelow<AdvFadeTypewriterText>().First();
    }

    [Fact]
    public void Hiding_holds_the_line_and_auto_reads_on_and_takes_the_first_answer()
    {
        _theatre.Begin(
            "Story.Play(function() say('Pell', 'First.'); say('Qvx', 'Second.'); if choose('First.', 'Second.') then "
            + "say('Pell', 'Third.') end end)", Theatre.TwoInTheSquare);
        _theatre.ReadOn(1);

        Game.Drive(
            "pause 1", Theatre.Menu, "click UIAdvMenuView/visibleButton", "pause 0.5", "tap 960 900", "pause 0.5");
        Assert.Equal(("First.", false), (_theatre.Line, _theatre.Scripts.IsHideUI));
        Game.Drive("click UIAdvMenuView/autoButton");
        Assert.True(Game.World.StepUntil(() => _theatre.Line == "Third.", 1200));
        Game.Await(_theatre.Scene);

        Assert.True(_theatre.Scripts is { IsUseAutoMode: true, IsUseSkip: false, IsAutoMode: true });
    }

    [Theory]
    [InlineData("Escape")]
    [InlineData("Enter")]
    [InlineData("Space")]
    public void A_key_brings_hidden_views_back_and_does_nothing_else(string key)
    {
        _theatre.Begin(
            "Story.Play(function() say('Pell', 'First.') choose('Yes.', 'No.') say('Pell', 'Second.') end)",
            Theatre.TwoInTheSquare);
        _theatre.ReadOn(1);
        Game.Drive("pause 1");
        HideAndCallBack();
        Assert.Equal("First.", _theatre.Line);

        // From then on it does what it always does.
        Game.Drive(key == "Escape" ? "tap 960 900" : $"key {key}", "wait UIAdvDialogueChoicesView", "pause 1");
        HideAndCallBack();
        Assert.Equal("", _theatre.Scripts.CurrentChoice);

        // A story that was seen before has its menu also on auto.
        _theatre.Scripts.IsAutoMode = true;
        HideAndCallBack();
        Assert.True(_theatre.Scripts.IsAutoMode);
        Game.Await(_theatre.Scene);

        void HideAndCallBack()
        {
            Game.Drive(Theatre.Menu, "click UIAdvMenuView/visibleButton", "pause 0.6");
            Assert.True(_theatre.Scripts.IsHideUI);
            Game.Drive($"key {key}", "pause 0.6");
            Assert.False(_theatre.Scripts.IsHideUI);
            Game.Drive(Theatre.Menu);
        }
    }

    /// <summary>Wherever in it that happens: at texts, lines and answers, and in between.</summary>
    [Fact]
    public void A_story_on_auto_waits_for_a_minimised_window()
    {
        _theatre.Scripts.IsAutoMode = true;
        _theatre.Begin("""
            Story.Play(function()
              narrate('One.')
              say('Pell', string.rep('lantern ', 12))
              wait(2)
              if choose('First.', 'Second.') then say('Pell', 'Two.') end
            end)
            """, Theatre.TwoInTheSquare);

        var unseen = 0;
        for (; !_theatre.Scene.IsCompleted; unseen++)
        {
            Assert.True(unseen < 60, $"It hangs at {Shown()}");
            Game.World.App.IsPaused = true;
            _theatre.Run(2);
            var left = Shown();
            _theatre.Run(60 * 5);
            Assert.Equal(left, Shown());
            Game.World.App.IsPaused = false;
            _theatre.Run(30);
        }
        Game.Await(_theatre.Scene);
        Assert.InRange(unseen, 15, 60);

        string Shown() => string.Join('\n', _theatre.World.Scenes.All<TextLabel>()
            .Where(label => label.Object.IsActive && label.Object.Path.Contains("Adv"))
            .Select(label => $"{label.Object.Path} {label.PlainText} {label.GetMotion(0).Alpha}"));
    }

    [Fact]
    public void Lines_without_name_or_text_and_overlapping_shakes_hold_nothing_up()
    {
        _theatre.Begin("""
            await(Novel.FadeInToBlack(proxy, 0))
            await(Novel.FadeOutToBlack(proxy, 0))
            await(Novel.TalkMessage(parent, proxy, "", "", "", true))
            local function later() return Novel.Shake(proxy, 40, 22, 0.6) end
            await(Async.WaitAsyncAll(parent, { Novel.Shake(proxy, 30, 22, 0.3), later() }))
            await(Novel.TalkMessage(parent, proxy, "Pell", "Pell", "Second.", true))
            """, Theatre.TwoInTheSquare);

        _theatre.ReadOn();

        Assert.Equal("Second.", _theatre.Read[^1]);
        Assert.False(_theatre.Scripts.IsUseSkip);
    }

    [Fact]
    public void The_whole_log_keeps_one_heros_lines_and_the_first_answer()
    {
        _theatre.Scripts.IsLocalized = false;
        var log = new NovelLogManager();
        string[] lines =
            ["1", "CTRL=A", "he", "CTRL=B", "she", "CTRL=END_G", "CTRL=RAyes", "CTRL=RB", "no", "CTRL=END_R", "2"];

        foreach (var line in lines) log.WriteNovelLog("", "", line, LogType.TALK);

        Assert.Equal(["1", "he", "yes", "2"], log.fullNovelLogList.Select(line => line.messageBody));
    }

    [Fact]
    public void A_script_runs_routines_beside_its_body_which_goes_on_after_a_pause_with_a_tap()
    {
        _theatre.Begin("""
            local restless = start(function() while true do await(Async.WaitAsyncAll(parent, {})) end end)
            wait(0.1) stop(restless)
            local beats = 0
            local heart = start(function() while true do beats = beats + 1 await(Core.WaitFrame(1)) end end)
            wait(0.5) stop(heart)
            local heard = beats
            wait(0.5)
            Core.Warn(parent, "still " .. tostring(heard > 20 and heard == beats))
            pauseRootCoroutine()
            wait(0.1)
            Core.Warn(parent, "awake")
            wait(1)
            """, Theatre.TwoInTheSquare);
        Assert.True(_theatre.World.StepUntil(() => Says("still true"), 1200), string.Join('\n', _theatre.Complaints));
        _theatre.Run(60);
        _theatre.Scripts.CurrentPlayingScript!.PauseScript();
        _theatre.Scripts.CurrentPlayingScript.ResumeScript();
        _theatre.Run(60);
        Assert.False(Says("awake"));
        Game.Drive("tap 960 900");
        Assert.True(_theatre.World.StepUntil(() => Says("awake"), 60));

        bool Says(string what) => _theatre.Complaints.Exists(line => line.EndsWith(what, StringComparison.Ordinal));
    }

    [Fact]
    public void A_script_without_the_mark_lives_by_its_own_functions()
    {
        const string Name = "stepped", Body = """
            local seconds = 0
            function init() parent.DoFuncUpdate = true Core.Warn(parent, "init") end
            function update(dt) seconds = seconds + dt end
            function pauseRootCoroutine() Core.Warn(parent, "pause") end
            function resumeRootCoroutine() Core.Warn(parent, "resume") end
            function isCoroutineFinished() return seconds > 1 end
            function final() Core.Warn(parent, "final") end
            """;
        using var theatre = new Theatre("en",
            (LuaText.Folder + LuaScript.PathOf(Name), Body),
            (LuaText.Folder + LuaScript.PathOf(Name, "preload_"), Theatre.TwoInTheSquare),
            (LuaText.Folder + LuaScript.PathOf(Name, "setup_"), "Story.Setup()"));
        theatre.Begin(Name);
        Assert.True(theatre.World.StepUntil(() => theatre.Complaints.Count > 0, 1200));

        theatre.Scripts.CurrentPlayingScript!.PauseScript();
        theatre.Run(120);
        Assert.False(theatre.Scene.IsCompleted);
        theatre.Scripts.CurrentPlayingScript.ResumeScript();

        Assert.True(theatre.World.StepUntil(() => theatre.Scene.IsCompleted, 120));
        Assert.Equal(["init", "pause", "resume", "pause", "final"], theatre.Complaints.Select(line => line.Split(' ')[^1]));
    }

    [Fact]
    public void A_sign_is_over_the_head_of_who_stands_in_the_field_and_else_beside_that_of_their_portrait()
    {
        const string Body = "Story.Play(function() stand('Pell', 'Maud') emote('Pell', 'Question') wait(1) end)";

        _theatre.Begin(Body, """Story.Preload({ cast = { "Pell", "Maud" }, field = "Field/Opening" })""");
        Until(() => _theatre.World.Scenes.All<FxEmoticonManager>().Any());
        _theatre.Run(2);
        var sign = _theatre.World.Scenes.All<FxEmoticonManager>().Single();
        Assert.True(KVFXInstance.In(sign.EmoticonInstance!)!.IsPlaying);
        Assert.Equal(FadvHolder.Instance!.FindPerson("Pell")!.Actor!.Object.FindDeep("Face")!.Transform.Position,
            sign.Transform.Position);
        Until(() => _theatre.Scene.IsCompleted);

        _theatre.Begin(Body, """Story.Preload({ cast = { "Pell", "Maud" } })""");
        SceneObject? emote = null;
        Until(() => _theatre.Scripts.localSceneObjectStock?.TryGet("Emote", out emote) == true && emote!.IsActive);
        var portrait = _theatre.All<UIAdvCharacter>().Single(view => view.Object.Name == "Portrait_Pell").Transform;
        Assert.Equal(new Vector3(200, 510, 0), emote!.Transform.LocalPosition - portrait.LocalPosition);

        void Until(Func<bool> holds) => Assert.True(_theatre.World.StepUntil(holds, 1200));
    }
}
