/*
 * Previews the windows that open over a battle: menu, continue, retire, guest list and defeat
 * hints. Each controller describes its window in CreateEntity and plays Operations against it. A
 * change to the entity shows only once it is handed to the view, so many steps change a value
 * first and then call Set. The continue and retire windows appear in two controllers each, which
 * differ in the entity's isMulti or retireType.
 */
namespace VkoUI;

public sealed class UIBattleMenuModalTestController : BattlePreview<UIBattleMenuModal, UIBattleMenuModal.Entity>
{
    /// <summary>
    /// Tap attack starts switched on, so the first click is expected to log False. The abyss comes
    /// last because it takes the ranks away from the information page.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("The options", "click battleSettingButton", "see settingsPage", "click attackByTapScreen"),
        CheckLogged("AttackByTapScreen False"),
        Step("Reset them", "click resetButton"),
        Check("The zoom is back", () => entity.slider.value == 30),
        Step("In the abyss", () => entity.questContentType = UIQuestConstant.QuestContentType.ABYSS),
        Step("Set", Set),
        Step("It has no ranks", "click battleInfoButton", "see emptyClearTime"),
    ];

    /// <summary>
    /// The slider starts at 50 and two options are on, so that the reset, which goes to 30 and off,
    /// can be seen to do something.
    /// </summary>
    protected override UIBattleMenuModal.Entity CreateEntity() => new()
    {
        questTitle = "The Last Lamp",
        chapter = { chapterNumber = "1-2" },
        difficulty = UIQuestConstant.Difficulty.HARD,
        recommendCombatPower = 4200,
        recommendCombatPowerReachedCount = 3,
        questMissionList =
        [
            new() { description = "Clear it with nobody down", achieveIcon = 1 },
            new() { description = "Reach a combo of 30", standing = "12 / 30" },
            new() { description = "Finish with an element attack", standing = "Open" },
        ],
        clearTime =
        {
            conditionS = "Within 60 seconds", conditionA = "Within 90 seconds", conditionB = "Within 120 seconds",
            conditionC = "More than 120 seconds",
        },
        dropItemScrollView = Drops(10),
        slider = { value = 50, maxValue = 100 },
        challengeAgainButton = { beforeStamina = 48, afterStamina = 48 },
        isSpecialAttackCutIn = true,
        isAttackByTapScreen = true,
        onAttackByTapScreenSwitch = isOn => Log($"AttackByTapScreen {isOn}"),
        resetButton = { onClick = ResetOptions },
    };

    /// <summary>
    /// The entity is changed first and then passed to the view, so both agree and the check on the
    /// slider can read the entity.
    /// </summary>
    private void ResetOptions()
    {
        entity.slider.value = 30;
        entity.isCameraPosition = entity.isSpecialAttackCutIn = entity.isAttackByTapScreen = false;
        view.SetReset(entity);
    }
}

public sealed class UIBattleContinueConfirmModalTestController
    : BattlePreview<UIBattleContinueConfirmModal, UIBattleContinueConfirmModal.Entity>
{
    /// <summary>
    /// A count of -1 hides the timer. StartTimer then brings it back from the entity's 10 seconds.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("No count", () => view.SetCountDown(-1)),
        Step("It is hidden", "gone window/timer"),
        Step("It counts anew", StartTimer),
    ];

    /// <summary>
    /// The countdown isn't started by the entity's value alone, so it is started after the view has
    /// been updated.
    /// </summary>
    protected override void OnSetViewUpdateAfter() => StartTimer();

    protected override UIBattleContinueConfirmModal.Entity CreateEntity() =>
        new() { requireGemAmount = 50, countDownTime = 10 };

    private void StartTimer() => view.SetCountDown(entity.countDownTime);
}

public sealed class UIBattleContinueConfirmTogetherTestController
    : BattlePreview<UIBattleContinueConfirmModal, UIBattleContinueConfirmModal.Entity>
{
    protected override string About => "The same question while others fight on, until nobody stands any more.";

    /// <summary>
    /// The count is set before the texts are checked, because the window says something else once
    /// all have fallen. -1 goes back to the state where somebody still stands.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("All have fallen", () => view.SetCountDown(10)),
        Await("Its texts can be read then, too", CheckTexts),
        Step("Somebody has got up", () => view.SetCountDown(-1)),
    ];

    protected override UIBattleContinueConfirmModal.Entity CreateEntity() =>
        new() { requireGemAmount = 20, isMulti = true };
}

