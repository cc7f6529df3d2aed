namespace Tarnel.Engine.Clips;

/// <summary>
/// Plays named clips on its object and what is below it. Several play at once on layers. A property that no present
/// clip moves belongs to the game.
/// </summary>
public sealed class ClipPlayer : Component
{
    private readonly List<ClipSlot> _slots = [];
    private readonly List<ClipLayer> _layers = [];
    private readonly Dictionary<Clip, BoundTrack[]> _bound = [];
    private MixedPose? _pose;
    private long _step;

    /// <summary>The clips that are written for this object.</summary>
    [Field] internal List<Clip> Clips { get; set; } = [];

    /// <summary>Clips that it shares with others; its own come first.</summary>
    [Field] public List<ClipSet> Sets { get; set; } = [];

    /// <summary>The clip that begins whenever the object is shown.</summary>
    [Field] public string Auto { get; set; } = "";

    /// <summary>The speed of all layers.</summary>
    [Field] public float Speed { get; set; } = 1;

    /// <summary>The time that it follows; without one its object's.</summary>
    public Clock? Clock { get; set; }

    public IEnumerable<string> Names =>
        Clips.Concat(Sets.SelectMany(set => set.Clips)).Select(clip => clip.Name).Distinct();

    internal bool IsListed { get; set; }

    public bool Has(string clip) => Find(clip) is not null;

    public Clip? Find(string name) =>
        Clips.Find(clip => clip.Name == name)
        ?? Sets.SelectMany(set => set.Clips).FirstOrDefault(clip => clip.Name == name);

    public ClipLayer Layer(int layer = 0)
    {
        while (_layers.Count <= layer) _layers.Add(new ClipLayer(this, _slots));
        return _layers[layer];
    }

    /// <summary>
    /// Begins a clip; its first values are there at once. Where there is no such clip, or the object is hidden, it ends
    /// inside this call.
    /// </summary>
    /// <param name="fade">Seconds in which the present values pass into the clip's.</param>
    /// <param name="from">Where it begins, as a part of its length.</param>
    /// <param name="layer">Another layer than the clip's own.</param>
    public ClipRun Play(string name, float fade = 0, float from = 0, int? layer = null)
    {
        if (Find(name) is not { } clip)
        {
            ClipMethods.CallEnd(this, name, null);
            return default;
        }
        var on = Layer(layer ?? clip.Layer);
        var isHidden = !IsRunning && !clip.Loops;
        on.Begin(clip, Bind(clip), isHidden ? clip.Length : clip.Length * from, isHidden ? 0 : fade);
        _pose?.Begin(null, 0);
        Evaluate();
        var run = new ClipRun(on);
        if (isHidden) on.Call();
        else Wake();
        return run;
    }

    /// <summary>
    /// Shows clips at times that the caller keeps, over all layers, until it ends that or a clip is played. With less
    /// than 1 of weight in all, the layers show through.
    /// </summary>
    /// <param name="carried">How much still counts of what was there when this owner took over.</param>
    public void Pose(object owner, ReadOnlySpan<WeightedClip> clips, float carried = 0)
    {
        (_pose ??= new MixedPose(_slots)).Begin(owner, carried);
        foreach (var (clip, time, weight) in clips) _pose.Add(Bind(clip), clip.Wrap(time), weight);
        Evaluate();
    }

    /// <summary>
    /// Gives way to what plays below; where nothing does, the pose stays. False if another has taken over.
    /// </summary>
    public bool EndPose(object owner)
    {
        if (_pose?.Owner != owner) return false;
        if (IsBusy) Pose(owner, []);
        return true;
    }

    /// <summary>Leaves everything as it stands.</summary>
    public void Stop()
    {
        foreach (var layer in _layers) layer.Stop();
    }

    /// <summary>Puts everything back to where it was before the clips moved it.</summary>
    public void Rewind()
    {
        foreach (var layer in _layers) layer.Clear();
        _pose?.Begin(null, 0);
        Evaluate();
    }

    /// <summary>Works out all values without moving the time on.</summary>
    public void Evaluate() => Update(0);

    /// <summary>Moves all layers on by some time and calls what they pass, as each frame does.</summary>
    public void Advance(float seconds)
    {
        Update(seconds * Speed);
        // A call may add a layer.
        for (var i = 0; i < _layers.Count; i++) _layers[i].Call();
        foreach (var layer in _layers) layer.Settle();
    }

    protected override void OnEnable()
    {
        if (Auto.Length > 0) Play(Auto);
        Wake();
    }

    protected override void OnDisable()
    {
        foreach (var layer in _layers) layer.Finish();
    }

    /// <summary>Has it stepped each frame as long as something moves.</summary>
    internal void Wake()
    {
        if (!IsListed && IsRunning && IsBusy) World.Clips.Add(this);
    }

    internal bool IsBusy
    {
        get
        {
            foreach (var layer in _layers)
            {
                if (layer.IsBusy) return true;
            }
            return false;
        }
    }

    internal void StepFrame() => Advance((Clock ?? Object.Clock).Delta);

    internal void Write(int index)
    {
        var slot = _slots[index];
        if (slot.Step == _step) return;
        slot.Step = _step;
        var value = slot.Rest;
        foreach (var layer in _layers) value = layer.Cover(index, value);
        slot.Write(_pose?.Cover(index, value) ?? value);
    }

    private void Update(float delta)
    {
        _step++;
        foreach (var layer in _layers) layer.Update(delta);
        foreach (var layer in _layers) layer.Write();
        _pose?.Write(this);
    }

    /// <summary>Finds what a clip moves. A part that this object doesn't have is left out.</summary>
    private BoundTrack[] Bind(Clip clip) => _bound.TryGetValue(clip, out var tracks) ? tracks : BindAnew(clip);

    private BoundTrack[] BindAnew(Clip clip)
    {
        var found = new List<BoundTrack>();
        foreach (var track in clip.Tracks)
        {
            if (track.FindPart(Object) is not { } part) continue;
            World.Guard(this, $"The clip {clip}", () =>
                found.Add(new BoundTrack(track.Curve, SlotOf(part, track), track.Property == "move")));
        }
        return _bound[clip] = [.. found];
    }

    private int SlotOf(SceneObject part, ClipTrack track)
    {
        var property = track.Property == "move" ? "at" : track.Property;
        var index = _slots.FindIndex(slot => slot.Part == part && slot.Property == property);
        if (index >= 0) return index;
        _slots.Add(new ClipSlot(part, property, ClipTarget.Find(part, track.Source, property)));
        return _slots.Count - 1;
    }
}
