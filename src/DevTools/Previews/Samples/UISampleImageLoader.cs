namespace VkoUI;

public sealed partial class UISampleImageLoader : UIClassBase
{
    [Part] public readonly XIUILoadAssetImage SampleImage, native, document;
}

public sealed class UISampleImageLoaderTestController : SamplePreview<UISampleImageLoader, UISampleImageLoader.Entity>
{
    protected override string About => "Pictures and documents that are loaded by an id. Each Set shows the next face.";

    private Image Face => view.SampleImage.image!;

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The pictures have come", () => Face.Enabled && view.native.image!.Enabled),
        Check("So has the document", () => view.document.displayObject.Exists()),
        Step("One that doesn't exist", () => view.SampleImage.Set("Nobody")),
        Check("The placeholder stands in", () => Face.Sprite == World.Sprites.Missing),
        Step("None", () => view.SampleImage.Set("")),
        Check("Nothing is shown", () => !Face.Enabled),
    ];

    protected override UISampleImageLoader.Entity CreateEntity() =>
        new() { native = "Common/lantern", document = "parts/Stars" };

    protected override void OnSet() => entity.SampleImage = GetRotationRepeatPath(view.SampleImage.loadFormat);
}
