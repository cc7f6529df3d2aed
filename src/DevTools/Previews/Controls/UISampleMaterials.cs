/*
 * Shows effects driven by materials and clips: blinking overlays, a recoloured graphic, target
 * marks and a lantern with two clips. CreateEntity starts the blinks and sets the marks directly
 * on the view, then returns an empty record. The script recolours, locks and plays, with each clip
 * run reporting its end through Done into the log.
 */
namespace VkoUI;

public sealed partial class UISampleMaterials : UIClassBase
{
    [Field] public readonly UIBlink blink, darkBlink;
    [Field] public readonly UIMaterialPropertyMutator tinted;
    [Field] public readonly UITargetMaker free, locked;
    [Field] public readonly UILegacyAnimationTerminal lantern;
}

public sealed class UISampleMaterialsTestController : ControlPreview<UISampleMaterials, UISampleMaterials.Entity>
{
    private static readonly Color Moss = new(0.4f, 1, 0.6f);

    protected override string About =>
        "Masks, drifting and turning lights, mutators, target marks and clips in groups.";

    /// <summary>
    /// The two colour checks belong together: DrawnMaterial must carry Moss while Material must
    /// not, which shows that the mutator leaves the graphic's own material alone. Sequence is
    /// expected to finish after the clips have run in turn, Sync after they have run at once.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The overlay blinks", () => view.blink.image.Material!.Find("_Alpha")!.Value.X > 0.9f),
        Step("Change one colour", () => view.tinted.Set(Moss.AsVector())),
        Check("It is drawn so", () => view.tinted.graphic!.DrawnMaterial!.Find("_Color") == Moss.AsVector()),
        Check("Its own material is as it was", () => view.tinted.graphic!.Material!.Find("_Color") != Moss.AsVector()),
        Step("Lock the aim", () => view.free.SetLock(true)),
        Step("It shows", "see free/lockMaker"),
        Step("Free it", () => view.free.SetLock(false)),
        Step("One clip after the other", () => view.lantern.Sequence("Swing", "Hop").Done(() => Log("In turn")).Play()),
        CheckLogged("In turn"),
        Step("Both together", () => view.lantern.Sync("Swing", "Hop").Done(() => Log("Together")).Play()),
        CheckLogged("Together"),
    ];

    protected override UISampleMaterials.Entity CreateEntity()
    {
        foreach (var blink in (UIBlink[])[view.blink, view.darkBlink])
        {
            blink.PlayAnimation();
            blink.image.RendererAlpha = 1;
        }
        view.free.SetVisible(true);
        view.locked.SetLock(true);
        return new();
    }
}
