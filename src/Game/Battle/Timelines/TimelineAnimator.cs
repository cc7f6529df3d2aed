using Tarnel.Engine.Figures;

namespace Tarnel.Battle;

/// <summary>
/// Plays the timelines of a unit, one at a time, by its object's clock. From its set it makes all that they need: a
/// player for each, the receivers of their markers and the boxes of their hits.
/// </summary>
[UpdateOrder(-100)]
public partial class TimelineAnimator : Component, IAfterAnimation
{
    private const string ReceiverName = "TimelineReceiver";

    private readonly List<Animation> _animations = [];
    private TimelineSet? _built;
    private SceneObject? _players;

    /// <summary>Another set may take its place at any time; the unit then collects its attack triggers anew.</summary>
    [Field] public TimelineSet? Source { get; set; }

    /// <summary>The figure that it poses: the first one below it, unless it is given another.</summary>
    [Field] public Figure? Animator { get; set; }

    /// <summary>Whether an animation ends paused on its last frame, and others are paused instead of stopped.</summary>
    [Field] public bool HoldMode { get; set; } = true;

    /// <summary>Whether it advances its timelines in each frame; otherwise only <see cref="Evaluate"/> does.</summary>
    [Field] public bool ManualUpdate { get; set; } = true;

    public Animation? CurrentAnimation { get; private set; }

    public IReadOnlyList<Animation> Animations
    {
        get
        {
            if (_built != Source) Build();
            return _animations;
        }
    }

    /// <summary>True from a play until the end of that frame's animation.</summary>
    public bool IsChanged { get; private set; }
    public bool IsWarmedUp { get; private set; }
    public bool IsPaused => CurrentAnimation?.Player.IsPlaying != true;
    public bool IsLooped => CurrentAnimation?.Player.Wrap == WrapMode.Loop;
    public double Duration => CurrentAnimation?.Duration ?? 0;
    [Spare] public int AnimationCount => Animations.Count;

    /// <summary>The object whose components get the markers.</summary>
    public SceneObject Receivers => field ??= Object.FindDeep(ReceiverName) ?? new SceneObject(ReceiverName, Object);

    public void WarmUp()
    {
        if (_built != Source) Build();
        IsWarmedUp = true;
    }

    public bool Play(int index) => SetAnimation(index) && Started(0, 1);

    public bool Play(string name, int startClipIndex = 0, float motionSpeed = 1) =>
        SetAnimation(name) && Started(GetClipIndexStartTime(startClipIndex), motionSpeed);

    /// <summary>Starts the current animation and shows its first pose; no marker is passed yet.</summary>
    public void Play(double startTime, float motionSpeed)
    {
        if (CurrentAnimation is not { } current) return;
        // The current one too, so that its tracks begin anew when it follows itself.
        foreach (var animation in _animations)
        {
            if (!animation.Player.IsPlaying) continue;
            if (HoldMode) animation.Player.Pause();
            else animation.Player.Stop();
        }
        current.Player.Time = startTime;
        current.SetMotionSpeed(motionSpeed);
        current.Player.Play();
        IsChanged = true;
        current.Evaluate(0);
    }

    public bool SetAnimation(int index)
    {
        if ((uint)index >= Animations.Count) return false;
        CurrentAnimation = _animations[index];
        return true;
    }

    /// <summary>Without an animation of that id, the present one ends.</summary>
    public bool SetAnimation(string id)
    {
        if (GetAnimation(id) is { } found)
        {
            CurrentAnimation = found;
            return true;
        }
        DefaultLogger.LogWarning($"[Timeline Animator]{id} is not found. index = -1");
        if (HoldMode) Pause();
        else Stop();
        return false;
    }

    public void Pause() => CurrentAnimation?.Player.Pause();
    public void Stop() => CurrentAnimation?.Player.Stop();
    public void SetStartTime(double time) => CurrentAnimation?.Player.Time = time;
    public void SetLoop(bool loop) => CurrentAnimation?.Player.Wrap = loop ? WrapMode.Loop : WrapMode.Hold;
    public void SetRootMotion(bool flag) => Animator?.AppliesRootMotion = flag;
    [Spare] public void SetMotionDirection(bool reverse) => CurrentAnimation?.SetOffsetDirection(reverse);
    [Spare] public void ResetIsChanged() => IsChanged = false;

