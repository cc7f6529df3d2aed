using System.Numerics;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Input;

namespace Tarnel.Tests.Screens;

/// <summary>Somebody at the game who sees only what is on the screen, and finds home from wherever it stands.</summary>
sealed class Player
{
    private const int FramesToHome = 60 * 90;

    /// <summary>What leads on, the most wanted first. Where none of it can be reached, Escape is tried.</summary>
    private static readonly string[] WaysOn =
    [
        "UILanguageSelectionModal/cross", "englishButton", "euButton", "agreeButton", "okButton", "skipButton",
        "movieSkipButton", "movieTouchScreen", "UISplashView/button", "UITitleNoticeView/button",
        "UITitleView/touchArea", "UIBattleContinueConfirmModal/retireButton", "UIBattleContinueModal/retireButton",
        "UIBattleMenuModal/retiredButton",
        "UIQuestResultView/touchCover", "UIQuestResultView/homeButton", "UIAdvSkipDialog/skipButton",
        "UIAdvMenuView/skipButton", "UIAdvMenuView/menuButton",
        "UIGenericModal/positiveButton", "UIGenericModal/negativeButton",
        "ErrorDialog/positive", "ErrorDialog/negative", "trialBackButton", "closeButton", "cross", "homeButton",
    ];

    /// <summary>What comes between by itself, and how it is closed without spending anything.</summary>
    private static readonly string[] News =
    [
        "ErrorDialog/negative", "UIGenericModal/negativeButton", "UIGenericModal/positiveButton",
        "UIAdvSkipDialog/skipButton", "skipButton", "UIAdvMenuView/menuButton", "UIRankUpView/touchCover",
        "UIRankingScoreResultView/tapScreen", "UIRankingChangeModal/background", "UIStoreReviewModal/noButton",
        "UIStoreReviewModal/noButton2", "UITutorialTipsModal/nextButton", "UILoginBonusReceiveModal/okButton",
        "UIHomeLoginNoticeModal/cross", "UILoginAnnouncementView/imageButton",
        "UIRewardObtainModal/okButton", "UIQuestRewardResultModal/okButton", "UIMissionRewardReceiveModal/okButton",
        "UIPresentBoxAllReceiptModal/okButton", "UILotteryBonusItemReceiveModal/okButton",
        "UIBingoLineWordingModal/cross", "UIBingoCompleteWordingModal/cross",
        "closeButton",
    ];

    private const string Back = "UIFrontView/backButton";

    private static readonly string[] ViewsOfHome = ["UIFrontView", "UIHomeView"];

    private readonly TestGame _game;
    private readonly ObjectStage _stage;
    private readonly ScriptedInput _input = new();
    private readonly Beginner _lessons;

    public Player(TestGame game)
    {
        _game = game;
        _stage = new ObjectStage(game.World);
        _lessons = new Beginner(game);
        game.World.Input.Sources.Add(_input);
    }

    /// <summary>What was done, for the message of a failure.</summary>
    public List<string> Diary { get; } = [];

    public string Sight => $"{_game.Screen}/{_game.Place} [{string.Join(", ", Views)}]";

    /// <summary>All views of which something is to be seen.</summary>
    public IEnumerable<string> Views => World.Scenes.All<UIClassBase>()
        .Where(view => view.Object.IsActive && ((IDrivenView)view).IsPresent && view is not UIBackgroundView)
        .Select(view => view.Object.Name).Order();

    /// <summary>
    /// Those that are neither coming nor going; dialogs are told apart by their words. Enemies and blows have a view
    /// each.
    /// </summary>
    public IEnumerable<string> Standing => World.Scenes.All<UIClassBase>()
        .Where(view => view.Object.IsActive && ((IDrivenView)view).IsShown
            && view is not (UIBattleEnemyStatus or UIBattleDamage))
        .Select(view => view is UIGenericModal ? WordsOf(view) : view.Object.Name);

    public bool IsAtHome => Views.SequenceEqual(ViewsOfHome)
        && Reach(["UIHomeView/quest"]) is not null && Reach(["UIFrontView/menuButton"]) is not null;

    private World World => _game.World;

    public List<SceneObject> Touchable() => [.. Clickable().Where(IsReachable)];

    public void Note(string what) => Diary.Add($"{World.Frame} {Sight}: {what}");

    /// <summary>Where it has gone out of the window meanwhile, no mouse follows it.</summary>
    public void Tap(SceneObject element)
    {
        Note($"tap {element.Path}");
        if (IsInWindow(element)) Tap(_stage.PlaceOf(element));
    }

    /// <summary>Waits a little for it; an error's dialog may have come between.</summary>
    public void Tap(string path)
    {
        for (var tries = 0; tries < 10 && Reach([path]) is null; tries++) Pause(10);
        if (Reach([path]) is { } element) Tap(element);
    }

    /// <summary>The first of them that can be reached, if there is one.</summary>
    public bool TapOneOf(string[] paths)
    {
        if (Reach(paths) is not { } element) return false;
        Tap(element);
        return true;
    }

    public void Tap(Vector2 place) => Send(_input.Move(place).Down(place).Up(place));

    public void Drag(Vector2 from, Vector2 to, int frames = 2)
    {
        _input.Move(from).Down(from);
        for (var frame = 1; frame <= frames; frame++) _input.Move(Vector2.Lerp(from, to, (float)frame / frames));
        Send(_input.Up(to));
    }

    /// <summary>Presses for a while, and lets go somewhere.</summary>
    public void Hold(SceneObject element, int frames, Action meanwhile, Vector2? end = null)
    {
        Note($"hold {element.Path} {frames}");
        var place = _stage.PlaceOf(element);
        Send(_input.Move(place).Down(place));
        Pause(frames);
        meanwhile();
        Send(end is { } other ? _input.Move(other).Up(other) : _input.Up(place));
    }

