using System.Runtime.CompilerServices;

namespace Tarnel.Battle;

/// <summary>Repeats the stretch of its clip by setting the player's time back.</summary>
public abstract class RepeatingBehaviour<TClip> : CustomBehaviour<TClip> where TClip : TrackClip
{
    /// <summary>Closing so early, no frame looks past the end, where the next clips would begin.</summary>
    private const double FramesAhead = 1.5;

    private const double Tiny = 1e-6;

    protected abstract bool Repeats { get; }

    /// <summary>Whether the stretch is to be left at once, wherever the player is in it.</summary>
    protected virtual bool IsOver => false;

    /// <summary>Seconds that were played inside it.</summary>
    protected virtual float ElapsedTime { get; set; }

    protected override void OnStart() => ElapsedTime = 0;

    protected override void BeforeFrame()
    {
        if (IsOver)
        {
            Player.Time = Clip.End;
            OnOver();
            return;
        }
        if (Player.Speed > 0) ElapsedTime += (float)Player.Delta;
        if (Repeats && Player.Time + FramesAhead * Player.Delta * Player.Speed > Clip.End) Player.Time = Clip.Start;
    }

    // A long frame may have overshot the end; who set the time there meant to leave.
    protected override void OnEnd()
    {
        if (Repeats && !IsOver && Player.Time > Clip.End && Player.FrameStart < Clip.End - Tiny)
            Player.Time = Clip.Start;
    }

    protected virtual void OnOver() { }
}

/// <summary>Repeats until the unit's state clears the clip's condition.</summary>
public sealed class LoopTrack : CustomTrack<LoopClip>;

public sealed class LoopClip : CustomClip<LoopBehaviour>
{
    [Field] public bool Condition { get; set; } = true;
}

public sealed class LoopBehaviour : RepeatingBehaviour<LoopClip>
{
    protected override bool Repeats => Settings.Condition;
}

public abstract class TimedLoopClip<TBehaviour> : CustomClip<TBehaviour> where TBehaviour : ClipBehaviour, new()
{
    /// <summary>Without it the stretch plays once, and is cut short if the time runs out first.</summary>
    [Field] public bool Condition { get; set; } = true;

    /// <summary>Seconds.</summary>
    [Field] public float Time { get; set; }
}

/// <summary>Repeats for a time that all who play the same timeline use up together.</summary>
public sealed class LoopByTimeTrack : CustomTrack<LoopByTimeClip>;

public sealed class LoopByTimeClip : TimedLoopClip<LoopByTimeBehaviour>
{
    // The copies of a clip share it.
    internal StrongBox<float> Elapsed { get; } = new();
}

public sealed class LoopByTimeBehaviour : RepeatingBehaviour<LoopByTimeClip>
{
    protected override bool Repeats => Settings.Condition;
    protected override bool IsOver => ElapsedTime >= Settings.Time;
    protected override float ElapsedTime { get => Settings.Elapsed.Value; set => Settings.Elapsed.Value = value; }
}

/// <summary>Repeats for a time of its own.</summary>
public sealed class LoopByTime2Track : CustomTrack<LoopByTime2Clip>;

public sealed class LoopByTime2Clip : TimedLoopClip<LoopByTime2Behaviour>;

public sealed class LoopByTime2Behaviour : RepeatingBehaviour<LoopByTime2Clip>
{
    protected override bool Repeats => Settings.Condition;
    protected override bool IsOver => ElapsedTime >= Settings.Time;
}

/// <summary>Repeats until another enemy's <see cref="LoopEndSignal"/> gives its number, or its time is up.</summary>
public sealed class LoopUntilEndSignalTrack : CustomTrack<LoopUntilEndSignalClip>;

public sealed class LoopUntilEndSignalClip : TimedLoopClip<LoopUntilEndSignalBehaviour>, INeedsOnUnit
{
    [Field] public int Signal { get; set; }

    public LoopEndReceiver? Receiver { get; private set; }

    public void Prepare(TimelineAnimator animator) => Receiver = animator.Receivers.GetOrAdd<LoopEndReceiver>();
}

public sealed class LoopUntilEndSignalBehaviour : RepeatingBehaviour<LoopUntilEndSignalClip>
{
    private bool _endSignalReceived;

    protected override bool Repeats => Settings.Condition;
    protected override bool IsOver => _endSignalReceived || ElapsedTime >= Settings.Time;

    protected override void OnStart()
    {
        base.OnStart();
        _endSignalReceived = false;
        Settings.Receiver?.OnReceiveSignalCallbacks += OnReceiveSignal;
    }

    protected override void OnStop() => Settings.Receiver?.OnReceiveSignalCallbacks -= OnReceiveSignal;

    private void OnReceiveSignal(int signal) => _endSignalReceived |= IsActive && signal == Settings.Signal;
}

/// <summary>A sound that lasts as long as its clip.</summary>
public sealed class LoopSeTrack : CustomTrack<LoopSeClip>;

public sealed class LoopSeClip : CustomClip<LoopSeBehaviour>
{
    [Refers(Referent.Cue)] public string CueName { get; set; } = "";
}

public sealed class LoopSeBehaviour : CustomBehaviour<LoopSeClip>
{
    private ISoundHandler? _soundHandler;

    protected override void OnBegin() => _soundHandler = SoundManager.Instance.Play(Settings.CueName);
    protected override void OnEnd() => _soundHandler?.Dispose();
}
