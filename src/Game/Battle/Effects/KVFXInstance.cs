using Tarnel.Engine.Effects;

namespace Tarnel.Battle;

/// <summary>The game's handle on the <see cref="Effect"/> of its object: triggers by number, tint and events.</summary>
public sealed class KVFXInstance : Component, IUpdate
{
    private const int MostTriggers = 32;

    /// <summary>What the last number sets off in any effect, so that it can be ended by one who doesn't know it.</summary>
    private static readonly string[] Endings = ["Release", "UnlockLoop"];

    private uint _kickedTriggerFlags;

    public event Action<SceneObject>? PlayedEvent, StoppedEvent;

    [Field] public float PlaySpeed { get; set; } = 1;

    /// <summary>Frames that it has run already when it is played.</summary>
    [Field] public int StartFrame { get; set; }

    /// <summary>Only told: particles are light, which is the same in any order.</summary>
    [Field] public int DrawLayer { get; set; } = 3;

    public Effect Effect => field ??= Object.GetOrAdd<Effect>();
    public Color Color { get => Effect.Color; set => Effect.Color = value; }
    public float Opacity { get => Effect.Opacity; set => Effect.Opacity = value; }
    public bool IsLoop { get => Effect.Loops; set => Effect.Loops = value; }
    public bool IsPlaying => Effect.IsPlaying;
    public bool Pausing => IsPlaying && Effect.IsPaused;
    public IReadOnlyList<BindPoint> BindPoints => Effect.BindPoints;

    /// <summary>A trigger's number is its place here. Numbers begin at 1, so the first is no trigger.</summary>
    public string[] TriggerName => field ??= ["", .. Effect.Triggers];

    /// <summary>Makes the first effect on or below an object an instance; null where there is none.</summary>
    public static KVFXInstance? In(SceneObject root) =>
        root.GetBelow<Effect>().FirstOrDefault()?.Object.GetOrAdd<KVFXInstance>();

    public static uint GetTriggerFlag(int number) => 1u << (number - 1);

    public void Play()
    {
        _kickedTriggerFlags = 0;
        Update();
        Effect.Play();
        Effect.Advance(StartFrame * World.FrameTime);
        PlayedEvent?.Invoke(Object);
    }

    public void Stop()
    {
        if (!IsPlaying) return;
        Effect.Stop();
        StoppedEvent?.Invoke(Object);
    }

    /// <summary>Holds it, or lets it go on.</summary>
    public void Pause() => Effect.IsPaused = !Effect.IsPaused;

    [Spare] public void FrameSkip(int frames) => Effect.Advance(frames * World.FrameTime);

    /// <summary>A number that is no trigger, such as the -1 of an unknown name, does nothing.</summary>
    public void KickTrigger(int number)
    {
        if (number == MostTriggers && TriggerName.Length <= MostTriggers)
        {
            foreach (var ending in Endings) KickTrigger(ending);
            return;
        }
        if (number is < 1 or > MostTriggers || number >= TriggerName.Length) return;
        _kickedTriggerFlags |= GetTriggerFlag(number);
        Effect.Trigger(TriggerName[number]);
    }

    public void KickTrigger(string? name) => KickTrigger(Array.IndexOf(TriggerName, name));

    [Spare] public bool IsKickedTrigger(int number) => (_kickedTriggerFlags & GetTriggerFlag(number)) != 0;

    public void Update()
    {
        Effect.Speed = PlaySpeed * KVFXSystem.TimeScale;
        // A point takes its target's size too, and so is mirrored with a unit that faces left.
        for (var i = 0; i < BindPoints.Count; i++)
        {
            if (BindPoints[i] is { Target: { Object.IsDestroyed: false } target } point)
                point.Transform.LocalScale = target.WorldScale / Transform.WorldScale;
        }
    }

    protected override void OnCreate() => Effect.Ended += () => StoppedEvent?.Invoke(Object);
}
