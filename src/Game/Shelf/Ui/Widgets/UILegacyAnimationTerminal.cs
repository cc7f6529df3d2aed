using ClipState = VkoUI.UILgcyAnimationClipData.State;

namespace VkoUI;

/// <summary>
/// Plays the clips of its object singly, in sequences or together, tells when each starts and completes, and pauses
/// and ends them all at once. A clip that loops is complete after one round.
/// </summary>
public sealed class UILegacyAnimationTerminal : Component, IUpdate
{
    private readonly List<UILgcyAnimationClipData> _singles = [];
    private readonly List<UILegacyAnimationProvide> _groups = [];

    /// <summary>Each clip that has played keeps a layer of the player, the latest on top.</summary>
    private readonly List<string> _layers = [];

    public enum State { WAIT, PLAYABLE, PAUSE }

    /// <summary>The lowest layer that it uses.</summary>
    [Field] public int ACTIVE_LAYER { get; set; } = 1;

    public State state { get; private set; }
    public ClipPlayer animation => field ??= Object.GetOrAdd<ClipPlayer>();
    public UILegacyAnimationClipEvent clipEvent { get; } = new();

    /// <summary>A clip that is playing already goes on; one that isn't there is ignored.</summary>
    public void Play(string clipName)
    {
        if (_singles.Exists(clip => clip.name == clipName) || Record(clipName) is not { } clip || !Wake()) return;
        _singles.Insert(0, clip);
        Start(clip, isAnnounced: true);
    }

    public void Play(string clipName, Action? onStartCallback, Action? onCompleteCallback)
    {
        AddCallback(clipName, onStartCallback, onCompleteCallback);
        Play(clipName);
    }

    public void PlayAll()
    {
        foreach (var name in animation.Names) Play(name);
    }

    public void AddCallback(string clipName, Action? onStartCallback, Action? onCompleteCallback)
    {
        AddStartCallback(clipName, onStartCallback);
        AddCompleteCallback(clipName, onCompleteCallback);
    }

    public void AddStartCallback(string clipName, Action? action) => clipEvent.AddDidStartCallback(clipName, action);
    public void AddCompleteCallback(string clipName, Action? action) =>
        clipEvent.AddCompletedCallback(clipName, action);

    public UILegacyAnimationSequenceProvide Sequence(params string[] clipNames) =>
        Keep(new UILegacyAnimationSequenceProvide(this, Records(clipNames)));

    public UILegacyAnimationSyncProvide Sync(params string[] clipNames) =>
        Keep(new UILegacyAnimationSyncProvide(this, [.. Enumerable.Reverse(Records(clipNames))]));

    public void Pause()
    {
        if (state != State.PLAYABLE) return;
        state = State.PAUSE;
        Hold(_singles, isHeld: true);
        _groups.ForEach(group => group.Pause());
    }

    public void Resume()
    {
        if (state != State.PAUSE) return;
        state = State.PLAYABLE;
        Hold(_singles, isHeld: false);
        _groups.ForEach(group => group.Resume());
    }

    /// <summary>Puts all clips and groups at their ends, as complete. Not while it is paused.</summary>
    public void Terminate()
    {
        if (state == State.PAUSE) return;
        var playing = _singles.ToArray();
        _singles.Clear();
        foreach (var clip in playing) SkipToEnd(clip);
        foreach (var group in _groups.ToArray()) group.Terminate();
    }

    /// <summary>For the events of clips.</summary>
    public void OnFinishedAnimation(string clipName) { }

    public void Update()
    {
        if (state != State.PLAYABLE) return;
        // A callback may start or end any of them.
        foreach (var clip in _singles.ToArray())
        {
            if (clip.state != ClipState.PLAY || !RunsOut(clip)) continue;
            _singles.Remove(clip);
            Finish(clip);
        }
        for (var i = 0; i < _groups.Count; i++) _groups[i].Update();
    }

    /// <summary>Whether something may begin.</summary>
    internal bool Wake()
    {
        if (IsDestroyed || state == State.PAUSE) return false;
        state = State.PLAYABLE;
        return true;
    }

    internal void Start(UILgcyAnimationClipData clip, bool isAnnounced)
    {
        (clip.state, clip.elapsedTime) = (ClipState.PLAY, 0);
        PlayOnTop(clip.name);
        if (isAnnounced) clipEvent.RiseCallback(clip.name, UILegacyAnimationClipEvent.State.START);
    }

    /// <summary>Moves its clock on by a frame.</summary>
    internal bool RunsOut(UILgcyAnimationClipData clip)
    {
        clip.elapsedTime += Object.Clock.Delta;
        return !clip.IsPlaying;
    }

    internal void Finish(UILgcyAnimationClipData clip)
    {
        (clip.state, clip.elapsedTime) = (ClipState.DONE, 0);
        clipEvent.RiseCallback(clip.name, UILegacyAnimationClipEvent.State.COMPETED);
    }

    internal void SkipToEnd(UILgcyAnimationClipData clip)
    {
        if (clip.state == ClipState.DONE) return;
        if (clip.state == ClipState.WAIT) PlayOnTop(clip.name);
        LayerOf(clip.name).Seek(clip.endTime);
        Finish(clip);
    }

    internal void Hold(IEnumerable<UILgcyAnimationClipData> clips, bool isHeld)
    {
        foreach (var clip in clips.Where(clip => clip.state == ClipState.PLAY))
        {
            LayerOf(clip.name).Speed = isHeld ? 0 : 1;
        }
    }

    private ClipLayer LayerOf(string name) => animation.Layer(ACTIVE_LAYER + _layers.IndexOf(name));

    private void PlayOnTop(string name)
    {
        if (!_layers.Contains(name)) _layers.Add(name);
        for (var i = _layers.IndexOf(name); i < _layers.Count - 1; i++)
        {
            var above = animation.Layer(ACTIVE_LAYER + i + 1);
            _layers[i] = _layers[i + 1];
            animation.Play(_layers[i], from: above.NormalizedTime, layer: ACTIVE_LAYER + i);
            animation.Layer(ACTIVE_LAYER + i).Speed = above.Speed;
        }
        _layers[^1] = name;
        animation.Play(name, layer: ACTIVE_LAYER + _layers.Count - 1);
    }

    private UILgcyAnimationClipData? Record(string name) =>
        animation.Find(name) is { } clip ? new UILgcyAnimationClipData(name, (float)clip.Length) : null;

    private List<UILgcyAnimationClipData> Records(string[] names) =>
        [.. names.Distinct().Select(Record).OfType<UILgcyAnimationClipData>()];

    private TGroup Keep<TGroup>(TGroup group) where TGroup : UILegacyAnimationProvide
    {
        _groups.Add(group);
        return group;
    }
}
