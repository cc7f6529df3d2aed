namespace VkoUI;

/// <summary>Plays two clips of its object at once, mixed by a weight.</summary>
public sealed class PlayableGraphAnimation : Component, IUpdate
{
    [Field] private readonly string _clip1 = "";
    [Field] private readonly string _clip2 = "";
    private double _time;

    /// <summary>At 0 only the first clip counts, at 1 only the second.</summary>
    [Field] public float weight { get; set; }

    public void Update()
    {
        if (Get<ClipPlayer>() is not { } player) return;
        if (player.Find(_clip1) is not { } first || player.Find(_clip2) is not { } second) return;
        _time += Object.Clock.Delta;
        player.Pose(this, [Weigh(first, 1 - weight), Weigh(second, weight)]);
    }

    protected override void OnDisable() => Get<ClipPlayer>()?.EndPose(this);

    private WeightedClip Weigh(Clip clip, float share) =>
        new(clip, clip.Loops && clip.Length > 0 ? _time % clip.Length : Math.Min(_time, clip.Length), share);
}
