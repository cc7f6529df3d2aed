/*
 * Lists pictures drawn with special materials and checks that each has its material and that a
 * clip makes the flare's alpha rise above 0.8 and fall below 0.2.
 */
using Pelk.Animation;

namespace Tarnel;

[Page("Interface", "Materials", "The shaders that a picture in a show can be drawn with; clips move their values.")]
public sealed class MaterialsPage : GamePage
{
    private Graphic Flare => Object.Find("scroll/cards/flicker/sun/flare")!.Get<Graphic>()!;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("Each picture has its own", () =>
            Object.GetBelow<SyncMaterialPropertyBase>().ToList() is [_, ..] all
            && all.TrueForAll(one => one.IsExistMaterial())),
        Check("The flare comes", () => Flare.Color.A > 0.8f),
        Check("And goes", () => Flare.Color.A < 0.2f),
    ];
}
