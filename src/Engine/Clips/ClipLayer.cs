namespace Tarnel.Engine.Clips;

/// <summary>What a player plays on one layer. Higher layers cover lower ones, by their weight.</summary>
public sealed class ClipLayer
{
    // Frames add up in floating point: a clip of 18 frames must end with the 18th.
    private const double Rounding = 1e-6;

    private readonly ClipPlayer _player;
    private readonly LayerPose _pose;
    private double _called;
    private bool _isOutdated;
    private bool _isSettled = true;
    private TaskCompletionSource? _waiting;

    internal ClipLayer(ClipPlayer player, List<ClipSlot> slots)
    {
        _player = player;
        _pose = new LayerPose(slots);
    }

    /// <summary>The present clip: it plays, or it has ended and holds its last values.</summary>
    public Clip? Clip { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since the clip's beginning. Of a loop, all its rounds count.</summary>
    public double Time { get; private set; }

    /// <summary>The time as a part of the clip's length: above 1 once it has ended or begun another round.</summary>
    public float NormalizedTime
    {
        get
        {
            var part = Clip is { Length: > 0 } ? (float)(Time / Clip.Length) : 0;
            return Clip is null || IsPlaying ? part : MathF.Max(part, MathF.BitIncrement(1));
        }
    }

    /// <summary>Below 0 it plays backwards, without calls, and ends at its beginning.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How much it covers what lies below it, from 0 to 1.</summary>
    public float Weight
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _isOutdated = true;
            _player.Evaluate();
        }
    } = 1;

    /// <summary>Counts up with each clip that begins.</summary>
    internal int Run { get; private set; }

    internal bool IsBusy => IsPlaying || _isOutdated || _pose.IsFading;

    /// <summary>Puts the present clip at a time, from which it plays on. What lies before isn't called.</summary>
    public void Seek(double time)
    {
        if (Clip is null) return;
        (Time, _called, IsPlaying) = (time, time, true);
        _player.Evaluate();
        _player.Wake();
    }

    internal Task WaitForEnd() => (_waiting ??= new TaskCompletionSource()).Task;

    internal void Begin(Clip clip, BoundTrack[] tracks, double time, float fadeSeconds)
    {
        Stop();
        Run++;
        (Clip, Time, Speed, IsPlaying) = (clip, time, 1, true);
        // What stands at the very beginning is called too.
        _called = time - 2 * Rounding;
        _pose.Begin(tracks, fadeSeconds);
    }

    /// <summary>Ends it where it is; who waits for its end is told that it won't come.</summary>
    public void Stop()
    {
        IsPlaying = false;
        var waiting = _waiting;
        _waiting = null;
        waiting?.TrySetCanceled();
    }

    internal void Finish()
    {
        if (!IsPlaying || Clip is null or { Loops: true }) return;
        Time = Clip.Length;
        _player.Evaluate();
        Stop();
    }

    internal void Clear()
    {
        Stop();
        (Clip, Time, _isOutdated) = (null, 0, true);
        _pose.Begin([], 0);
    }

    internal void Update(float delta)
    {
        if (!IsBusy) return;
        _isOutdated = true;
        if (IsPlaying) Time += delta * Speed;
        var loop = Clip is { Loops: true, Length: > 0 } ? Clip.Length : 0;
        if (Time < 0) Time += loop > 0 ? loop : -Time;
        _pose.Update((float)(loop > 0 ? Time % loop : Time), delta);
    }

    internal void Write()
    {
        if (!_isOutdated) return;
        (_isOutdated, _isSettled) = (false, false);
        _pose.Write(_player);
    }

    /// <summary>From now on, what it holds can be set by the game.</summary>
    internal void Settle()
    {
        if (_isSettled || IsBusy) return;
        _isSettled = true;
        _pose.Settle();
    }

    internal Vector4 Cover(int slot, in Vector4 below) => Weight <= 0 ? below : _pose.Cover(slot, below, Weight);

    /// <summary>Calls what the clip has passed, then its end. Any call may begin another clip.</summary>
    internal void Call()
    {
        if (Clip is not { } clip || !IsPlaying) return;
        var (run, from) = (Run, _called);
        _called = Time;
        if (clip.Calls.Length > 0 && Speed > 0) CallBetween(clip, from + Rounding, Time + Rounding);
        var hasEnded = Speed < 0 ? Time <= 0 : Time >= clip.Length - Rounding;
        if (hasEnded && !clip.Loops && Run == run && IsPlaying) End(clip);
    }

    private void CallBetween(Clip clip, double from, double to)
    {
        var run = Run;
        var round = clip.Loops && clip.Length > 0 ? Math.Max(0, Math.Floor(from / clip.Length)) : 0;
        for (; round * clip.Length <= to; round++)
        {
            foreach (var call in clip.Calls)
            {
                var time = round * clip.Length + call.Time;
                if (time < from || time >= to) continue;
                ClipMethods.Call(_player, call);
                if (Run != run) return;
            }
            if (!clip.Loops || clip.Length <= 0) return;
        }
    }

    private void End(Clip clip)
    {
        IsPlaying = false;
        var waiting = _waiting;
        _waiting = null;
        ClipMethods.CallEnd(_player, clip.Name, clip);
        waiting?.TrySetResult();
    }
}
