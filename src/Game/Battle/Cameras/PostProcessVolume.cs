namespace Tarnel;

/// <summary>
/// Effects for the picture of every camera with a <see cref="PostProcessLayer"/>, as strong as its weight. Clips can
/// move all of it.
/// </summary>
public sealed class PostProcessVolume : Component
{
    /// <summary>Higher ones lie over lower ones.</summary>
    [Field] public int Priority { get; set; }
    [Field] public float Weight { get; set; } = 1;

    /// <summary>
    /// How strongly the picture is blurred, from how near its middle on (0 to 1), and over how wide an edge.
    /// </summary>
    [Field] public float BlurScale { get; set; }
    [Field] public float BlurMask { get; set; } = 1;
    [Field] public float BlurMaskFadeRange { get; set; } = 0.4f;

    [Field] public float Bloom { get; set; }
    [Field] public float Inverse { get; set; }

    /// <summary>How far red and blue part towards the edges, from 0 to 1.</summary>
    [Field] public float ChromaticAberration { get; set; }

    /// <summary>
    /// How many stops darker or brighter than middle grey the picture may be, on the average, before it is brightened or
    /// dimmed.
    /// </summary>
    [Field] public float MinLuminance { get; set; } = float.NegativeInfinity;
    [Field] public float MaxLuminance { get; set; } = float.PositiveInfinity;

    /// <summary>From 0 to 100.</summary>
    [Field] public float ZoomBlur { get; set; }

    /// <summary>2 to 10; more are smoother and cost more.</summary>
    [Field] public int ZoomBlurSampleCount { get; set; } = 4;

    /// <summary>How much stronger it is towards the edges, from 0 to 50.</summary>
    [Field] public float ZoomBlurDistanceMultiplier { get; set; }

    [Field] public float Vignette { get; set; }
    [Field] public float VignetteAddRange { get; set; }
    [Field] public Color VignetteColor { get; set; } = Color.Black;
    [Field] public Vector2 VignetteCenter { get; set; } = new(0.5f);

    /// <summary>How soon it comes on the way from its centre.</summary>
    [Field] public float VignetteCenterAmp { get; set; } = 1;

    internal bool LimitsLight => float.IsFinite(MinLuminance) || float.IsFinite(MaxLuminance);

    internal static List<PostProcessVolume> Running => World.Current.Only<Set>().Volumes;

    protected override void OnEnable() =>
        Running.Insert(Running.FindLastIndex(other => other.Priority <= Priority) + 1, this);
    protected override void OnDisable() => World.Only<Set>().Volumes.Remove(this);

    private sealed class Set
    {
        public readonly List<PostProcessVolume> Volumes = [];
    }
}
