/*
 * Previews what the battle shows about its state: timer, combo, damage numbers, enemy and
 * character status, and the overlays for titles and results. Steps either call a part of the view
 * directly or change the entity and set just that part. The game status preview also runs on every
 * update to count its timer down. Where an animation's end matters, a callback writes to the log
 * and a CheckLogged step looks for it.
 */
using static VkoUI.UIBattleCockpitGameStatusView;
using static VkoUI.UIBattleConstant;

namespace VkoUI;

public sealed class UIBattleCockpitGameStatusViewTestController
    : BattlePreview<UIBattleCockpitGameStatusView, UIBattleCockpitGameStatusView.Entity>, IUpdate
{
    /// <summary>
    /// Seconds left. At zero or below the countdown is off, so the entity's 02:47 stays until the
    /// step sets 65.
    /// </summary>
    private float _remainTime;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A combo", () =>
        {
            view.combo.In();
            view.comboBonus.In();
        }),
        Step("A talent", () => view.talent.In()),
        Step("Score", () =>
        {
            // The total already includes the hit: 12,200 from CreateEntity plus 640 makes 12,840.
            view.rankingScore.Show();
            (entity.rankingScore.totalScore, entity.rankingScore.dealtDamage) = (12_840, 640);
            view.rankingScore.SetDealtDamageScore();
        }),
        Step("Count down", () => _remainTime = 65),
        Step("It runs", "expect timer/text \"01:04\""),
        Step("Time runs out", () =>
        {
            // The state comes first, since UpdateState gets no argument to tell it. The countdown
            // itself is not stopped here.
            entity.timer.state = XIUIBattleTimer.State.ALERT;
            view.timer.UpdateState();
            view.timer.Alert();
            view.timeRemainingAlert.ShowCutIn();
        }),
        Step("Go on", () => view.ShowGoSign(isBossStage: false)),
        Step("The exit is on the left", () => view.TurnGoSign(-1)),
        Step("Near the end", () => view.ShowDyingOverlay(DyingState.PC_DYING)),
        Step("Auto play", "click autoButton/button"),
        Check("It is half on", () => entity.autoButton.mode == XIUIBattleCockpitAutoButton.Mode.SEMI_AUTO),
        Step("Pause by key", "key P"),
        CheckLogged("menuButton"),
    ];

    public void Update()
    {
        if (_remainTime <= 0) return;
        // Subtracts the frame's time and writes the result in one go. Fractions are cut, so 65
        // becomes 01:04 on the first update. A last value just below zero still reads 00:00,
        // because this format writes no sign.
        entity.timer.text = $@"{TimeSpan.FromSeconds(_remainTime -= Object.Clock.Delta):mm\:ss}";
        view.timer.Set(entity.timer);
    }

    protected override UIBattleCockpitGameStatusView.Entity CreateEntity() => new()
    {
        dropItemAmount = "3",
        timer = { text = "02:47" },
        combo = { count = 27 },
        comboBonus = { bonus = 10, onCompletedAnimation = () => DefaultLogger.Log("OnEnd Combo Bonus") },
        talent = { talentName = "Everyone's Gran" },
        rankingScore = { totalScore = 12_200 },
        autoButton =
        {
            onClick = () =>
            {
                // Steps through three modes and wraps from 2 to 0. One click from the default is
                // expected to give SEMI_AUTO.
                entity.autoButton.mode = (XIUIBattleCockpitAutoButton.Mode)(((int)entity.autoButton.mode + 1) % 3);
                Set();
            },
        },
    };
}

public sealed class UIBattleDamageTestController : BattlePreview<UIBattleDamage, UIBattleDamage.Entity>
{
    /// <summary>
    /// The first enum value gets no step. The random one is drawn from 1 to 8, as the upper bound
    /// is excluded. The method for letting go is bound when the list is built, so the view must be
    /// there already.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        .. Enum.GetValues<DamageType>().Skip(1).Select(type => Step($"{type}", () => SetEntity(type))),
        Step("Any", () => SetEntity((DamageType)Random.Next(1, 9))),
        Step("Let it go", view.Out),
        CheckLogged("アニメーション終わったよ"),
    ];

    protected override void OnSet()
    {
        // Added on the first set only; adding it on each would pile up callbacks and log the end
        // several times.
        if (IsFirstSet) view.AddOutAnimationFinishCallBack(() => Log("アウトアニメーション完了のコールバックを実行"));
    }

    /// <summary>
    /// Ten digits, with each digit once, to look at a very long number.
    /// </summary>
    protected override UIBattleDamage.Entity CreateEntity() => new() { type = DamageType.CRITICAL, value = 1234567890 };

    /// <summary>
    /// Starts the view over with a new entity whose callback logs the end. The one from
    /// CreateEntity has no such callback, so the closing check depends on one of these having run.
    /// </summary>
    private void SetEntity(DamageType type)
    {
        view.Initialize(new()
        {
            type = type, value = Random.Next(100, 2000), isEffectiveDamage = type == DamageType.WEAK,
            onCompletedOutAnimation = () => Log("アニメーション終わったよ"),
        });
    }
}

