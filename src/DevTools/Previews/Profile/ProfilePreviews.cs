/*
 * Supplies sample data for a profile view and two text input modals, so that each can be shown and
 * tried out on its own. CreateEntity builds the record a view displays, and Operations lists
 * scripted clicks with what should be seen after them. Callbacks in the records lead back into the
 * view or to Log, whose lines the script can check.
 */
namespace VkoUI;

public sealed class UIProfileViewTestController : PeoplePreview<UIProfileView, UIProfileView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Look at a weapon", "click proficiencies/cell0/button", "see weaponProficiencyDetails"),
        Step("And away", "click weaponProficiencyDetails/button", "gone weaponProficiencyDetails"),
    ];

    /// <summary>
    /// The figures agree with each other: the gauge stands at 660 of 1000, which leaves the 340 of
    /// nextRankExp.
    /// </summary>
    protected override UIProfileView.Entity CreateEntity() => new()
    {
        card = AnyCard(), userName = "Corin", comment = "I light the lamps.", id = 100_000_001, rank = 12,
        nextRankExp = 340,
        rankExpGauge = new() { max = 1000, value = 660 },
        proficiencies = CreateTable<XIUIProfileWeaponProficiencyCell.Entity>(10, (i, cell) =>
        {
            (cell.weaponIcon, cell.level, cell.expGauge) = (i + 1, i * 3 + 1, new() { max = 10, value = i });
            // Passing the cell opens its details; the button inside the details passes null, after
            // which the script expects them gone.
            cell.button.onClick = () => view.ShowProficiencyDetails(cell);
        }),
        weaponProficiencyDetails =
        {
            name = "Axe", weaponIcon = 1, attributeIcon = 4, level = 7, nextExp = 120,
            efficacyList = CreateTable<XIUIProfileProficiencyEfficacyCell.Entity>(
                3, (i, line) => (line.efficacyName, line.efficacyValue) = ($"Bonus {i + 1}", "12.34%")),
            button = { onClick = () => view.ShowProficiencyDetails(null) },
        },
    };
}

public sealed class UIUserNameInputModalTestController
    : VkoUITestControllerInOutBase<UIUserNameInputModal, UIUserNameInputModal.Entity>
{
    /// <summary>
    /// Typing has to go on after the name already there: "Corin" and "ne" give "Corinne", which
    /// okButton logs from GetUserName.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Step("Write on", "click messageField", "type \"ne\"", "click okButton"), CheckLogged("Corinne")];

    protected override UIUserNameInputModal.Entity CreateEntity() =>
        new() { userName = "Corin", okButton = { onClick = () => Log(view.GetUserName()) } };
}

public sealed class UIUserCommentInputModalTestController
    : VkoUITestControllerInOutBase<UIUserCommentInputModal, UIUserCommentInputModal.Entity>
{
    protected override UIUserCommentInputModal.Entity CreateEntity() => new() { placeholder = "I light the lamps." };
}
