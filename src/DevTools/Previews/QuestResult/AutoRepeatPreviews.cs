/*
 * Shows the modals of auto repeat with sample data: the settings, the choice of a recovery item
 * and the results of a series. The settings modal has logic of its own: its check boxes and
 * buttons lead to Count, which changes the entity and calls Set, and OnSet works out what depends
 * on the count. The others mainly fill records, some with samples inherited from QuestPreview and
 * ResultPreview.
 */
using static VkoUI.XIUIAutoRepeatResultDetailsLogCell;

namespace VkoUI;

public sealed class UIAutoRepeatSettingsModalTestController
    : QuestPreview<UIAutoRepeatSettingsModal, UIAutoRepeatSettingsModal.Entity>
{
    private const int Cost = 12;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("One more", "click incRepeatCountButton", "expect repeatCount 2"),
        Step("Never below one", "click decRepeatCountButton", "expect repeatCount 1"),
        Check("It can't be lowered", () => !entity.canDecrease),
    ];

    protected override UIAutoRepeatSettingsModal.Entity CreateEntity() => new()
    {
        repeatCount = 1, canIncrease = true,
        recoverItemThumb = AnyItem(), recoverItemName = "Tea", recoverItemAmount = 12,
        repeatCountCheckBox = { isChecked = true, onValueChanged = isOn => Count(isOn) },
        noRestrictionsCheckBox = { onValueChanged = isOn => Count(!isOn) },
        incRepeatCountButton = { onPress = () => Count(true, 1) },
        decRepeatCountButton = { onPress = () => Count(true, -1) },
    };

    /// <summary>
    /// Both values follow from repeatCount, so code that changes the count only has to call Set. A
    /// count of 2 gives canDecrease true and 24 stamina; a count of 1 gives false and 12.
    /// </summary>
    protected override void OnSet() =>
        (entity.canDecrease, entity.consumeStamina) = (entity.repeatCount > 1, entity.repeatCount * Cost);

    /// <summary>
    /// Keeps the two check boxes opposite to each other. They call it with step 0,
    /// noRestrictionsCheckBox with its value turned round, while the buttons pass true and so also
    /// switch counting on.
    /// </summary>
    private void Count(bool counts, int step = 0)
    {
        // A check box that reports the state already held changes nothing, so Set isn't run again
        // for it. A button press has a step and gets past this test.
        if (step == 0 && counts == entity.repeatCountCheckBox.isChecked
            && counts != entity.noRestrictionsCheckBox.isChecked)
            return;
        (entity.repeatCountCheckBox.isChecked, entity.noRestrictionsCheckBox.isChecked) = (counts, !counts);
        // Lowering from 1 would give 0, which is raised to 1 again.
        entity.repeatCount = Math.Max(1, entity.repeatCount + step);
        Set();
    }
}

public sealed class UIAutoRepeatChooseItemModalTestController
    : QuestPreview<UIAutoRepeatChooseItemModal, UIAutoRepeatChooseItemModal.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose another", "click items/cell1/button"),
        Check("Only that is chosen", () => entity.items is [{ isSelected: false }, { isSelected: true }, ..]),
    ];

    /// <summary>
    /// The amounts run 20, 10, 0, so the third item is disabled.
    /// </summary>
    protected override UIAutoRepeatChooseItemModal.Entity CreateEntity() => new()
    {
        items = CreateTable<XIUIAutoRepeatChooseItemCell.Entity>(3, (i, cell) =>
        {
            (cell.thumb, cell.name, cell.amount) = (AnyItem(), $"Tea {i + 1}", 20 - 10 * i);
            (cell.isSelected, cell.isEnabled) = (i == 0, cell.amount > 0);
            // The view moves the selection, but the script looks for it in entity.items, so the
            // change has to reach these records.
            cell.button.onClick = () => view.UpdateSelectedItems(cell);
        }),
    };
}

public sealed class XIUIAutoRepeatSettingsRestoreItemTestController
    : VkoUITestControllerInOutBase<XIUIAutoRepeatSettingsRestoreItem, XIUIAutoRepeatSettingsRestoreItem.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("Choose it", "click selectCheckBox/origin"), Check("It is chosen", () => view.selectCheckBox.isChecked)];

    protected override XIUIAutoRepeatSettingsRestoreItem.Entity CreateEntity() => new()
    {
        possessionAmount = "12", possessionLabel = "Owned", name = "Tea",
    };
}

public sealed class UIQuestResultAutoRepeatModalTestController
    : VkoUITestControllerInOutBase<UIQuestResultAutoRepeatModal, UIQuestResultAutoRepeatModal.Entity>
{
    protected override UIQuestResultAutoRepeatModal.Entity CreateEntity() => new();
}

public sealed class UIAutoRepeatResultModalTestController
    : ResultPreview<UIAutoRepeatResultModal, UIAutoRepeatResultModal.Entity>
{
    protected override UIAutoRepeatResultModal.Entity CreateEntity() => new()
    {
        repeatCount = 24, failedCount = 1, recoveryStaminaCount = 3, totalLucreAmount = 28_800, rewards = AnyDrops(19),
        endedBy = LocalizeTranslator.Translate("Quest.StaminaShortageWarning"),
    };
}

public sealed class UIAutoRepeatResultDetailsModalTestController
    : ResultPreview<UIAutoRepeatResultDetailsModal, UIAutoRepeatResultDetailsModal.Entity>
{
    private const int Runs = 9;

    protected override UIAutoRepeatResultDetailsModal.Entity CreateEntity() => new()
    {
        logs = CreateTable<Entity>(Runs, (i, log) =>
        {
            (log.time, log.repeatCount) = ($"01:{Random.Next(60):00}", [i + 1, Runs]);
            // Of the nine runs the third, sixth and ninth fail. Those get an empty reward below,
            // the others a helmet or a sold item in turn.
            log.resultType = i % 3 == 2 ? ResultType.FAILED : ResultType.WIN;
            log.clearReward = (i % 3) switch
            {
                0 => Helmet(new XIUIAutoRepeatResultDetailsReward.Entity { rewardItem = AnyEquipment() }),
                1 => new() { rewardItem = AnyThing(), name = "Item x2", saleAmount = 40, isSold = true },
                _ => new(),
            };
        }),
    };
}
