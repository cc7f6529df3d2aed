using System.Numerics;
using Tarnel.Engine.Input;
using Tarnel.Engine.Raylib;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class PointerTests : IDisposable
{
    private static readonly Vector2 InButton = new(150, 150);
    private static readonly Vector2 InList = new(50, 50);
    private static readonly Vector2 Outside = new(1000, 1000);

    private readonly Stage _stage = new();
    private readonly List<string> _log = [];
    private readonly SceneObject _list;
    private readonly SceneObject _button;
    private readonly SceneObject _label;

    public PointerTests()
    {
        _list = _stage.Box("list", 0, 0, 400, 400);
        _button = _stage.Box("button", 100, 100, 100, 100, _list);
        _label = _stage.Box("label", 25, 25, 50, 50, _button);
        _button.Add<Presses>(p => p.Log = _log);
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(1, 1280, 720, 100, 520)]
    [InlineData(2, 2560, 1440, 200, 1040)] // a Mac's sharp screen
    public void TheMouseIsWhereThePictureIsUnderIt(float scale, int width, int height, float x, float y) =>
        Assert.Equal(new Vector2(x, y), RaylibInput.InPicture(new(100, 200), new(scale), new(width, height)));

    [Theory]
    [InlineData(PointerSample.Mouse, "enter, down, up, click")]
    [InlineData(0, "enter, down, up, click, exit")]
    [InlineData(3, "enter, down, up, click, exit")]
    public void ATapReachesTheNearestHandler(int id, string expected)
    {
        _stage.Input.Down(InButton, id).Up(InButton, id);
        _stage.Play();
        Assert.Equal(expected, string.Join(", ", _log));
        Assert.False(_stage.World.Pointers.IsHolding);
    }

    [Fact]
    public void AClickNeedsTheReleaseOverTheSameObject()
    {
        _stage.Input.Down(InButton).Move(InButton + new Vector2(40, 0)).Up(InButton);
        _stage.Play();
        Assert.Equal(["enter", "down", "up", "click"], _log);
        _log.Clear();
        _stage.Input.Down(InButton).Move(InList).Up(InList);
        _stage.Play();
        Assert.Equal(["down", "exit", "up"], _log);
    }

    [Fact]
    public void WhoDragsTakesThePressAway()
    {
        _list.Add<Drags>(d => d.Log = _log);
        _stage.Drag(
            InButton, InButton + new Vector2(6, 0), InButton + new Vector2(0, 20), InButton + new Vector2(0, 30));
        Assert.Equal(["enter", "down", "ready", "begin", "up cancelled", "drag 20", "drag 10"], _log);
        Assert.True(_stage.World.Pointers.Holds(PointerSample.Mouse));
        _log.Clear();
        _stage.Input.Up(InButton);
        _stage.Play();
        Assert.Equal(["drag -30", "end"], _log);
    }

    [Fact]
    public void ADragReachesWhatItIsDroppedOn()
    {
        _button.Add<Drags>(d => d.Log = _log);
        _stage.Box("bin", 600, 0, 100, 100).Add<Bin>(b => b.Log = _log);
        _stage.Input.Down(InButton).Move(Outside).Up(new Vector2(650, 50));
        _stage.Play();
        Assert.Equal(["up", "dropped button/label", "end"], _log[^3..]);
    }

    /// <summary>What happens to a button while it is pressed, and what it hears of the rest of the press.</summary>
    public static TheoryData<string, Action<PointerTests>, string> Interruptions => new()
    {
        { "hidden", t => t._button.ActiveSelf = false, "" },
        { "destroyed", t => t._button.DestroyNow(), "" },
        { "its label hidden", t => t._label.ActiveSelf = false, "up, click" },
        { "covered", t => t._stage.Box("cover", 0, 0, 1920, 1080), "exit, up" },
        { "locked", t => t._stage.Root.Add<CanvasGroup>().BlocksTouches = false, "exit, up" },
        { "taken by the game", t => t._stage.World.Pointers.Reset(), "up cancelled" },
        { "cancelled by the system",
            t => t._stage.Input.NextFrame(f => f.Pointers.Add(new(-1, PointerPhase.Cancel, InButton))),
            "up cancelled" },
    };

    [Theory, MemberData(nameof(Interruptions))]
    public void APressEndsCleanly(string what, Action<PointerTests> interrupt, string expected)
    {
        _stage.Input.Down(InButton);
        _stage.Play();
        _log.Clear();
        interrupt(this);
        _stage.World.Step();
        _stage.Input.Up(InButton);
        _stage.Play();
        _log.Remove("enter");
        Assert.Equal((what, expected), (what, string.Join(", ", _log)));
        Assert.False(_stage.World.Pointers.IsHolding);
    }

    [Fact]
    public void HitsAreListedTopmostFirst()
    {
        var above = SceneObject.CreateRect("above");
        above.Add<Canvas>().Order = 5;
        _stage.Box("panel", 0, 0, 400, 400, above);
        _stage.Box("picture", 0, 0, 400, 400, above).Get<Image>()!.TakesTouches = false;
        var hits = new List<PointerHit>();
        _stage.World.Pointers.FindAt(InButton, hits);
        Assert.Equal(["panel", "label", "button", "list"], hits.Select(h => h.Object.Name));
        above.Add<CanvasGroup>().BlocksTouches = false;
        hits.Clear();
        _stage.World.Pointers.FindAt(InList, hits);
        Assert.Equal(["list"], hits.Select(h => h.Object.Name));
    }

    /// <summary>What hangs below a button and takes no touches, and what a click on it presses.</summary>
    public static TheoryData<string, Action<PointerTests, Image>, string> Parts => new()
    {
        { "a plate", (_, _) => { }, "button" },
        { "a glow", (_, part) => part.PressesControl = false, "list" },
        { "a clear plate", (_, part) => part.Color = default, "list" },
        { "a faded plate", (_, part) => part.Object.Add<CanvasGroup>().Alpha = 0, "list" },
        { "a plate that is cut off", (t, _) => t._button.Add<RectMask>(), "list" },
        { "an area that is switched off", (_, part) => SwitchOff(part), "list" },
        { "a word", (_, part) => Write(part, "LAMP"), "button" },
        { "a word that ends before", (_, part) => Write(part, "I"), "list" },
        { "a label without words", (_, part) => Write(part, ""), "list" },
        { "a plate over a smaller button", (t, part) => t.AddSmaller(part), "smaller" },
        { "a plate over another button", (t, part) => t.AddBelow(part), "button" },
        { "a plate beside its button", (t, part) => t.PutBeside(part), "button" },
        { "a plate beside a hidden button", (t, part) => { t.PutBeside(part); Hide(t._button); }, "list" },
    };

    [Theory, MemberData(nameof(Parts))]
    public void WhatIsSeenOfAButtonPressesIt(string what, Action<PointerTests, Image> change, string pressed)
    {
        _list.Add<Presses>(p => p.Clicked = _ => _log.Add("list"));
        _button.Get<Presses>()!.Clicked = _ => _log.Add("button");
        var part = _stage.Box("part", 0, -40, 100, 40, _button).Get<Image>()!;
        part.TakesTouches = false;
        change(this, part);
        _log.Clear();
        _stage.Input.Tap(new Vector2(130, 80));
        _stage.Play();
        Assert.Equal((what, pressed), (what, string.Join(", ", _log.Intersect(["button", "list", "smaller"]))));
    }

    [Fact]
    public void QuickClicksAreCounted()
    {
        var counts = new List<int>();
        _button.Get<Presses>()!.Clicked = e => counts.Add(e.ClickCount);
        _stage.Input.Tap(InButton).Tap(InButton).Tap(InButton);
        _stage.Play();
        for (var i = 0; i < 30; i++) _stage.World.Step();
        _stage.Input.Tap(InButton);
        _stage.Play();
        Assert.Equal([1, 2, 3, 1], counts);
    }

    /// <summary>What a click does to its button; frames and pixels to the next click, and what that one presses.</summary>
    public static TheoryData<string, Action<SceneObject>, int, int, string> Closings => new()
    {
        { "hidden", Hide, 0, 3, "" },
        { "hidden, and pressed beside it", Hide, 0, 20, "list" },
        { "hidden, and pressed later", Hide, 20, 0, "list" },
        { "destroyed", button => button.Destroy(), 0, 0, "" },
        { "going out", button => button.Parent!.Add<CanvasGroup>().BlocksTouches = false, 0, 0, "" },
        { "locked for a frame", LockForAFrame, 0, 0, "button" },
        { "as before", _ => { }, 0, 0, "button" },
    };

    [Theory, MemberData(nameof(Closings))]
    public void TheSecondHalfOfADoubleClickPressesNothingBelow(
        string what, Action<SceneObject> close, int frames, int shift, string pressed)
    {
        _list.Add<Presses>(p => p.Clicked = _ => _log.Add("list"));
        _button.Get<Presses>()!.Clicked = _ =>
        {
            _log.Add("button");
            close(_button);
        };
        _stage.Input.Tap(InButton);
        _stage.Play();
        for (var i = 0; i < frames; i++) _stage.World.Step();
        _log.Clear();
        var place = InButton + new Vector2(shift, 0);
        _stage.Input.Move(place).Down(place);
        _stage.Play();
        // Nor does the game get it where nothing else lies there.
        Assert.True(_stage.World.Pointers is { TookPress: true, IsHolding: true });
        _stage.Input.Up(place);
        _stage.Play();
        _log.RemoveAll(entry => entry is not ("button" or "list"));
        Assert.Equal((what, pressed), (what, string.Join(", ", _log)));
        Assert.False(_stage.World.Pointers.IsHolding);
    }

    [Fact]
    public void TheSecondHalfOfADoubleClickPressesNothingThatHasComeUpAbove()
    {
        _button.Get<Presses>()!.Clicked = _ =>
            _stage.Box("question", 0, 0, 400, 400).Add<Presses>(p => p.Clicked = _ => _log.Add("answered"));
        _stage.Input.Tap(InButton).Tap(InButton);
        _stage.Play();
        Assert.DoesNotContain("answered", _log);
        for (var i = 0; i < 20; i++) _stage.World.Step();
        _stage.Input.Tap(InButton);
        _stage.Play();
        Assert.Contains("answered", _log);
    }

    /// <summary>
    /// What a pointer clicks before, and what comes up under it then; the seconds before each of its further clicks,
    /// between which it may slip, or move away and back, and how many of them press.
    /// </summary>
    [Theory]
    [InlineData("page", Heed.None, "0.5", 1)]
    [InlineData("page", Heed.Price, "1 1 1 1 1 1 1 1", 0)]
    [InlineData("page", Heed.Price, "1 1 slip 1 1 slip 1 slip 1 slip 1 slip 1 slip 1", 0)]
    [InlineData("page", Heed.Price, "1 1.6", 1)]
    [InlineData("page", Heed.Price, "9 1 1.6 0.5", 2)]
    [InlineData("page", Heed.Price, "0.1 3 1", 0)] // The second half of a double click has shown nothing yet.
    [InlineData("page", Heed.Price, "move 0.5", 1)]
    [InlineData("nothing", Heed.Price, "0.5", 1)]
    [InlineData("button", Heed.Price, "0.5", 1)]
    [InlineData("page", Heed.Final, "9 2 2 2 2", 0)]
    [InlineData("page", Heed.Final, "9 3.1", 1)]
    [InlineData("page", Heed.Final, "9 move 0.5", 1)]
    [InlineData("page", Heed.Seen, "1 1 0.5", 0)]
    [InlineData("page", Heed.Seen, "1 1 1", 1)]
    [InlineData("page", Heed.Seen, "1.6", 1)]
    [InlineData("nothing", Heed.Seen, "0.5", 1)]
    [InlineData("page", Heed.Unasked, "1 slip 1.6", 1)]
    [InlineData("button", Heed.Unasked, "0.7 0.7 0.7 0.7 0.7", 1)]
    [InlineData("nothing", Heed.Unasked, "0.4 0.4 0.4 0.4 0.4", 0)]
    [InlineData("button", Heed.Unasked, "1 1 0.5", 0)]
    [InlineData("button", Heed.Unasked, "1.6 0.5", 2)]
    [InlineData("nothing", Heed.Unasked, "move 0.5", 1)]
    [InlineData("nothing", Heed.Decision, "1 1 1 1 1 1 1 1", 0)]
    [InlineData("nothing", Heed.Decision, "1 1.6 0.5", 2)]
    public void WhoClicksOnPressesOnlyWhatHeMeans(string before, Heed heed, string clicks, int pressed)
    {
        _stage.World.Step();
        _button.Add<Careful>(careful => careful.Heed = heed);
        var cover = _stage.Box("cover", 0, 0, 400, 400);
        if (before == "page") cover.Add<Page>();
        if (before != "nothing") cover.Add<Presses>();
        _stage.Input.Tap(InButton);
        _stage.Play();
        Hide(cover);

        var place = InButton;
        foreach (var step in clicks.Split(' '))
        {
            if (step == "slip") place += new Vector2(12, 0);
            else if (step == "move") _stage.Input.Move(InButton + new Vector2(60, 0)).Move(InButton);
            else
            {
                for (var left = float.Parse(step) * 60; left > 0; left--) _stage.World.Step();
                _stage.Input.Tap(place);
            }
            _stage.Play();
        }
        Assert.Equal(pressed, _log.Count(entry => entry == "click"));
    }

    /// <summary>
    /// The village may be left by clicking on, and an error answered; what comes next is neither bought nor answered.
    /// </summary>
    [Theory]
    [InlineData(Heed.Seen, Heed.Price)]
    [InlineData(Heed.Unasked, Heed.Price)]
    [InlineData(Heed.Unasked, Heed.Unasked)]
    public void WhoClicksOnPastWhatHeSeesHasNotSeenTheNext(Heed first, Heed next)
    {
        _stage.World.Step();
        _button.Add<Careful>(careful => careful.Heed = first);
        var page = _stage.Box("page", 0, 0, 400, 400);
        page.Add<Page>();
        page.Add<Presses>(p => p.Clicked = _ => Hide(page));
        _button.Get<Presses>()!.Clicked = _ =>
        {
            _log.Add("past");
            var box = _stage.Box("next", 0, 0, 400, 400);
            box.Add<Careful>(careful => careful.Heed = next);
            box.Add<Presses>(p => p.Clicked = _ => _log.Add("pressed"));
        };
        for (var i = 0; i < 6; i++) Click(afterFrames: 60);
        Assert.Contains("past", _log);
        Assert.DoesNotContain("pressed", _log);
        Click(afterFrames: 100);
        Assert.Contains("pressed", _log);
    }

    [Fact]
    public void WhatIsHeededLightsUp()
    {
        _button.Add<Careful>(careful => careful.Heed = Heed.Price);
        var page = _stage.Box("page", 0, 0, 400, 400);
        page.Add<Page>();
        page.Add<Presses>(p => p.Clicked = _ => Hide(page));
        _stage.Input.Tap(InButton);
        _stage.Play();
        for (var i = 0; i < 200; i++) _stage.World.Step();
        _stage.Input.Tap(InButton);
        _stage.Play();
        Assert.DoesNotContain("enter", _log);
        for (var i = 0; i < 95; i++) _stage.World.Step();
        Assert.Equal(["enter"], _log);
    }

    /// <summary>Whoever has answered may be asked the same again; others have asked for it by a key.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhatIsAskedForNeedsNoPause(bool byKey)
    {
        if (!byKey) _button.Add<Careful>(careful => careful.Heed = Heed.Unasked);
        _stage.Input.Tap(InButton);
        _stage.Play();
        for (var i = 0; i < 20; i++) _stage.World.Step();
        if (byKey) _stage.World.Pointers.ForgetClicks();
        var question = _stage.Box("question", 0, 0, 400, 400);
        question.Add<Careful>(careful => careful.Heed = Heed.Unasked);
        question.Add<Presses>(p => p.Clicked = _ => _log.Add("answered"));
        _stage.Input.Tap(InButton);
        _stage.Play();
        Assert.Contains("answered", _log);
    }

    [Fact]
    public void WhoReadsOnTurnsTheNextPageToo()
    {
        _list.Add<Page>();
        _list.Add<Presses>(p => p.Log = _log);
        _button.Get<Presses>()!.Clicked = _ => Hide(_button);
        _stage.Input.Tap(InButton).Tap(InButton);
        _stage.Play();
        Assert.Equal(2, _log.Count(entry => entry == "click"));
    }

    [Fact]
    public void TheGameSeesTheMouseAsTheFirstTouch()
    {
        var touches = _stage.World.Input.Touches;
        _stage.Input.Move(InList).Down(InList).Move(InButton).NextFrame(f => f.Pointers.AddRange(
        [
            new PointerSample(1, PointerPhase.Down, Outside),
            new PointerSample(1, PointerPhase.Up, Outside),
            new PointerSample(-1, PointerPhase.Up, InButton),
        ]));
        _stage.World.Step();
        Assert.Empty(touches);
        _stage.World.Step();
        Assert.Equal([new Touch(0, InList, default, true, false)], touches);
        _stage.World.Step();
        Assert.Equal([new Touch(0, InButton, InButton - InList, false, false)], touches);
        _stage.World.Step();
        Assert.Equal(
            [new Touch(0, InButton, default, false, true), new Touch(1, Outside, default, true, true)], touches);
        _stage.World.Step();
        Assert.Empty(touches);
    }

    private void Click(int afterFrames)
    {
        for (var i = 0; i < afterFrames; i++) _stage.World.Step();
        _stage.Input.Tap(InButton);
        _stage.Play();
    }

    private static void SwitchOff(Image part)
    {
        part.Enabled = false;
        part.Object.Add<TouchArea>(area => area.TakesTouches = false);
    }

    private static void Write(Image part, string text)
    {
        part.Enabled = false;
        part.Object.Add<TextLabel>(l => (l.Text, l.FontSize, l.TakesTouches) = (text, 20, false));
    }

    private void AddSmaller(Image part)
    {
        _stage.Box("smaller", 0, -40, 50, 40, _button).Add<Presses>(p => p.Clicked = _ => _log.Add("smaller"));
        part.Object.SiblingIndex = 2;
    }

    private void AddBelow(Image part)
    {
        _stage.Box("below", 100, 60, 100, 40, _list).Add<Presses>();
        _button.SiblingIndex = 1;
    }

    private void PutBeside(Image part)
    {
        part.Object.SetParent(_list);
        part.Object.Rect.AnchoredPosition = new Vector2(100, 60);
        part.Object.Add<PartOf>(beside => beside.Controls = [_button]);
    }

    private static void Hide(SceneObject button) => button.ActiveSelf = false;

    private static void LockForAFrame(SceneObject button)
    {
        var group = button.GetOrAdd<CanvasGroup>();
        group.BlocksTouches = false;
        button.World.Tweens.Call(group, 0.01f, () => group.BlocksTouches = true);
    }

    private sealed class Page : Component, IReadOn;

    private sealed class Careful : Component, IHeeded
    {
        public Heed Heed { get; set; }
    }

    private sealed class Presses : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
    {
        public List<string> Log { get; set; } = [];
        public Action<PointerEvent>? Clicked { get; set; }

        public void OnPointerDown(PointerEvent e) => Log.Add("down");
        public void OnPointerUp(PointerEvent e) => Log.Add(e.IsCancelled ? "up cancelled" : "up");
        public void OnPointerEnter(PointerEvent e) => Log.Add("enter");
        public void OnPointerExit(PointerEvent e) => Log.Add("exit");

        public void OnPointerClick(PointerEvent e)
        {
            Log.Add("click");
            Clicked?.Invoke(e);
        }
    }

    private sealed class Drags : Component, IDragReady, IBeginDrag, IDrag, IEndDrag
    {
        public List<string> Log { get; set; } = [];

        public void OnDragReady(PointerEvent e) => Log.Add("ready");
        public void OnBeginDrag(PointerEvent e) => Log.Add("begin");
        public void OnDrag(PointerEvent e) => Log.Add($"drag {e.Delta.Y}");
        public void OnEndDrag(PointerEvent e) => Log.Add("end");
    }

    private sealed class Bin : Component, IDrop
    {
        public List<string> Log { get; set; } = [];

        public void OnDrop(PointerEvent e) => Log.Add($"dropped {e.Pressed!.Parent!.Name}/{e.Pressed.Name}");
    }
}
