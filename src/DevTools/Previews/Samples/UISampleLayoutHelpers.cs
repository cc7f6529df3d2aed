namespace VkoUI;

public sealed partial class UISampleLayoutHelpers : UIClassBase
{
    [Part] public readonly XIUIText words;
    [Part] public readonly XIUIButton round, square;
    [Field] public readonly SizeFollower plate;
    [Field] public readonly RectTransform bar, tip;
    [Field] private readonly RectTransform[] _row = [];
    [Field] private readonly SceneObject _versions;

    public override void OnSet()
    {
        plate.SetSize();
        var centering = _row[0].Object.GetAbove<CenteringPosition>()!;
        foreach (var (index, member) in _row.Index())
            member.AnchoredPosition = new Vector2(centering.GetCenterdPosition(_row, index), 0);

        // They look at the version when they are first shown.
        _versions.ActiveSelf = true;
    }
}

public sealed class UISampleLayoutHelpersTestController
    : SamplePreview<UISampleLayoutHelpers, UISampleLayoutHelpers.Entity>
{
    protected override string About => "Rectangles that follow others, unseen areas, and what belongs to a version.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Longer words", () => entity.words = "The lamp by the ferry"),
        Step("Set them", Set),
        Check("The plate grows", () => view.plate.Object.Rect.Size.X == view.words.Object.Rect.Size.X + 64),
        Check("The star holds on", () => view.bar.Size.X > 200 && Math.Abs(Gap() - 32) < 0.1f),
        Step("Press the square", "click square"),
        new("Press beside the circle", driver => driver.Tap(CornerOf(view.round))),
        CheckLogged("square"),
        Step("Press the circle", "click round"),
        CheckLogged("round"),
        Step("Only what is released shows", "see released", "see announced", "gone unreleased", "gone outdated"),
    ];

    protected override UISampleLayoutHelpers.Entity CreateEntity()
    {
        // Without a version everything would count as released.
        var versions = XIUIVersionManager.Instance;
        if (versions.version is null) versions.InitVersion(new SampleVersion());
        return new() { words = "Emberlane" };
    }

    private float Gap() => view.tip.LocalPosition.X - view.bar.LocalPosition.X - view.bar.Size.X;

    private static Vector2 CornerOf(Component part) =>
        Vector2.Transform(part.Object.Rect.LocalRect.Max * 0.9f, part.Transform.WorldMatrix);

    private sealed class SampleVersion : IGetVersion
    {
        public string baseVersion => "1.0.0";
    }
}
