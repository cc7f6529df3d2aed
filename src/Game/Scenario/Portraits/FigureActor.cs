using Tarnel.Engine.Figures;

namespace Tarnel;

/// <summary>
/// A figure that plays a part: unarmed, with a motion that it rests in and gestures that it returns from.
/// </summary>
public sealed class FigureActor : Component, IUpdate
{
    public const string Idle = "Normal_QtrFront_Idle", Walk = "Normal_Walk", Run = "Run";

    private const float Blend = 0.18f;

    private string _rest = Idle;
    private (float From, float To) _part;
    private bool _isGesturing;
    private double _gestureEnd;

    public ClipPlayer Clips => field ??= Object.GetOrAdd<ClipPlayer>();

    /// <summary>None for a figure with only its plain face.</summary>
    public AdvCharacterAnimator? Face => Get<AdvCharacterAnimator>();

    /// <summary>What plays now.</summary>
    public string? Motion => Clips.Layer().Clip?.Name;

    public static FigureActor Create(Template figure, SceneObject parent)
    {
        var made = figure.Create(parent);
        made.Get<Figure>()?.Unequip();
        return made.Add<FigureActor>();
    }

    /// <summary>Takes up a motion for as long as no other is asked for; false where it has none of that name.</summary>
    public bool Rest(string motion, float blend = Blend) => Rest(motion, default, blend);

    /// <summary>The same for the seconds of it that go round; an end of 0 is its own.</summary>
    public bool Repeat(string motion, float from, float to)
    {
        if (Clips.Find(motion) is not { } clip) return false;
        var ownEnd = clip.Loops && from == 0 ? 0 : (float)clip.Length;
        return Rest(motion, (from, to > 0 ? to : ownEnd), Blend);
    }

    /// <summary>Plays a motion once.</summary>
    /// <param name="until">The second at which it ends; 0 for its own end.</param>
    public bool Gesture(string motion, float until = 0)
    {
        if (Clips.Find(motion) is not { } clip) return false;
        (_isGesturing, _gestureEnd) = (true, until > 0 ? until : clip.Length);
        Play(motion, Blend);
        return true;
    }

    /// <summary>Takes up again what it rested in, after somebody else has moved the figure.</summary>
    public void Resume()
    {
        _isGesturing = false;
        TakeUpRest(Blend);
    }

    public void EndGesture()
    {
        if (_isGesturing) TakeUpRest(Blend);
        _isGesturing = false;
    }

    public void Update()
    {
        var layer = Clips.Layer();
        if (_isGesturing && (!layer.IsPlaying || layer.Time >= _gestureEnd)) EndGesture();
        else if (!_isGesturing && _part.To > _part.From && (!layer.IsPlaying || layer.Time >= _part.To))
            layer.Seek(_part.From + Math.Max(0, layer.Time - _part.To) % (_part.To - _part.From));
    }

    private void TakeUpRest(float blend)
    {
        Play(_rest, blend);
        if (_part.From > 0) Clips.Layer().Seek(_part.From);
    }

    private bool Rest(string motion, (float From, float To) part, float blend)
    {
        if (!Clips.Has(motion)) return false;
        if ((motion, part) == (_rest, _part)) return true;
        (_rest, _part, _isGesturing) = (motion, part, false);
        TakeUpRest(blend);
        return true;
    }

    private void Play(string motion, float blend) => Clips.Play(motion, blend).Layer?.Speed = 1;

    // Not all from the same moment: people who stand together don't breathe in step.
    protected override void OnEnable()
    {
        if (!Clips.Has(_rest)) _rest = Clips.Auto;
        Clips.Play(_rest, from: World.Current.Chance.NextSingle());
    }
}
