namespace VkoUI;

public sealed partial class UISampleEffects : UIClassBase
{
    [Part] public readonly XIUIButton pond, blur;
    [Field] public readonly TransitionMaterialController corners;
    [Field] public readonly NoiseMaterialController torn;
    [Field] public readonly CanvasGroup flame;
    [Field] public readonly CBufferGaussianBlur curtain;

    public WaveController Wave => pond.Get<WaveController>()!;
}

public sealed class UISampleEffectsTestController : SamplePreview<UISampleEffects, UISampleEffects.Entity>
{
    private bool _isBlurred;

    protected override string About => "Graphics with meshes and materials of their own, and blurs.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The picture tears", () => view.torn.IsNoisy),
        Check("It mends", () => !view.torn.IsNoisy),
        Check("The flame flickers", () => view.flame.Alpha < 1),
        Step("Touch the pond", "click pond", "see wave"),
        Step("Turn the colours", () => view.corners.SetGradationRightToLeft()),
        Step("Blur the lower picture", "click blur"),
    ];

    protected override UISampleEffects.Entity CreateEntity()
    {
        view.corners.SetGradationLeftToRight();
        return new()
        {
            pond = { onClick = () => view.Wave.SetWavePosition(view.pond.button) },
            blur = { onClick = SwitchBlur },
        };
    }

    private void SwitchBlur()
    {
        _isBlurred = !_isBlurred;
        if (_isBlurred) view.curtain.RenderToBuffer();
        else view.curtain.CleanupBuffer();
    }
}
