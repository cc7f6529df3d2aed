namespace VkoUI;

public sealed partial class UISampleCommonParts : UIClassBase
{
    [Part<UIConstant.AttributeType>] public readonly XIUIImageChanger attribute;
    [Part<UIConstant.WeaponType>] public readonly XIUIImageChanger weapon;
    [Part<string>] public readonly XIUIFrame hour;
    [Part] public readonly XIUIFrameCanvasExtends page;
    [Part] public readonly XIUIFrameAnim sign;
    [Part] public readonly XIUIVisible isLocked;
    [Part] public readonly XIUIGrayOut isSoldOut;
}

public sealed class UISampleCommonPartsTestController : SamplePreview<UISampleCommonParts, UISampleCommonParts.Entity>
{
    protected override string About => "Parts that choose one of several looks, show or hide, or darken.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("It is dusk, and open", "see hour/dusk", "gone hour/night", "gone isLocked/shut"),
        Step("Change everything", Change),
        Step("It is night, and shut", "see hour/night", "gone hour/dusk", "see isLocked/shut", "gone isLocked/open"),
        Check("The pictures have followed", () => view.attribute.baseImage.Sprite?.Name == "7" && view.weapon.Num == 3),
        Check("The first sign has gone", () => !view.sign.FrameKeys[0].IsRunning && view.sign.FrameKeys[1].IsRunning),
        Check("The gem is dark", () => view.isSoldOut.Object.GetBelow<Image>().All(image => image.Color.R == 0.3f)),
        Step("Another picture is put on it", () => SceneObject.CreateRect("more", view.isSoldOut.Object).Add<Image>()),
        Check("It is dark too", () => view.isSoldOut.Object.GetBelow<Image>().Last().Color.R == 0.3f),
    ];

    protected override UISampleCommonParts.Entity CreateEntity() =>
        new() { attribute = UIConstant.AttributeType.FIRE, weapon = UIConstant.WeaponType.SWORD, hour = "dusk" };

    private void Change()
    {
        entity = new()
        {
            attribute = UIConstant.AttributeType.MOON, weapon = UIConstant.WeaponType.BOW, hour = "night",
            page = 2, sign = 1, isLocked = true, isSoldOut = true,
        };
        Set();
    }
}
