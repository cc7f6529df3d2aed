using Tarnel.Engine.Gallery;
using static VkoUI.UIBattleCockpitGameStatusView;
using static VkoUI.UIBattleConstant;

namespace VkoUI;

public sealed class UIBattleCockpitGameStatusViewTestController
    : BattlePreview<UIBattleCockpitGameStatusView, UIBattleCockpitGameStatusView.Entity>, IUpdate
{
    private float _remainTime;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A combo", () =>
        {
            view.combo.In();
            view.comboBonus.In();
        }),
        Step("Score", () =>
        {
            view.rankingScore.Show();
            (entity.rankingScore.totalScore, entity.rankingScore.dealtDamage) = (12_840, 640);
            view.rankingScore.SetDealtDamageScore();
        }),
        Step("Count down", () => _remainTime = 65),
        Step("It runs", "expect timer/text \"01:04\""),
        Step("Time runs out", () =>
        {
            entity.timer.state = XIUIBattleTimer.State.ALERT;
            view.timer.UpdateState();
            view.timer.Alert();
            view.timeRemainingAlert.ShowCutIn();
        }),
        Step("Go on", () => view.ShowGoSign(isBossStage: false)),
        Step("Near the end", () => view.ShowDyingOverlay(DyingState.PC_DYING)),
        Step("Auto play", "click autoButton/button"),
        Check("It is half on", () => entity.autoButton.mode == XIUIBattleCockpitAutoButton.Mode.SEMI_AUTO),
        Step("Pause by key", "key P"),
        CheckLogged("menuButton"),
    ];

    public void Update()
    {
        if (_remainTime <= 0) return;
        entity.timer.text = $@"{TimeSpan.FromSeconds(_remainTime -= Object.Clock.Delta):mm\:ss}";
        view.timer.Set(entity.timer);
    }

    protected override UIBattleCockpitGameStatusView.Entity CreateEntity() => new()
    {
        dropItemAmount = "3",
        timer = { text = "02:47" },
        combo = { count = 27 },
        comboBonus = { bonus = 10, onCompletedAnimation = () => DefaultLogger.Log("OnEnd Combo Bonus") },
        rankingScore = { totalScore = 12_200 },
        autoButton =
        {
            onClick = () =>
            {
                entity.autoButton.mode = (XIUIBattleCockpitAutoButton.Mode)(((int)entity.autoButton.mode + 1) % 3);
                Set();
            },
        },
    };
}

public sealed class UIBattleDamageTestController : BattlePreview<UIBattleDamage, UIBattleDamage.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        .. Enum.GetValues<DamageType>().Skip(1).Select(type => Step($"{type}", () => SetEntity(type))),
        Step("Let it go", view.Out),
        CheckLogged("onCompletedOutAnimation"),
    ];

    protected override UIBattleDamage.Entity CreateEntity() => new() { type = DamageType.CRITICAL, value = 1234567890 };

    private void SetEntity(DamageType type)
    {
        (entity.type, entity.value, entity.isEffectiveDamage) = (type, Random.Next(100, 2000), type == DamageType.WEAK);
        view.Initialize(entity);
    }
}

public sealed class UIBattleEnemyStatusTestController : BattlePreview<UIBattleEnemyStatus, UIBattleEnemyStatus.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("It fills", view.gauge.InAnimation),
        Check("To the top", () => entity.gauge.hp.value == 1),
        Step("A hit on a weakness", () =>
        {
            entity.gauge.hp.value = 0.25f;
            view.gauge.Set(entity.gauge);
            view.weaknessAttribute.ShowTargetEffect(UIConstant.AttributeType.FIRE, UIConstant.WeaponType.NONE, true);
        }),
        Step("It charges", view.ShowSpecialDownGauge),
        Step("Half broken", () => entity.specialDownGauge.value = 0.5f),
        Step("More icons than fit", () => view.additionalEffect.Set(new() { effectList = Effects(9) })),
    ];

    protected override UIBattleEnemyStatus.Entity CreateEntity() => new()
    {
        gauge = { hp = { value = 0.7f } },
        additionalEffect = { effectList = Effects(3) },
        weaknessAttribute =
        {
            attributeTypes = [UIConstant.AttributeType.FIRE],
            weaponTypes = [UIConstant.WeaponType.AXE],
            isMagicAttack = true,
        },
    };
}

public sealed class UIBattleCharacterStatusTestController
    : BattlePreview<UIBattleCharacterStatus, UIBattleCharacterStatus.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("Hide", view.pcCursor.Hide), Step("Show", view.pcCursor.Show)];
}

public sealed class UIBattleResultOverlayViewTestController
    : BattlePreview<UIBattleResultOverlayView, UIBattleResultOverlayView.Entity>
{
    protected override IEnumerable<PageStep> Operations => Enum.GetValues<UIBattleResultOverlayView.Type>().SelectMany(
        type => (PageStep[])
        [
            Step($"{type}", () =>
                view.Initialize(new() { type = type, onCompletedOutAnimation = () => Log($"End {type}") })),
            Step("Take it away", view.Out),
            CheckLogged($"End {type}"),
        ]);
}

public sealed class UIBattleSequenceTitleOverlayViewTestController
    : BattlePreview<UIBattleSequenceTitleOverlayView, UIBattleSequenceTitleOverlayView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Take it away", view.Out),
        CheckLogged("onCompletedOutAnimation"),
        Step("A later stage", () => view.Initialize(new()
        {
            type = UIBattleSequenceTitleOverlayView.Type.STAGE, stageNumber = [2, 3],
            onCompletedOutAnimation = () => Log("Stage"),
        })),
        Step("Take it away", view.Out),
        CheckLogged("Stage"),
        Step("A boss", () => view.Initialize(new() { type = UIBattleSequenceTitleOverlayView.Type.BOSS })),
        Step("Take it away", view.Out),
    ];

    protected override UIBattleSequenceTitleOverlayView.Entity CreateEntity() => new() { stageNumber = [1, 3] };
}
