/*
 * Supplies sample records for the stamina dialogs. The base class calls CreateEntity once on load,
 * hands the record to the view and offers the steps. The figures are fixed, so a button without an
 * action of its own only writes a log line.
 */
namespace VkoUI;

public sealed class UIStaminaSelectionModalTestController
    : VkoUITestControllerInOutBase<UIStaminaSelectionModal, UIStaminaSelectionModal.Entity>
{
    /// <summary>
    /// The second pair, 75 and 60, covers a first number above the second.
    /// </summary>
    protected override UIStaminaSelectionModal.Entity CreateEntity() => new()
    {
        ap = { name = "Stamina", description = "For quests", value = [12, 90] },
        sp = { name = "Event stamina", description = "For events", value = [75, 60] },
    };
}

public sealed class UIStaminaRecoverConfirmModalTestController
    : VkoUITestControllerInOutBase<UIStaminaRecoverConfirmModal, UIStaminaRecoverConfirmModal.Entity>
{
    protected override UIStaminaRecoverConfirmModal.Entity CreateEntity() => new();
}

public sealed class UIStaminaRecoverChooseModalTestController
    : QuestPreview<UIStaminaRecoverChooseModal, UIStaminaRecoverChooseModal.Entity>
{
    /// <summary>
    /// i % 3 gives the amounts 0, 1, 2, 0, 1, so drinks 1 and 4 have none left and are disabled.
    /// </summary>
    protected override UIStaminaRecoverChooseModal.Entity CreateEntity() => new()
    {
        title = "Take a rest",
        message = "How would you like to recover?",
        stamina = [12, 90],
        items = CreateTable<XIUIStaminaRecoverItemCell.Entity>(5, (i, cell) =>
        {
            (cell.thumb, cell.name, cell.description) = (AnyItem(), $"Drink {i + 1}", $"Stamina +{i * 10 + 10}");
            (cell.itemAmount, cell.isEnabled, cell.chooseButtonLabel) = (i % 3, i % 3 > 0, "Use");
        }),
    };
}

public sealed class UIStaminaRecoverModalTestController
    : QuestPreview<UIStaminaRecoverModal, UIStaminaRecoverModal.Entity>
{
    /// <summary>
    /// The record gives incButton no action, so the base fills in one that logs its path, which the
    /// check looks for. The gem step only changes the record; the common Set step that follows
    /// shows it.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("One more", "click incButton"),
        CheckLogged("incButton"),
        Step("With gems", () => entity.recoverMethod = UIStaminaRecoverModal.RecoverMethod.USE_GEM),
    ];

    protected override UIStaminaRecoverModal.Entity CreateEntity() => new()
    {
        item = { thumb = AnyItem(), beforeStamina = 12, afterStamina = 52, useAmount = 2 },
        gem = { beforeStamina = 12, afterStamina = 72, beforeGem = 300, afterGem = 250, confirmMessage = "Use 50?" },
    };
}