public sealed class UIBattleContinueModalTestController : BattlePreview<UIBattleContinueModal,
UIBattleContinueModal.Entity>
{
    /// <summary>
    /// Two ways of being unable to go on: without enough gems the purchase button replaces the
    /// continue button, and with canContinue off both are hidden. The second needs Set, as it only
    /// changes the entity.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Too few gems", () => view.UpdateGem(20, 0, isEnoughGem: false)),
        Step("The shop is offered", "see purchaseButton", "gone window/continueButton"),
        Step("No continue is left", () => entity.canContinue = false),
        Step("Set", Set),
        Check(
            "Only retiring is", () => !view.continueButton.Object.ActiveSelf && !view.purchaseButton.Object.ActiveSelf),
    ];

    /// <summary>
    /// The amounts are not worked out from each other, so keep them in step by hand: 450 less 50 is
    /// 400.
    /// </summary>
    protected override UIBattleContinueModal.Entity CreateEntity() =>
        new() { continuableNumber = 3, requireGemAmount = 50, beforeGemAmount = 450, afterGemAmount = 400 };

}

public sealed class UIBattleContinueTogetherTestController
    : BattlePreview<UIBattleContinueModal, UIBattleContinueModal.Entity>
{
    protected override string About => "The price while others fight on, until nobody stands any more.";

    /// <summary>
    /// Texts are checked after the countdown and again after the gem change, as both alter what is
    /// written. The final state drops the price and the continue button and shows the prospects
    /// instead.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("All have fallen", () => view.SetCountDown(7)),
        Await("Its texts can be read then, too", CheckTexts),
        Step("Too few gems", () => view.UpdateGem(10, 0, isEnoughGem: false)),
        Await("That can be read, too", CheckTexts),
        Step("No continue is left", () => (entity.continuableNumber, entity.canContinue) = (0, false)),
        Step("Set", Set),
        Step("He may only wait or retire", "gone window/continueButton", "gone window/price", "see prospects"),
    ];

    /// <summary>
    /// Five-digit amounts try the layout with longer numbers; 50300 less 20 is 50280.
    /// </summary>
    protected override UIBattleContinueModal.Entity CreateEntity() => new()
    {
        continuableNumber = 3, requireGemAmount = 20, beforeGemAmount = 50300, afterGemAmount = 50280, isMulti = true,
    };
}

public sealed class UIBattleUnusableContinueDialogTestController
    : BattlePreview<UIBattleUnusableContinueDialog, UIBattleUnusableContinueDialog.Entity>
{
    /// <summary>
    /// Nothing needs clicking: the countdown starts at 2 and its end is what the log must show.
    /// </summary>
    protected override IEnumerable<PageStep> Operations => [CheckLogged("onCompletedCountDown")];

    protected override UIBattleUnusableContinueDialog.Entity CreateEntity() =>
        new() { contentsText = "This quest can't be continued.", countDownUnitText = "seconds", countDownTime = 2 };
}

public sealed class UIBattleRetireModalTestController : BattlePreview<UIBattleRetireModal, UIBattleRetireModal.Entity>
{
    /// <summary>
    /// The expected texts are those logged by the callbacks in CreateEntity; change them together.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("No", "click cancelButton"),
        CheckLogged("いいえボタン"),
        Step("Yes", "click retireButton"),
        CheckLogged("はいボタン"),
    ];

    protected override UIBattleRetireModal.Entity CreateEntity() => new()
    {
        dropItems = Drops(4),
        cancelButton = { onClick = () => Log("いいえボタン") },
        retireButton = { onClick = () => Log("はいボタン") },
    };
}

public sealed class UIBattleRetireDialogTestController : BattlePreview<UIBattleRetireModal, UIBattleRetireModal.Entity>
{
    protected override string About => "The same question before a run is begun again.";

    /// <summary>
    /// No drops are given here, unlike in the retire preview; only the type is set.
    /// </summary>
    protected override UIBattleRetireModal.Entity CreateEntity() =>
        new() { retireType = UIBattleRetireModal.RetireType.RETRY };
}

public sealed class UIBattleGuestListModalTestController
    : BattlePreview<UIBattleGuestListModal, UIBattleGuestListModal.Entity>
{
    /// <summary>
    /// The empty list is passed in a new entity, so the controller's own entity still has its five
    /// guests.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Send one away", "click kickButton"),
        CheckLogged("kickButton"),
        Step("All have left", () => view.Set(new() { cells = [] })),
        Step("It says so", "see emptyMessage"),
    ];

    /// <summary>
    /// Guests 0 to 4 have from 900 down to 220 HP and none to four effects, so the cells differ.
    /// </summary>
    protected override UIBattleGuestListModal.Entity CreateEntity() =>
        new() { cells = CreateTable<XIUIBattleGuestCell.Entity>(5, (i, cell) => cell.party = Guest(i)) };
}

public sealed class UIBattleFailedHintModalTestController
    : BattlePreview<UIBattleFailedHintModal, UIBattleFailedHintModal.Entity>
{
    /// <summary>
    /// One step for each value of the enum, so a new hint gets its step by itself. Only hint
    /// changes between steps; isRetryFree stays on.
    /// </summary>
    protected override IEnumerable<PageStep> Operations => Enum.GetValues<UIConstant.BattleHint>().Select(hint =>
        Step($"{hint}", () =>
        {
            entity.hint = hint;
            Set();
        }));

    protected override UIBattleFailedHintModal.Entity CreateEntity() => new() { isRetryFree = true };
}
