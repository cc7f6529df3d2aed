namespace VkoUI;

public sealed partial class UISampleAnimationBar : UIClassBase
{
    [Part] public readonly XIUIGage lv, charge;
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage exp, hp;
    [Part<int>] public readonly XIUIText level;
    [Part] public readonly XIUIImageGauge lanterns;
    [Part] public readonly RarityStarController rarity;

    public override void OnSet()
    {
        level.Num = entity.level;
        hp.animationPlayer!.onComplete = () => UILogger.Log("Gauge animation finished.");
        ((CountupGageDataComponent)exp.gageDataComponentBase!).onChangeRange = () => level.Num++;
        exp.animationPlayer!.Play();
    }
}

public sealed class UISampleAnimationBarTestController
    : SamplePreview<UISampleAnimationBar, UISampleAnimationBar.Entity>
{
    protected override string About => "Gauges that stand, gauges that count through levels, pips and stars.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("Two levels are gained", () => view.level.Num == 9 && view.exp.image!.Fill == 0.5f),
        Check("Health has come back", () => view.hp.image!.Fill == 0.9f),
        Check(
            "The charges fill in turn", () => view.charge.gageImageList is [{ Fill: 1 }, { Fill: 0.5f }, { Fill: 0 }]),
        Step("Burn some oil", () => entity.lv.value = 30),
        Check("It shows without a Set", () => view.lv.image!.Fill == 0.3f),
    ];

    protected override UISampleAnimationBar.Entity CreateEntity() => new()
    {
        lv = { value = 70, max = 100 },
        charge = { value = 3, max = 6 },
        exp = { from = 50, to = 450, maxList = [100, 300, 600] },
        hp = { from = 20, to = 90, maxList = [100] },
        level = 7,
        lanterns = 3,
        rarity = 4,
    };
}
