namespace VkoUI;

/// <summary>A button that the back key can press.</summary>
public interface IBackKeyTarget
{
    /// <summary>Does what a click does; answers false where it is locked or has nothing to do.</summary>
    bool TryPress();
}

public enum BackKeyAnswer { None, AskToQuit, AskToGoToTitle, NotSupported }

/// <summary>A state that says what the back key does while it runs and no button answers.</summary>
public interface IBackKeyScreen
{
    BackKeyAnswer BackKeyAnswer { get; }
}

/// <summary>Lets the back key press the button that is tagged for it and that nothing covers.</summary>
public sealed class AndroidBackKeyPresenter(ErrorDialogs dialogs) : IDisposable
{
    public const string Tag = "AndroidBackKey";

    /// <summary>For buttons that answer only where none with <see cref="Tag"/> does.</summary>
    public const string LowTag = "AndroidBackKeyLow";

    private const double TimeInterval = 0.5;

    private readonly World _world = World.Current;
    private UIClassBase? _uiFade;
    private IDisposable? _watch;
    private double _deafUntil;
    private bool _isAsking;

    /// <summary>Where it is off, the key still answers what an error asks.</summary>
    public bool Enable { get; set; } = true;

    public void Initialize() => _watch ??= _world.On(FramePhase.Input, Watch);

    /// <summary>While this cover takes touches the key only reaches buttons that lie over it.</summary>
    public void SetUIFade(UIClassBase? uiFade) => _uiFade = uiFade;

    public void Dispose()
    {
        _watch?.Dispose();
        _watch = null;
    }

    internal static Vector2 CenterOf(SceneObject part) =>
        part.Transform.ToWorld(new Vector3(part.Rect.LocalRect.Center, 0)).AsVector2();

    /// <summary>Whether it came up by itself while the keys of that action were pressed on.</summary>
    internal static bool IsUnseen(IHeeded? button, string action) => button?.Heed is Heed.Unasked or Heed.Decision
        && World.Current.Input.Actions.WasPressedOn(action, button.Heed == Heed.Unasked ? button : null);

    internal static bool IsUncovered(SceneObject tagged)
    {
        if (!tagged.IsActive || tagged.Transform is not RectTransform) return false;

        // What is hit may be a part of it, such as a button's picture.
        return HitsOn(tagged) is [var top, ..] && top.Object.IsWithin(tagged);
    }

    /// <summary>All that takes touches at its centre, from the top.</summary>
    private static List<PointerHit> HitsOn(SceneObject part)
    {
        var hits = new List<PointerHit>();
        part.World.Pointers.FindAt(CenterOf(part), hits);
        return hits;
    }

    private void Watch()
    {
        if (!Enable && dialogs.OpenCount == 0) return;
        if (!_world.Input.Actions.WasPressed("Back") || _world.RealClock.Time < _deafUntil) return;
        _deafUntil = _world.RealClock.Time + TimeInterval;
        if (Press(Tag) || Press(LowTag) || !Enable) return;
        // Also where only the sign on it does, because the server is waited for.
        if (_uiFade is { IsRunning: true, Object: var cover } && HitsOn(cover).Exists(hit => hit.Object.IsWithin(cover)))
            return;

        var screen = _world.Scenes.All<IBackKeyScreen>().LastOrDefault(state => state is Component { IsRunning: true });
        if (screen is not null && !_isAsking) Answer(screen.BackKeyAnswer).Forget("The back key");
    }

    /// <summary>
    /// A tagged object that is no button swallows the key, and so does what came up by itself while it is pressed on.
    /// </summary>
    private bool Press(string tag) => _world.Scenes.All<Component>()
        .Select(component => component.Object).Distinct()
        .Where(tagged => tagged.Tag == tag && IsUncovered(tagged))
        .ToArray()
        .Any(tagged => IsUnseen(tagged.Get<IHeeded>()) || (tagged.Get<IBackKeyTarget>()?.TryPress() ?? true));

    private bool IsUnseen(IHeeded? button) => IsUnseen(button, "Back") && !(_isAsking && dialogs.OpenCount == 1);

    private async Task Answer(BackKeyAnswer answer)
    {
        _isAsking = true;
        _world.Pointers.ForgetClicks();
        try
        {
            if (answer == BackKeyAnswer.NotSupported)
                await dialogs.AlertAsync("General.Confirm", "General.BackKeyUnsupported", "General.Close");
            else if (answer == BackKeyAnswer.AskToQuit && await Ask("Other.ApplicationQuit"))
                _world.App.Quit();
            else if (answer == BackKeyAnswer.AskToGoToTitle && await Ask("Other.BackToTitleConfirm"))
                _world.Messages.Publish(new OutGameTransition(UIIndex.Title));
        }
        finally
        {
            _isAsking = false;
        }
    }

    private Task<bool> Ask(string question) =>
        dialogs.OpenAsync("General.Confirm", question, "General.Yes", "General.No");
}
