namespace VkoUI;

public sealed partial class UISampleFont : UIClassBase;

public sealed class UISampleFontTestController : SamplePreview<UISampleFont, UISampleFont.Entity>
{
    protected override string About => "The sizes of type in several scripts; a view that is nothing but its document.";

    protected override UISampleFont.Entity CreateEntity() => new();
}
