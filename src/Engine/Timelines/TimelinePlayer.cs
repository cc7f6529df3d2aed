namespace Tarnel.Engine.Timelines;

/// <summary>What a player does when its time comes to the end.</summary>
public enum WrapMode
{
    /// <summary>Plays on with the last frame.</summary>
    Hold,
    Loop,
    /// <summary>Stops.</summary>
    None,
}

/// <summary>
/// Plays a timeline, frame by frame with its object's clock or by hand. Tracks find what they act on by their names,
/// so that another timeline can take the place of the first.
/// </summary>
public sealed class TimelinePlayer : Component
{
    [Field] private readonly List<NamedPart> _bindings = [];
    [Field] private readonly List<NamedPart> _references = [];
    private TimelineRun? _run;
    private IDisposable? _step;
    private double _time;
    private double? _duration;
    private double? _followedFrom;
    private bool _isEvaluating;
    private bool _isTimeSet;
    private bool _hasEnded;
    private bool _mustHalt;
    private bool _mustForget;

    /// <summary>The timeline as it was loaded, shared by all who play it.</summary>
    [Field]
    public Timeline? Source
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Timeline = value?.Copy();
            _duration = null;
            Halt(forget: true);
        }
    }

    /// <summary>This player's own copy, free to be changed at any time.</summary>
    public Timeline? Timeline { get; private set; }

    [Field] public WrapMode Wrap { get; set; }

    /// <summary>Whether it advances only by <see cref="Evaluate"/>; markers are then the caller's to send.</summary>
    [Field]
    public bool IsManual
    {
        get;
        set
        {
            field = value;
            Listen(IsRunning);
        }
    }

    /// <summary>Whether it plays as soon as it is enabled.</summary>
    [Field] public bool PlaysAtOnce { get; set; }

    /// <summary>1 is its own pace; below 0 it runs backwards.</summary>
    [Field] public double Speed { get; set; } = 1;

    /// <summary>Raised when it has come to its end, was stopped or was switched off while it played.</summary>
    public event Action? Stopped;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds. It stays at or above the duration when the end has been reached.</summary>
    public double Time
    {
        get => _time;
        set
        {
            _time = value;
            (_isTimeSet, _hasEnded) = (true, false);
        }
    }

    /// <summary>Where it ends: with its timeline, unless another time is set.</summary>
    public double Duration
    {
        get => _duration ?? Timeline?.Length ?? 0;
        set => _duration = value;
    }

    /// <summary>Seconds by which the present frame advances it, before its speed counts.</summary>
    public double Delta { get; private set; }

    /// <summary>The time from which the present frame has run to its own; a jump before it doesn't count.</summary>
    public double FrameStart { get; private set; }

    /// <summary>Plays on from its time; from the beginning when it had come to its end.</summary>
    public void Play()
    {
        if (_hasEnded) Time = 0;
        IsPlaying = true;
    }

    /// <summary>Stands still. What its tracks hold is let go until it plays again.</summary>
    public void Pause()
    {
        IsPlaying = false;
        Halt(forget: false);
    }

    /// <summary>Pauses and goes back to the beginning.</summary>
    public void Stop()
    {
        Time = 0;
        Finish();
    }

    /// <summary>Makes all behaviours anew with the next frame, as after a stop, without a change of time.</summary>
    public void Rebuild() => Halt(forget: true);

    /// <summary>Advances by seconds and shows that frame, also while paused. Called from one of its own callbacks, it
    /// does nothing.</summary>
    public void Evaluate(double delta = 0)
    {
        if (_isEvaluating || Timeline is null) return;
        _isEvaluating = true;
        Delta = delta;
        var time = _time = Wrapped(_time + delta * Speed);
        (FrameStart, _followedFrom) = (_followedFrom ?? time - delta * Speed, null);
        _isTimeSet = false;
        if (_run?.Timeline != Timeline) _run = new TimelineRun(this, Timeline);
        _run.Evaluate(Wrap == WrapMode.Hold && time >= Duration ? Math.BitDecrement(Duration) : time);
        _isEvaluating = false;
        if (IsPlaying && Wrap == WrapMode.None && !_isTimeSet && IsPastEnd) End();
        if (_mustHalt || _mustForget) Halt(_mustForget);
    }

    /// <summary>Goes to a time of an outer timeline, shows that frame and, when that was forward, sends the markers
    /// on the way.</summary>
    public void Follow(double time)
    {
        var from = Time;
        Time = time;
        _followedFrom = Math.Min(from, time);
        Evaluate();
        if (time > from) SendMarkers(from, time);
    }

    /// <summary>
    /// Binds a track, or lets it go with nothing. Any timeline that has a track of that name finds it.
    /// </summary>
    public void Bind(string track, object? to) => NamedPart.Set(_bindings, track, to);

    /// <summary>What a track is bound to.</summary>
    public object? GetBinding(string track) => NamedPart.Find(_bindings, track);

    /// <summary>What a track is bound to, or a component of that type on it.</summary>
    public T? BoundTo<T>(string track) where T : class => NamedPart.As<T>(GetBinding(track));

    /// <summary>Says what a clip means by a name.</summary>
    public void SetReference(string name, object? value) => NamedPart.Set(_references, name, value);

    /// <summary>
    /// What a clip means by a name: what was set for it, else the object of that path below this one.
    /// </summary>
    public T? Resolve<T>(string name) where T : class =>
        NamedPart.As<T>(NamedPart.Find(_references, name) ?? Object.Find(name));

    /// <summary>
    /// Hands all markers of tracks between two times to their receivers: by track, then in their own order.
    /// </summary>
    public void SendMarkers(double from, double to)
    {
        if (Timeline is not { } timeline) return;
        for (var t = 0; t < timeline.Tracks.Count; t++)
        {
            var track = timeline.Tracks[t];
            if (track.Muted) continue;
            for (var m = 0; m < track.Markers.Count; m++)
            {
                if (track.Markers[m].IsPassed(from, to)) Send(track.Markers[m]);
            }
        }
    }

    /// <summary>Hands a marker to every receiver on the object that its track is bound to; one of the timeline itself
    /// to those beside this player.</summary>
    public void Send(Marker marker, object? context = null) =>
        SendTo(marker.Track is { } track ? BoundTo<SceneObject>(track.Name) : Object, marker, context);

    /// <summary>Hands a marker to every receiver on an object.</summary>
    public void SendTo(SceneObject? bound, Marker marker, object? context = null)
    {
        for (var i = 0; i < bound?.Components.Count; i++)
        {
            if (bound.Components[i] is not IMarkerReceiver receiver) continue;
            try
            {
                receiver.OnNotify(this, marker, context);
            }
            catch (Exception e)
            {
                World.Report(receiver, $"Marker {marker}", e);
            }
        }
    }

    protected override void OnEnable()
    {
        Listen(true);
        if (PlaysAtOnce) Play();
    }

    protected override void OnDisable()
    {
        Listen(false);
        Finish();
    }

    /// <summary>A battle has hundreds of manual players, which cost a frame nothing.</summary>
    private void Listen(bool isRunning)
    {
        if (isRunning && !IsManual)
        {
            _step ??= World.On(FramePhase.Animation, Step);
            return;
        }
        _step?.Dispose();
        _step = null;
    }

    private bool IsPastEnd => Speed < 0 ? Time <= 0 : Time >= Duration;

    private void Step()
    {
        if (IsManual || !IsPlaying) return;
        var (from, delta) = (Time, (double)Object.Clock.Delta);

        // A hold that was asked for stops time and markers, and they go on from there when it is raised.
        if (Wrap == WrapMode.Hold && _duration is { } hold && Speed > 0)
            delta = Math.Clamp((hold - from) / Speed, 0, delta);
        Evaluate(delta);
        var to = from + delta * Speed;
        SendMarkers(from, to);
        for (var i = 0; i < Timeline?.Markers.Count; i++)
        {
            if (Timeline.Markers[i].IsPassed(from, to)) Send(Timeline.Markers[i]);
        }
    }

    private double Wrapped(double time)
    {
        if (Wrap != WrapMode.Loop || Duration <= 0) return time;
        time %= Duration;
        return time < 0 ? time + Duration : time;
    }

    private void End()
    {
        _hasEnded = true;
        Finish();
    }

    private void Finish()
    {
        var wasPlaying = IsPlaying;
        IsPlaying = false;
        Halt(forget: true);
        if (wasPlaying) Stopped?.Invoke();
    }

    /// <summary>Inside a frame, it waits for the end of that frame.</summary>
    private void Halt(bool forget)
    {
        if (_isEvaluating)
        {
            _mustHalt = true;
            _mustForget |= forget;
            return;
        }
        (_mustHalt, _mustForget) = (false, false);
        // Its last calls must not begin another frame.
        _isEvaluating = true;
        _run?.Stop();
        if (forget) _run?.Destroy();
        _isEvaluating = false;
    }
}
