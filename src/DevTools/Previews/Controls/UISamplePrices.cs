/*
 * Shows price buttons, detail rows, a masked gauge and difficulty plates with sample amounts.
 * CreateEntity sets the plates on the view and puts the rest into the returned record, with Fare
 * building the depart button's part. The script then swaps that part, locks the refine button and
 * drains the gauge, and judges the presses by the whole log.
 */
namespace VkoUI;

public sealed partial class UISamplePrices : UIClassBase
{
    [Part] public readonly XIUIConsumeButton refine;
    [Part] public readonly XIUIConsumeExpandButton depart;
    [Part] public readonly XIUICurrencyButton buy;
    [Part] public readonly XIUIDetailsInfoItemList details;
    [Part] public readonly XIUIMaskGage gauge;
    [Field] public readonly UIDifficultyPlate[] plates = [];
}

public sealed class UISamplePricesTestController : ControlPreview<UISamplePrices, UISamplePrices.Entity>
{
    private enum Difficulty { None, Normal, Hard, VeryHard }

    protected override string About => "Buttons that state a price, rows of details, a masked gauge and plates.";

    /// <summary>
    /// The log must hold exactly two lines, the first refine click and Second, so neither the
    /// replaced First action nor the locked button may add one. The gauge check follows from 25 of
    /// 100 on a width of 496, which is 124.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Pay", "click refine/button", "expect refine/amount \"12,400\""),
        CheckLogged("refine.onClick"),
        Step("Lock it for want of lucre", () => (entity.refine.isEnoughAmount, view.refine.isLock) = (false, true)),
        Step("Another record for the next", () => view.depart.Set(entity.depart = Fare(25, "Second"))),
        Step("Press both", "click depart/button", "pause 0.6", "click refine/button"),
        Check("Only the new action ran", () => Logged is [_, "Second"]),
        Step("Drain the gauge", () => entity.gauge.value = 25),
        Check("A quarter shows", () => view.gauge.Object.Find("mask")!.Rect.Size.X == 124),
        Check("Its picture keeps its width", () => view.gauge.gaugeRectTransform.Size.X == 496),
        Step("The set says that it is not in effect", "see details/set/veil"),
    ];

    protected override UISamplePrices.Entity CreateEntity()
    {
        // Starting from Normal skips None: plates 0, 1 and 2 get Normal, Hard and VeryHard. A
        // fourth plate would get a value without a name.
        foreach (var (index, plate) in view.plates.Index()) plate.SetDifficulty(Difficulty.Normal + index);
        return new()
        {
            refine = { amount = 12400, iconAssetPath = "Icon/gold" },
            depart = Fare(40, "First"),
            buy = { amount = "$4.99" },
            gauge = { value = 70, max = 100 },
            details =
            [
                new() { infoName = "Last Light", infoLv = 2, infoDescription = "Every lamp in sight flares at once." },
                new()
                {
                    icon = "Fenna_1", infoName = "Heron's Dive", infoLv = 7,
                    infoDescription = "Strikes one enemy from above and slows it for a while.",
                },
                new()
                {
                    infoName = "Lamplighter", infoDescription = "Fire damage rises by a tenth.",
                    efficacyType = UIConstant.EquipmentOptionEfficacyType.FIRE_DAMAGE_UP,
                    state = XIUIDetailsInfoItem.State.DISABLE,
                },
            ],
        };
    }

    /// <summary>
    /// The fare costs 15 and counts as over the base above 30: a stamina of 40 goes to 25 with the
    /// flag set, and 25 goes to 10 without it. A stamina under 15 would make afterAmount negative.
    /// </summary>
    private XIUIConsumeExpandButton.Entity Fare(int stamina, string name) => new()
    {
        beforeAmount = stamina, afterAmount = stamina - 15, isOverBaseAmount = stamina > 30, onClick = () => Log(name),
    };
}
