using Tarnel.Engine.Input;

namespace Tarnel.Engine.Ui;

/// <summary>Turns what the player's pointers do into events of the objects under them.</summary>
public sealed class PointerEvents
{
    private readonly World _world;
    private readonly List<Pointer> _pointers = [];
    private readonly List<PointerHit> _hits = [];

    internal PointerEvents(World world)
    {
        _world = world;
        Sources = [world.Canvases];
    }

    /// <summary>
    /// Where things to touch are looked for; what an earlier one finds lies above the finds of later ones.
    /// </summary>
    public List<IHitSource> Sources { get; }

    /// <summary>How far a pressed pointer moves before it drags, in pixels of a picture that is 1080 high.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>
    /// Whether a press or a drag belongs to the user interface, so that no gesture of the game takes it too.
    /// </summary>
    public bool IsHolding => _pointers.Exists(static p => p.IsHeld);

    /// <summary>
    /// Whether a press of this frame landed on something, even if its release came in the same frame.
    /// </summary>
    public bool TookPress { get; private set; }

    public bool Holds(int id) => Find(id) is { IsHeld: true };

    /// <summary>What lies under a pointer; nothing for one that has not been seen.</summary>
    public SceneObject? Over(int id = PointerSample.Mouse) => Find(id)?.Over;

    /// <summary>Whether a click there would be dropped now, as the second half of a double click.</summary>
    public bool Drops(Vector2 place) => Find(PointerSample.Mouse)?.IsSecondHalf(Hit(place), place) == true;

    /// <summary>Whether what lies there takes a click only once the mouse has moved, or paused.</summary>
    public bool WantsHeed(Vector2 place) =>
        Find(PointerSample.Mouse)?.ClickingOn.FindUnheeded(Hit(place).Object, place) is not null;

    /// <summary>
    /// For what has been asked for without a click, or is pointed at: it takes the next one, wherever that is.
    /// </summary>
    public void ForgetClicks()
    {
        foreach (var pointer in _pointers) pointer.ClickingOn.Forget();
    }

    /// <summary>For what has lain below a cover until now, and could be seen there for so many seconds.</summary>
    public void Uncover(double seenFor)
    {
        foreach (var pointer in _pointers)
            pointer.ClickingOn.Look(Hit(pointer.Position).Object, pointer.Position, seenFor);
    }

    /// <summary>Whether two places are less than so many drag thresholds apart.</summary>
    internal bool AreNear(Vector2 a, Vector2 b, float thresholds = 1) =>
        Vector2.Distance(a, b) < thresholds * DragThreshold * _world.Screen.Size.Y / 1080;

    /// <summary>Lists what takes touches at a point of the screen, topmost first.</summary>
    public void FindAt(Vector2 point, List<PointerHit> hits)
    {
        foreach (var source in Sources) source.FindAt(point, hits);
    }

    /// <summary>Ends every press and drag as cancelled.</summary>
    public void Reset()
    {
        foreach (var pointer in _pointers.ToArray()) End(pointer, cancelled: true);
    }

    internal void Step()
    {
        TookPress = false;
        foreach (var pointer in _pointers) pointer.DropLost();
        var frame = _world.Input.Frame;
        for (var i = 0; i < frame.Pointers.Count; i++) Take(frame.Pointers[i]);
        // Also under a pointer that rests, things come and go.
        for (var i = 0; i < _pointers.Count; i++) _pointers[i].Move(Hit(_pointers[i].Position));
        if (frame.Scroll != default && Find(PointerSample.Mouse) is { } mouse) mouse.Scroll(frame.Scroll);
    }

    private void Take(PointerSample sample)
    {
        // The game alone reads the other buttons of a mouse.
        if (sample.Button != 0) return;
        var pointer = Find(sample.Id) ?? Add(sample);
        // All movements of a frame are one, unless a press or a release comes between them.
        if (sample.Phase != PointerPhase.Move && pointer.HasMoved) pointer.Move(Hit(pointer.Position));
        pointer.Position = sample.Position;
        if (sample.Phase == PointerPhase.Move) return;
        pointer.Move(Hit(sample.Position));
        if (sample.Phase == PointerPhase.Down)
        {
            TookPress |= pointer.Press();
            return;
        }
        End(pointer, cancelled: sample.Phase == PointerPhase.Cancel);
    }

    private void End(Pointer pointer, bool cancelled)
    {
        pointer.Release(cancelled);
        // A lifted finger is nowhere; a mouse stays where it is.
        if (pointer.Id == PointerSample.Mouse) return;
        pointer.Leave();
        _pointers.Remove(pointer);
    }

    private PointerHit Hit(Vector2 position)
    {
        _hits.Clear();
        FindAt(position, _hits);
        return _hits.Count > 0 ? _hits[0] : default;
    }

    private Pointer? Find(int id)
    {
        foreach (var pointer in _pointers)
        {
            if (pointer.Id == id) return pointer;
        }
        return null;
    }

    private Pointer Add(PointerSample sample)
    {
        var pointer = new Pointer(_world, sample.Id, sample.Position);
        _pointers.Add(pointer);
        return pointer;
    }
}
