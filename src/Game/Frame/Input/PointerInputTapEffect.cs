/*
 * Turns the readings of the two touches into sparks for holding, sliding, swiping and tapping.
 * Update looks up the controller's controls and, when they have changed, binds to their events. A
 * press starts the touch's PointerInfo in OnStarted; Process then feeds it with readings and
 * passes it to OnMove or OnLift. The hold and slide effects are shared by both touches, so a lift
 * clears them only when neither is pressed.
 */
namespace Tarnel;

/// <summary>Answers every touch with sparks, also those that the user interface takes.</summary>
public sealed class PointerInputTapEffect : Component, IUpdate
{
    private const string Address = "parts/TapEffect";

    [Field] private readonly SparkEffect _tapEffect = null!;
    [Field] private readonly SparkEffect _swipeEffect = null!;
    [Field] private readonly SparkEffect _slideEffect = null!;
    [Field] private readonly SparkEffect _holdEffect = null!;

    private readonly PointerInfo _first = new();
    private readonly PointerInfo _second = new();
    private PointerControls? _controls;

    /// <summary>In pixels of the screen, as is the length of a flick.</summary>
    [Field] public float TapRadius { get; set; }
    [Field] public float FlickLimitTime { get; set; }
    [Field] public float FlickLength { get; set; }

    /// <summary>Without anybody whom gestures steer there are no trails, and every release is a tap.</summary>
    public bool OutGameMode { get; private set; }

    /// <summary>The one that <see cref="OpenAsync"/> made.</summary>
    public static PointerInputTapEffect? Instance => World.Current.Scenes.All<PointerInputTapEffect>().FirstOrDefault();

    /// <summary>Lays the effect over everything for the rest of the run, unless it is there.</summary>
    public static async Task<PointerInputTapEffect> OpenAsync(AssetStore assets)
    {
        using var asset = assets.Load<Template>(Address);
        var template = await asset;
        // Instance is asked only after the wait, so of two overlapping calls the second finds what
        // the first has created.
        return Instance ?? template.Create().Get<PointerInputTapEffect>()!;
    }

    public void Update()
    {
        Bind();
        // Without a controller _controls is null and the pattern fails, so a touch that was held
        // is let go then too.
        if (!(_first.IsPress || _second.IsPress) || _controls is { Touch0.IsPressed: true } or { Touch1.IsPressed: true })
            return;
        // The controller has forgotten the touch, and won't tell of its end.
        DefaultLogger.Log($"[{nameof(PointerInputTapEffect)}] Force Release");
        OnRelease();
    }

    protected override void OnDisable()
    {
        Unbind();
        OnRelease();
    }

    private void Bind()
    {
        var controls = InputController.Instance?.PointerControls;
        if (controls == _controls) return;
        // Must come before _controls is replaced, for Unbind takes its handlers off the controls
        // stored there.
        Unbind();
        if (controls is null) return;
        _controls = controls;
        OnRelease();
        foreach (var touch in new[] { controls.Touch0, controls.Touch1 })
        {
            touch.Started += OnStarted;
            touch.Performed += Process;
            touch.Canceled += Process;
        }
        DefaultLogger.Log($"[{nameof(PointerInputTapEffect)}] SetUp");
    }

    private void Unbind()
    {
        if (_controls is null) return;
        foreach (var touch in new[] { _controls.Touch0, _controls.Touch1 })
        {
            touch.Started -= OnStarted;
            touch.Performed -= Process;
            touch.Canceled -= Process;
        }
        _controls = null;
    }

    private void OnStarted(PointerInput reading)
    {
        var info = InfoOf(reading);
        // Started comes before the Performed of the same press, so Process finds IsPress set.
        info.Start(reading.Position, World.RealClock.Time);
        OutGameMode = InputController.Instance is not { HasClients: true };
        if (info == _first) _holdEffect.Play(reading.Position);
    }

    private void Process(PointerInput reading)
    {
        var info = InfoOf(reading);
        // A touch that was already down at binding, or was let go by force, is ignored until its
        // next press.
        if (!info.IsPress) return;
        info.Update(reading, World.RealClock.Time);
        if (info.IsPress) OnMove(info);
        else OnLift(info);
    }

    private void OnMove(PointerInfo info)
    {
        if (OutGameMode)
        {
            _holdEffect.Play(info.Position);
        }
        else if (info == _first && TapRadius < info.FarDistance && info.Duration > FlickLimitTime)
        {
            // FarDistance never shrinks during a press, so the trail stays even when the finger
            // returns to its start.
            _slideEffect.Play(info.StartPosition, info.Position);
            // Not cleared, so sparks already in the air burn out by themselves.
            _holdEffect.Stop();
        }
    }

    private void OnLift(PointerInfo info)
    {
        // With a FlickLimitTime of 0.2, a FlickLength of 100 and a TapRadius of 30, 150 pixels in
        // 0.1 seconds is a swipe, 10 pixels is a tap, and 150 pixels in 0.3 seconds is neither.
        var isSwipe = !OutGameMode && info.Duration < FlickLimitTime && info.FarDistance > FlickLength;
        if (isSwipe) _swipeEffect.Play(info.StartPosition, info.Position);
        else if (OutGameMode || info.FarDistance < TapRadius) _tapEffect.Play(info.Position);
        if (!_first.IsPress && !_second.IsPress) OnRelease();
    }

    private void OnRelease()
    {
        // Also called without a reading, hence the direct reset. The tap and swipe effects aren't
        // stopped, so their bursts can finish.
        _first.IsPress = _second.IsPress = false;
        _holdEffect.Stop(clear: true);
        _slideEffect.Stop(clear: true);
    }

    private PointerInfo InfoOf(PointerInput reading) => reading.Device == InputDeviceType.TOUCH_0 ? _first : _second;

    private sealed class PointerInfo
    {
        private double _startTime;

        public bool IsPress { get; set; }
        public Vector2 StartPosition { get; private set; }
        public Vector2 Position { get; private set; }
        public float FarDistance { get; private set; }
        public double Duration { get; private set; }

        public void Start(Vector2 position, double time)
        {
            // Duration keeps its old value here; the Performed of the same press renews it before
            // it is read.
            IsPress = true;
            StartPosition = Position = position;
            (FarDistance, _startTime) = (0, time);
        }

        public void Update(PointerInput reading, double time)
        {
            IsPress = reading.Contact;
            // A release keeps the last position of the press, so taps and swipes end there.
            if (IsPress) Position = reading.Position;
            FarDistance = Math.Max(FarDistance, Vector2.Distance(StartPosition, Position));
            Duration = time - _startTime;
        }
    }
}
