namespace Tarnel;

/// <summary>Three effects that a clip can switch on, all at one intensity, over every other volume.</summary>
public sealed class FadvPostProcess : Component, IUpdate
{
    [Field] public bool depthOfField { get; set; }
    [Field] public bool bloom { get; set; }
    [Field] public bool zoomBlur { get; set; }
    [Field] public float intensity { get; set; }

    private PostProcessVolume Volume => field ??= Object.Add(new PostProcessVolume { Priority = 100 });

    public void Update() => (Volume.BlurScale, Volume.Bloom, Volume.ZoomBlur) =
        (depthOfField ? intensity : 0, bloom ? intensity : 0, zoomBlur ? intensity : 0);

    protected override void OnDisable() => Get<PostProcessVolume>()?.Weight = 0;
    protected override void OnEnable() => Get<PostProcessVolume>()?.Weight = 1;
}
