using Tarnel.Engine.Clips;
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
    public bool Rest(string motion, float blend = Blend)
    {
        if (!Clips.Has(motion)) return false;
        if (motion == _rest) return true;
        (_rest, _isGesturing) = (motion, false);
        Play(motion, blend);
        return true;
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

    public void EndGesture()
    {
        if (_isGesturing) Play(_rest, Blend);
        _isGesturing = false;
    }

    public void Update()
    {
        if (_isGesturing && (!Clips.Layer().IsPlaying || Clips.Layer().Time >= _gestureEnd)) EndGesture();
    }

    private void Play(string motion, float blend) => Clips.Play(motion, blend).Layer?.Speed = 1;

    // Not all from the same moment: people who stand together don't breathe in step.
    protected override void OnEnable()
    {
        if (!Clips.Has(_rest)) _rest = Clips.Auto;
        Clips.Play(_rest, from: Random.Shared.NextSingle());
    }
}
