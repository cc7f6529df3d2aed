using Tarnel.Engine.Clips;
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Effects;

/// <summary>A named point of an effect, which follows whatever it is given: a blade, the one who is healed.</summary>
public sealed class BindPoint : Component
{
    public Transform? Target { get; set; }

    internal void Follow()
    {
        if (Target is not { Object.IsDestroyed: false } target) return;
        (Transform.Position, Transform.Rotation) = (target.Position, target.Rotation);
    }
}

/// <summary>
/// Plays the particles, clips, lamps and models below it as one, on its object's clock. Playing is the trigger "Play";
/// a trigger starts and stops the particles that name it and plays the clip of its name.
/// </summary>
public sealed class Effect : Component, ILateUpdate, ITimeFollower
{
    public const string PlayTrigger = "Play";

    private const float LongestStep = 1f / 30;

    // Its clips wait for the effect to advance them.
    private readonly Clock _standing = new("Effect");
    private Particles[] _particles = [];
    private ClipPlayer? _clips;
    private bool _isControlled;

    [Field] public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether it begins again when it has ended.</summary>
    [Field] public bool Loops { get; set; }

    /// <summary>Whether its object goes when it has ended.</summary>
    [Field] public bool RemovesItself { get; set; }

    [Field] public float Speed { get; set; } = 1;

    /// <summary>What all its colours are multiplied by.</summary>
    [Field] public Color Color { get; set; } = Color.White;
    [Field] public float Opacity { get; set; } = 1;

    /// <summary>Raised when its last particle and clip are over; not when it is stopped.</summary>
    public event Action? Ended;

    public bool IsPlaying { get; private set; }
    public bool IsPaused { get; set; }

    /// <summary>Seconds since it began.</summary>
    public double Time { get; private set; }

    /// <summary>The names that mean something to <see cref="Trigger"/>, "Play" first.</summary>
    public IReadOnlyList<string> Triggers => field ??=
    [
        .. Object.GetBelow<Particles>().SelectMany(particles => new[] { particles.On, particles.Until })
            .Concat(Get<ClipPlayer>()?.Names ?? []).Prepend(PlayTrigger).Where(name => name != "").Distinct(),
    ];

    /// <summary>Each is called as its object is.</summary>
    public IReadOnlyList<BindPoint> BindPoints => field ??= [.. Object.GetBelow<BindPoint>()];

    /// <summary>What is below it multiplies its colours by this; nothing of it shows unless it plays.</summary>
    internal Color Shown => IsPlaying ? Color.WithAlpha(Color.A * Opacity) : Color.Clear;

    /// <summary>Has a point follow something, or with nothing stay; false where there is none of that name.</summary>
    public bool Bind(string point, Transform? target)
    {
        var found = BindPoints.FirstOrDefault(candidate => candidate.Object.Name == point);
        found?.Target = target;
        return found is not null;
    }

    /// <summary>Begins from its start.</summary>
    public void Play()
    {
        Stop();
        (IsPlaying, IsPaused, Time) = (true, false, 0);
        Trigger(PlayTrigger);
    }

    /// <summary>Ends at once, with all that is in the air.</summary>
    public void Stop()
    {
        IsPlaying = false;
        foreach (var particles in _particles) particles.Clear();
        _clips?.Rewind();
    }

    /// <summary>False where it doesn't play or has no such trigger.</summary>
    public bool Trigger(string name)
    {
        if (!IsPlaying || !Triggers.Contains(name)) return false;
        foreach (var particles in _particles)
        {
            if (particles.Until == name) particles.End();
            if (particles.On == name) particles.Begin();
        }
        _clips?.Play(name);
        return true;
    }

    /// <summary>Moves on by seconds of its own, as each frame does.</summary>
    public void Advance(float seconds)
    {
        for (; IsPlaying && seconds > 0; seconds -= LongestStep) Step(MathF.Min(seconds, LongestStep));
    }

    void ILateUpdate.LateUpdate()
    {
        if (!IsPaused && !_isControlled) Advance(Object.Clock.Delta * Speed);
    }

    void ITimeFollower.OnControlTimeStart()
    {
        if (!IsPlaying) Play();
        _isControlled = true;
    }

    void ITimeFollower.SetTime(double time)
    {
        if (time * Speed < Time - LongestStep) Play();
        Advance((float)(time * Speed - Time));
    }

    /// <summary>If it is still shown, it runs out on its own clock.</summary>
    void ITimeFollower.OnControlTimeStop() => _isControlled = false;

    protected override void OnCreate()
    {
        _particles = [.. Object.GetBelow<Particles>()];
        _clips = Get<ClipPlayer>();
        _clips?.Clock = _standing;
    }

    protected override void OnEnable()
    {
        // Its clips must run before they can play.
        _clips?.Refresh();
        if (PlaysAtOnce) Play();
    }

    protected override void OnDisable()
    {
        _isControlled = false;
        Stop();
    }

    private void Step(float seconds)
    {
        Time += seconds;
        for (var i = 0; i < BindPoints.Count; i++) BindPoints[i].Follow();
        _clips?.Advance(seconds);
        var goesOn = _clips?.IsBusy ?? false;
        foreach (var particles in _particles)
        {
            particles.Advance(seconds);
            goesOn |= particles.IsAlive;
        }
        if (goesOn) return;
        IsPlaying = false;
        Ended?.Invoke();
        if (Loops && !_isControlled) Play();
        else if (RemovesItself && !IsPlaying) Object.Destroy();
    }
}