public sealed class UIBattleEnemyStatusTestController : BattlePreview<UIBattleEnemyStatus, UIBattleEnemyStatus.Entity>
{
    private BattleTargetMarker _marker = null!;

    /// <summary>
    /// The gauge starts at 0.7, and the check expects the fill animation to leave 1 in the entity.
    /// The special gauge must be shown before it is half broken, and hidden again afterwards.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("It fills", view.gauge.InAnimation),
        Check("To the top", () => entity.gauge.hp.value == 1),
        Step("A hit on a weakness", () =>
        {
            SetValue(0.25f);
            PlayAttributeWeakAnimation(UIConstant.AttributeType.FIRE, UIConstant.WeaponType.NONE, isMagicAttack: true);
        }),
        Step("It charges", () => ShowSpecialDownGauge(true)),
        Step("Half broken", () => SetSpecialDownValue(0.5f)),
        Step("It breaks", () => ShowSpecialDownGauge(false)),
        Step("More icons than fit", () => SetAdditionalEffects(Effects(9))),
        Step("Other weaknesses", SetWeakIcons),
        Step("A boss is aimed at", () => SetTargetMarker(BattleTargetMarker.MarkerType.BOSS, isLocked: true)),
        Step("Another enemy", () => SetTargetMarker(BattleTargetMarker.MarkerType.NORMAL, isLocked: false)),
        Step("Nobody", HideTargetMarker),
    ];

    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        // Must follow the base load: the marker is placed inside the stage's scene, which exists
        // only then.
        _marker = (await CreateAsync("battle/TargetMarker", Stage.Get<SceneView>()!.Stage)).Get<BattleTargetMarker>()!;
    }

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

    /// <summary>
    /// Keeps the entity in step and sets the gauge alone, leaving the other parts of the view
    /// untouched.
    /// </summary>
    private void SetValue(float value)
    {
        entity.gauge.hp.value = value;
        view.gauge.Set(entity.gauge);
    }

    private void ShowSpecialDownGauge(bool isShown)
    {
        if (isShown) view.ShowSpecialDownGauge();
        else view.HideSpecialDownGauge();
    }

    private void SetSpecialDownValue(float value)
    {
        entity.specialDownGauge.value = value;
        view.specialDownGauge.Set(entity.specialDownGauge);
    }

    /// <summary>
    /// Makes the marker visible each time, so it also works after HideTargetMarker.
    /// </summary>
    private void SetTargetMarker(BattleTargetMarker.MarkerType type, bool isLocked)
    {
        _marker.markerType = type;
        _marker.SetVisible(true);
        _marker.SetLock(isLocked);
    }

    private void HideTargetMarker() => _marker.SetVisible(false);

    private void SetAdditionalEffects(List<BattleAdditionalEffect> effects)
    {
        entity.additionalEffect.effectList = effects;
        view.additionalEffect.Set(entity.additionalEffect);
    }

    /// <summary>
    /// Draws new weaknesses at random and sets only that part.
    /// </summary>
    private void SetWeakIcons()
    {
        var weakness = entity.weaknessAttribute;
        weakness.attributeTypes = Draw<UIConstant.AttributeType>(UIConstant.AttributeType.MOON);
        weakness.weaponTypes = Draw<UIConstant.WeaponType>(UIConstant.WeaponType.STAFF);
        weakness.isMagicAttack = Random.Next(2) == 0;
        view.weaknessAttribute.Set(weakness);

        // Gives none to seven entries, repeats included. The first enum value is left out and the
        // last one given can be drawn. This holds as long as the values up to it are numbered by
        // position from 0.
        List<T> Draw<T>(T last) where T : struct, Enum => [.. Enumerable.Range(0, Random.Next(8)).Select(
            _ => Enum.GetValues<T>()[Random.Next(1, Convert.ToInt32(last, null) + 1)])];
    }

    /// <summary>
    /// Plays the effect only; which weaknesses are listed stays in the entity.
    /// </summary>
    private void PlayAttributeWeakAnimation(
        UIConstant.AttributeType attributeType, UIConstant.WeaponType weaponType, bool isMagicAttack) =>
        view.weaknessAttribute.ShowTargetEffect(attributeType, weaponType, isMagicAttack);
}

public sealed class UIBattleCharacterStatusTestController
    : BattlePreview<UIBattleCharacterStatus, UIBattleCharacterStatus.Entity>
{
    /// <summary>
    /// Needs no CreateEntity of its own: the base's empty entity will do for showing and hiding the
    /// cursor.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Step("Hide", () => ShowPCCursor(false)), Step("Show", () => ShowPCCursor(true))];

    private void ShowPCCursor(bool isShown)
    {
        if (isShown) view.pcCursor.Show();
        else view.pcCursor.Hide();
    }
}

public sealed class UIBattleResultOverlayViewTestController
    : BattlePreview<UIBattleResultOverlayView, UIBattleResultOverlayView.Entity>
{
    /// <summary>
    /// Three steps for each type: show, take away, check. The type's name is in the log text, so
    /// the end of one overlay can't pass for that of another.
    /// </summary>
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
    /// <summary>
    /// Each Initialize replaces the entity along with its callback, hence the different texts in
    /// the checks. The boss has no callback, so no check follows it.
    /// </summary>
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
