namespace VkoUI;

/// <summary>
/// Lets a key give the usual answer to what stands on the screen: the button that is tagged for it, or the way out of a
/// window that offers nothing more. A question with two answers has a usual one only where its button is tagged.
/// </summary>
public sealed class AnswerKeyPresenter : IDisposable
{
    public const string Tag = "AnswerKey";

    private const string Action = "Answer";

    /// <summary>Whoever reads on fast doesn't answer what has only just opened.</summary>
    private const double TimeInterval = 0.5;

    private readonly World _world = World.Current;
    private IDisposable? _watch;
    private double _deafUntil;

    /// <summary>Says whether the key presses this button, which has no other tag.</summary>
    public static void Mark(XIUIButton button, bool isUsual) => button.Object.Tag = isUsual ? Tag : "";

    public void Initialize() => _watch ??= _world.On(FramePhase.Input, Watch);

    public void Dispose()
    {
        _watch?.Dispose();
        _watch = null;
    }

    private void Watch()
    {
        if (!_world.Input.Actions.WasPressed(Action) || _world.RealClock.Time < _deafUntil) return;
        var buttons = _world.Scenes.All<VkoUIButton>().Where(button => button is { IsRunning: true, IsEnabled: true });
        if (buttons.FirstOrDefault(IsUsualAnswer) is not { } answer) return;
        _deafUntil = _world.RealClock.Time + TimeInterval;
        var isUnseen = AndroidBackKeyPresenter.IsUnseen(answer, Action);

        // The same press must not go on to what lies below.
        _world.Input.Frame.Keys.Clear();
        if (isUnseen) return;
        answer.Tap(AndroidBackKeyPresenter.CenterOf(answer.Object));
    }

    private static bool IsUsualAnswer(VkoUIButton button) =>
        (button.Object.Tag == Tag || button.Object.Tag == AndroidBackKeyPresenter.Tag && IsOnlyAnswer(button))
        && AndroidBackKeyPresenter.IsUncovered(button.Object);

    /// <summary>Whether the way out is what the screen is there for, or all that a window offers.</summary>
    private static bool IsOnlyAnswer(VkoUIButton button) => button is UIButton { IsMain: true }
        || button.Object.GetAbove<XIUIModalWindow>() is { } window && window.closeButton.button != button
        && !window.Object.GetBelow<UIButton>().Any(other => other.IsMain && other.Object.IsActive);
}
