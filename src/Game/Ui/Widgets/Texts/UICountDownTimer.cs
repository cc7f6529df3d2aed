using System.Globalization;
using R3;

namespace VkoUI;

/// <summary>Shows seconds that count down or up, and calls back at 0.</summary>
public sealed class UICountDownTimer : Component
{
    private Action? _onCompletedCallback;
    private IDisposable? _count;

    [Field] private TextLabel? _text;

    /// <summary>The running count, for others to listen to.</summary>
    public Observable<long> countDown { get; private set; } = Observable.Empty<long>();

    /// <summary>A number each second, the first one at once, for as long as they are above 0.</summary>
    public static Observable<long> CreateCountDownStream(long time, bool isCountDown) =>
        Observable.Interval(TimeSpan.FromSeconds(1)).Prepend(Unit.Default)
            .Select((_, ticks) => isCountDown ? time - ticks : time + ticks)
            .TakeWhile(seconds => seconds > 0);

    public void SetOnCompletedCallback(Action? callback) => _onCompletedCallback = callback;

    /// <summary>Takes the place of a count that still runs.</summary>
    public void StartCountDown(long time, bool isCountDown)
    {
        _count?.Dispose();
        var shared = CreateCountDownStream(time, isCountDown).Publish();
        countDown = shared;
        _count = Disposable.Combine(shared.Subscribe(Show, _ => End()), shared.Connect());
    }

    protected override void OnDestroy() => _count?.Dispose();

    private void Show(long seconds) =>
        (_text ??= Get<TextLabel>())?.Text = seconds.ToString(CultureInfo.InvariantCulture);

    private void End()
    {
        Show(0);
        _onCompletedCallback?.Invoke();
    }
}
