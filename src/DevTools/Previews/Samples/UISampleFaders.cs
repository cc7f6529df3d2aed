namespace VkoUI;

public sealed partial class UISampleFaders : UIClassBase
{
    [Field] public readonly ImageFader group;
    [Field] public readonly UIFader cover;
    [Field] public readonly FadeMask mask;
    [Field] private readonly VkoUIButton _picture;

    protected override void OnFirstSet() => _picture.onClick = () =>
    {
        mask.SetMaterialCenterPosition(_picture);
        World.Tweens.Run(mask, 0, 0.4f, 0.5f, static (hole, range) => hole.Range = range);
    };
}

public sealed class UISampleFadersTestController : SamplePreview<UISampleFaders, UISampleFaders.Entity>
{
    protected override string About => "The three faders: of a group, of a cover, and a cover with a hole.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Fade the group out", () => FadeGroup(0)),
        CheckLogged("Faded to 0"),
        Check("It is hidden", () => !view.group.Object.ActiveSelf),
        Step("And in", () => FadeGroup(1)),
        CheckLogged("Faded to 1"),
        Step("Cover", () => view.cover.FadeOut(0.5f, () => Log($"Covered: {view.cover.CurrentFaderAlpha}"))),
        CheckLogged("Covered: 1"),
        Step("Uncover", () => view.cover.FadeIn(0.5f)),
        Step("Open the hole anew", "click picture", "pause 0.6"),
    ];

    protected override UISampleFaders.Entity CreateEntity() => new();

    private void FadeGroup(float target)
    {
        view.group.finished = () => Log($"Faded to {view.group.GetCurrentValue():0}");
        view.group.StartFade(target, 0.5f, autoActive: true);
    }
}
