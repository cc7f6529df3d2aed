/*
 * Prepares what is shown before a sortie: party selection, supporters, filters, boosts and the
 * equipment limit. QuestPreview is the base for these and for other quest previews; it makes
 * headings, characters, gems and enemies, mostly from random values, so the scripts check states
 * and log lines rather than those figures. Handlers in the entities write to the log, and the
 * scripts read it after a click.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The samples that the views of a sortie share.</summary>
public abstract class QuestPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected static XIUIQuestHeading.Entity Heading() => new()
    {
        chapter = { chapterType = UIQuestConstant.ChapterType.BOSS, chapterNumber = "2-5" },
        title = "Old Drowse",
        difficulty = UIQuestConstant.Difficulty.HARD,
        recommendCombatPower = 2400,
        recommendCombatPowerReachedCount = 3,
    };

    protected string AnyItem() => GetRandomPath("ImageAssets/Thumb/Item/{0}");
    protected string AnyFace() => GetRandomPath("ImageAssets/Thumb/Character/{0}/card");

    /// <summary>
    /// Upper bounds of Random.Next are left out: levels are 1 to 99, rarities 1 to 5, attribute and
    /// weapon types 1 to 7, and the state is one of 0, 1 and 2.
    /// </summary>
    protected XIUIPartyCharacter.Entity AnyCharacter() => new()
    {
        thumb = AnyFace(),
        level = Random.Next(1, 100),
        rarity = Random.Next(1, 6),
        attributeType = Random.Next(1, 8),
        weaponType = Random.Next(1, 8),
        combatPower = Random.Next(1000, 9999),
        combatPowerState = (XIUIPartyCharacter.CombatPowerState)Random.Next(3),
    };

    protected XIUIMemoryGemThumbnail.Entity AnyGem() => new()
    {
        thumb = GetRandomPath("ImageAssets/Thumb/MemoryGem/{0}/256"),
        rarity = Random.Next(2, 4),
        parameterValue = Random.Next(1, 99),
        displayStatus = UIConstant.StatusType.LEVEL,
    };

    /// <summary>
    /// Takes up to three numbers in a row from a start of 1 to 5, so none exceeds 7: start 5 and
    /// count 3 give 5, 6, 7. A count of 0 gives an empty list, an enemy without attributes.
    /// </summary>
    protected XIUIQuestDetailsEnemyCell.Entity AnyEnemy() => new()
    {
        thumb = GetRotationRepeatPath("ImageAssets/Thumb/Enemy/{0}"),
        name = "Enemy",
        attributeNumList = [.. Enumerable.Range(Random.Next(1, 6), Random.Next(4))],
    };
}

public sealed class UIQuestSortiePrepViewTestController
    : QuestPreview<UIQuestSortiePrepView, UIQuestSortiePrepView.Entity>
{
    /// <summary>
    /// The later steps call the view directly, without a click, to show states that are set from
    /// code. Each builds on the one before: sliding is stopped and then allowed again before the
    /// layout changes.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Switch repeats on", "click autoRepeatSwitch"),
        CheckLogged("AutoLapMode True"),
        Step("With a boost", () => view.SetBoostItem(true)),
        Step("Lock the start", () => view.playButton.isLock = true),
        Step("Hold the parties still", () => view.SetSlideEnabled(false)),
        Step("Let them go", () => view.SetSlideEnabled(true)),
        Step("Three members", () => view.partySelection.SetFormationLayout(PartyFormationType.TRIO)),
        Step("In the abyss", () => entity.contentType = UIQuestConstant.QuestContentType.ABYSS),
    ];

    protected override UIQuestSortiePrepView.Entity CreateEntity() => new()
    {
        heading = Heading(),
        hint = "Watch the ground, and step out of what glows.",
        displayHintButton = true,
        isDisplayEpInfo = true,
        partySelection = { partyList = CreateTable<XIUIParty.Entity>(8, Fill) },
        playButton = { beforeStamina = 40, afterStamina = 28 },
        onSwitchAutoRepeatMode = isOn => Log($"AutoLapMode {isOn}"),
        onSwitchScenarioSkip = isOn => Log($"ScenarioSkip {isOn}"),
    };

    /// <summary>
    /// The index sets the bonus, from 0 for the first party to 70 for the eighth; the members are
    /// random.
    /// </summary>
    private void Fill(int index, XIUIParty.Entity party)
    {
        // The array holds references to the teams the party already has, so the members assigned
        // in the loop end up in the party itself.
        foreach (var team in new[] { party.team1, party.team2, party.team3 })
            (team.main, team.sub) = (AnyMember(), AnyMember());
        (party.partyItem.item1, party.partyEpTotalPercentage) = (AnyItem(), index * 10);
    }

    private XIUIPartyMember.Entity AnyMember() => new() { character = AnyCharacter(), memoryGem = AnyGem() };
}

public sealed class UIQuestSupporterModalTestController
    : QuestPreview<UIQuestSupporterModal, UIQuestSupporterModal.Entity>
{
    /// <summary>
    /// The toggle goes round in a circle from faces to equipment to statuses and back to faces, so
    /// these steps only work in this order. "Index 0" is just the end of the line that gets logged.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose one", "click supporterList/cell0/choose"),
        CheckLogged("Index 0"),
        Step("Equipment", "click toggleButton", "see currentSupporter/equipment"),
        Step("Statuses", "click toggleButton", "see supporterList/cell1/status"),
        Step("Faces", "click toggleButton", "gone supporterList/cell1/status"),
    ];

    /// <summary>
    /// Two cells are special cases: the second has markup in its name, to show how the view treats
    /// it, and the third has reached its play count.
    /// </summary>
    protected override UIQuestSupporterModal.Entity CreateEntity() => new()
    {
        currentSupporter = { character = AnyCharacter(), isSelected = true, userName = "Own" },
        attributeSelector = { onSelect = type => Log($"Selected Attrib attr {type}") },
        supporterList = CreateTable<XIUIQuestSupportMember.Entity>(12, (i, card) =>
        {
            (card.character, card.memoryGem, card.isMaxPlayCount) = (AnyCharacter(), AnyGem(), i == 2);
            (card.userName, card.rank) = (i == 1 ? "<b>Tag</b>" : $"Player {i}", Random.Next(1, 100));
            card.supporterType = UIQuestConstant.SupporterType.FRIEND;
            // Each row has its own i, so the handler logs the index of the row that was clicked.
            card.button.onClick = () => Log($"Selected Supporter Index {i}");
        }),
    };
}

public sealed class UISupporterFilterModalTestController
    : VkoUITestControllerInOutBase<UISupporterFilterModal, UISupporterFilterModal.Entity>
{
    /// <summary>
    /// The checks read the entity and not the boxes on screen, so Reset and AllSelect have to write
    /// their result back to these records.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Untick all", "click resetButton"),
        Check("Nothing is ticked", () => !entity.weapons!.Any(box => box.isChecked)),
        Step("Tick all", "click allSelectButton"),
        Check("The records have followed", () => entity.weapons!.All(box => box.isChecked)),
    ];

    /// <summary>
    /// Needs a finished view, whose own groups create the records. Rarities start ticked and
    /// weapons at random, so the script clears them before it ticks them all.
    /// </summary>
    protected override UISupporterFilterModal.Entity CreateEntity() => new()
    {
        rarities = view.rarities.CreateEntities(_ => true),
        weapons = view.weapons.CreateEntities(_ => Random.Next(2) == 0),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
    };
}

/// <summary>
/// Everything but the argument "luck" comes from SortModalPreview.
/// </summary>
public sealed class UISupporterSortModalTestController()
    : SortModalPreview<UISupporterSortModal, UISupporterSortModal.Entity>("luck");

public sealed class UIBoostItemModalTestController : QuestPreview<UIBoostItemModal, UIBoostItemModal.Entity>
{
    /// <summary>
    /// Amounts fall from 2 to 0, so the third boost is the one there isn't enough of. Only the
    /// second has isInitializeCheckBox set.
    /// </summary>
    protected override UIBoostItemModal.Entity CreateEntity() => new()
    {
        items = CreateTable<XIUIBoostItem.Entity>(3, (i, item) =>
        {
            (item.thumb, item.name, item.description) = (AnyItem(), $"Boost {i}", "50% more from one quest.");
            (item.beforeAmount, item.isEnoughAmount, item.isInitializeCheckBox) = (2 - i, i < 2, i == 1);
            item.onClick = isOn => Log($"{i} {isOn}");
        }),
    };
}

/// <summary>
/// The sample is four pieces over the limit: 304 held with room for 300.
/// </summary>
public sealed class UIEquipmentLimitExcessModalTestController
    : VkoUITestControllerInOutBase<UIEquipmentLimitExcessModal, UIEquipmentLimitExcessModal.Entity>
{
    protected override UIEquipmentLimitExcessModal.Entity CreateEntity() =>
        new() { possessionAmount = 304, maxLimitAmount = 300 };
}
