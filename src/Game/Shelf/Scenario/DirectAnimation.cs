namespace Tarnel;

/// <summary>A clip of a figure, by the name under which it is asked for.</summary>
public sealed record DirectAnimationState(string Name, string Clip);

/// <summary>Holds the figure on its object at a time of one of its clips, which is set by hand.</summary>
public sealed class DirectAnimation : Component
{
    private Clip? _clip;

    [Field] public List<DirectAnimationState> animationStateContainer { get; set; } = [];

    public string animationName { get; private set; } = "";

    private ClipPlayer Clips => field ??= Object.GetOrAdd<ClipPlayer>();

    public int FindIndex(string name) => animationStateContainer.FindIndex(state => state.Name == name);
    public float GetDuration() => (float)(_clip?.Length ?? 0);

    public void SetAnimation(int index)
    {
        var state = animationStateContainer[index];
        (animationName, _clip) = (state.Name, Clips.Find(state.Clip));
        SetTime(0);
    }

    /// <summary>An unknown name changes nothing.</summary>
    public void SetAnimation(string name)
    {
        if (FindIndex(name) is >= 0 and var index) SetAnimation(index);
    }

    public void SetTime(float seconds)
    {
        if (_clip is not null) Clips.Pose(this, [new WeightedClip(_clip, seconds, 1)]);
    }

    protected override void OnDisable() => Get<ClipPlayer>()?.EndPose(this);
}

/// <summary>Moves the time of the <see cref="DirectAnimation"/> beside it.</summary>
public sealed class DirectAnimationPlayer : Component, IUpdate
{
    [Field] public float time { get; set; }
    [Field] public bool autoPlay { get; set; }
    [Field] public bool loop { get; set; }

    /// <summary>Shows another moment in each frame.</summary>
    [Field] public bool random { get; set; }

    public void SetAnimation(string name)
    {
        time = 0;
        Get<DirectAnimation>()?.SetAnimation(name);
    }

    public void Update()
    {
        if (Get<DirectAnimation>() is not { } animation) return;
        var duration = animation.GetDuration();
        if (autoPlay && (time += Object.Clock.Delta) > duration) time = loop ? 0 : duration;
        if (random) time = World.Current.Chance.NextSingle() * duration;
        animation.SetTime(time);
    }

    protected override void OnStart()
    {
        if (Get<DirectAnimation>() is { animationStateContainer: [_, ..], animationName: "" } animation)
            animation.SetAnimation(0);
    }
}