    public double GetClipIndexStartTime(int clipIndex) =>
        clipIndex > 0 ? CurrentAnimation?.GetClip(clipIndex)?.Start ?? 0 : 0;

    [Spare] public double GetClipIndexEndTime(int clipIndex) => CurrentAnimation?.GetClip(clipIndex)?.End ?? 0;

    public bool HasAnimation(string id) => GetAnimation(id) is not null;

    public string GetAnimationName(int index) => (uint)index < Animations.Count ? _animations[index].Id : "";

    public Animation? GetAnimation(string id)
    {
        for (var i = 0; i < Animations.Count; i++)
        {
            if (_animations[i].Id == id) return _animations[i];
        }
        return null;
    }

    /// <summary>Adds a timeline under an id, in the place of the one that has it.</summary>
    public Animation AddAnimation(string id, Timeline timeline)
    {
        WarmUp();
        Remove(animation => animation.Id == id);
        return Add(id, timeline);
    }

    [Spare] public void ClearAnimation() => Clear([]);

    public void Clear(IReadOnlyCollection<string> exceptIdList)
    {
        WarmUp();
        Remove(animation => !exceptIdList.Contains(animation.Id));
    }

    /// <summary>Every bullet that a marker or a clip of its timelines fires for this unit.</summary>
    public List<long> BulletIds(UnitController unit) =>
    [
        .. Animations.Select(animation => animation.Timeline)
            .SelectMany(timeline => TimelineParts.Of(timeline).OfType<IBullet>())
            .SelectMany(bullet => bullet.BulletIds(unit)).Where(id => id > 0).Distinct(),
    ];

    /// <summary>Advances what plays by seconds, before its speed counts.</summary>
    public void Evaluate(float tick)
    {
        // A marker may start another animation, which then begins with the next frame.
        for (var i = 0; i < _animations.Count; i++)
        {
            if (!_animations[i].Player.IsPlaying) continue;
            _animations[i].Evaluate(tick);
            return;
        }
    }

    void IAfterAnimation.AfterAnimation()
    {
        if (ManualUpdate && Object.Clock.Delta is > 0 and var tick) Evaluate(tick);
        if (HoldMode && CurrentAnimation is { HasEnded: true } ended) ended.Player.Pause();
        IsChanged = false;
    }

    protected override void OnCreate() => WarmUp();

    private bool Started(double startTime, float motionSpeed)
    {
        Play(startTime, motionSpeed);
        return true;
    }

    private void Build()
    {
        Remove(_ => true);
        _built = Source;
        foreach (var timeline in Source?.Timelines ?? []) Add(timeline.Name, timeline);
    }

    private Animation Add(string id, Timeline timeline)
    {
        _players ??= new SceneObject("Animations", Object);
        if (timeline.Tracks.Any(track => track is FigureTrack)) TakeFigure();
        var player = new SceneObject(id, _players)
            .Add<TimelinePlayer>(made => (made.IsManual, made.Source) = (true, timeline));
        var animation = new Animation(id, player, this);
        _animations.Add(animation);
        return animation;
    }

    /// <summary>From now on timelines pose the figure, and the way of its root moves the unit.</summary>
    private void TakeFigure()
    {
        Animator ??= Object.GetBelow<Figure>().FirstOrDefault();
        if (Animator?.Get<ClipPlayer>() is not { } clips || Animator.AppliesRootMotion) return;
        clips.Auto = "";
        clips.Rewind();
        Animator.AppliesRootMotion = true;
        Animator.Object.GetOrAdd<RootMotionController>();
    }

    private void Remove(Predicate<Animation> match)
    {
        foreach (var animation in _animations.FindAll(match)) animation.Discard();
        _animations.RemoveAll(match);
        if (CurrentAnimation is { } current && match(current)) CurrentAnimation = null;
    }
}