    /// <summary>Two fingers come down together.</summary>
    public void TapBoth(SceneObject first, SceneObject second)
    {
        Note($"tap {first.Path} and {second.Path}");
        var (one, other) = (_stage.PlaceOf(first), _stage.PlaceOf(second));
        Send(_input.Down(one, id: 0).Down(other, id: 1).Up(one, id: 0).Up(other, id: 1));
    }

    public void TurnWheel(Vector2 place, int notches)
    {
        Note($"wheel {notches} at {place}");
        Send(_input.Move(place).Scroll(notches));
    }

    /// <summary>Turns the wheel over the middle until it can be tapped.</summary>
    public void ScrollTo(string way)
    {
        for (var turns = 0; turns < 20 && Reach([way]) is null; turns++) TurnWheel(World.Screen.Size / 2, -1);
    }

    public void Escape() => Press(Key.Escape);

    public void Press(Key key)
    {
        Note($"{key}");
        Send(_input.Press(key));
    }

    public void Pause(int frames)
    {
        for (var i = 0; i < frames; i++) World.Step(draw: false);
    }

    /// <summary>Goes on until home has stood still for a second, or until <paramref name="isOver"/>.</summary>
    public void GoHome(Func<bool>? isOver = null)
    {
        var end = World.Frame + FramesToHome;
        for (var (calm, idle) = (0, 0); calm < 6 && isOver?.Invoke() != true; Pause(10))
        {
            Assert.True(World.Frame < end, $"There is no way home from {Sight}");
            calm = IsAtHome ? calm + 1 : 0;
            if (calm > 0 || _lessons.Obey()) continue;
            if (Reach(WaysOn) is { } next) Tap(next);
            else if (++idle % 12 == 0) Escape();
            else if (idle % 6 == 0 && Views.Contains("UIAdvLetterboxView")) Tap(World.Screen.Size / 2);
        }
    }

    /// <summary>The view as it is to be seen, its words included.</summary>
    public T? See<T>() where T : UIClassBase => World.Scenes.All<T>()
        .LastOrDefault(view => view.Object.IsActive && ((IDrivenView)view).IsPresent);

    /// <summary>
    /// Taps the first of these ways that is open, again and again, closes what comes between and does what lessons ask.
    /// </summary>
    public void Follow(Func<bool> isThere, Func<string[]> ways, int mostSeconds = 60)
    {
        for (var end = World.Frame + mostSeconds * 60; !isThere(); Pause(10))
        {
            Assert.True(World.Frame < end,
                $"There is no way on from {string.Join(" / ", Standing)}\n{string.Join('\n', Diary.TakeLast(12))}");
            if (!_lessons.Obey()) TapOneOf([.. ways(), .. News]);
        }
    }

    public void Follow(Func<bool> isThere, params string[] ways) => Follow(isThere, () => ways);

    public void Open(string view, string way) =>
        Follow(() => Standing.Contains(view) && Reach([Back]) is not null, () => Views.Contains(view) ? [] : [way]);

    public void BackHome() => Follow(() => IsAtHome, Back);

    /// <summary>Taps it as soon as it is open.</summary>
    public void Take(string way) => Tap(Await(way));

    /// <summary>Keeps the pointer on it for a second.</summary>
    public void Hold(string way)
    {
        var place = _stage.PlaceOf(Await(way));
        Send(_input.Move(place).Down(place));
        Pause(60);
        Send(_input.Up(place));
    }

    /// <summary>Taps them until none is open any more and the screen has nothing else to say.</summary>
    public void Exhaust(params string[] ways)
    {
        string[] all = [.. ways, .. News];
        var calm = 0;
        Follow(() => (calm = Reach(all) is null && Reach([Back]) is not null ? calm + 1 : 0) > 2, ways);
    }

    private SceneObject Await(string way)
    {
        Follow(() => Reach([way]) is not null);
        return Reach([way])!;
    }

    private static string WordsOf(UIClassBase view) =>
        string.Join(' ', view.Object.GetBelow<TextLabel>().Select(label => label.PlainText));

    private IEnumerable<SceneObject> Clickable() =>
        World.Scenes.All<IPointerClick>().Select(it => ((Component)it).Object).Distinct();

    private void Send(ScriptedInput input)
    {
        while (!input.IsIdle) Pause(1);
    }

    /// <summary>What takes a touch at the first of these paths that has such a thing.</summary>
    private SceneObject? Reach(string[] paths)
    {
        var covers = World.Scenes.All<XIUITouchCover>().Select(cover => cover.Object);
        var all = Clickable().Concat(covers).Where(element => element.IsActive)
            .Select(element => (Element: element, Names: element.Path.Split('/'))).ToList();
        return paths.Select(path => path.Split('/'))
            .SelectMany(names => all.Where(it => names.All(it.Names.Contains)))
            .Select(it => it.Element)
            .FirstOrDefault(it => it.Get<VkoUIButton>() is not { IsEnabled: false } && IsReachable(it));
    }

    private bool IsInWindow(SceneObject element)
    {
        var (place, window) = (_stage.PlaceOf(element), World.Screen.Size);
        return place is { X: >= 0, Y: >= 0 } && place.X < window.X && place.Y < window.Y;
    }

    private bool IsReachable(SceneObject element)
    {
        if (!element.IsActive || element.Transform is not RectTransform || !IsInWindow(element)) return false;
        if (World.Pointers.Drops(_stage.PlaceOf(element))) return false;
        var at = _stage.TouchedAt(_stage.PlaceOf(element));
        while (at is not null && at != element) at = at.Parent;
        return at is not null;
    }
}
