/*
 * Feeds the equipment and memory gem screens with samples and scripts the clicks that try them.
 * GearSamples makes the pieces that several of them share, and its members are used by bare name
 * through the using static line. Most of the work is in the memory gem details preview, where Show
 * and Toggle answer clicks on material cells by changing the entity and refreshing just their own
 * container, while PlaySlideInAnimation changes the tab through Set. Other previews mainly return
 * a fixed entity or log what their callbacks receive.
 */
using static VkoUI.UIConstant;
using static VkoUI.GearSamples;

namespace VkoUI;

public static class GearSamples
{
    /// <summary>
    /// Pieces is a pattern and not a finished path: its {0} has to be filled, so it is passed
    /// through GetRotationRepeatPath before it becomes a thumb.
    /// </summary>
    public const string Card = "FirstSnow", Pieces = "ImageAssets/Thumb/Equipment/{0}";

    /// <summary>
    /// A new entity comes from each call, so a change to one gem does not show in another.
    /// </summary>
    public static XIUIMemoryGemThumbnail.Entity Gem(int limitBreaks = 0) =>
        new() { thumb = Card, rarity = 5, parameterValue = 24, limitBreakCount = limitBreaks };

    /// <summary>
    /// The numbers follow from the type so that options differ: type 4 gives +28 and a counter of
    /// 1.
    /// </summary>
    public static XIUIEquipmentStatusSkillOption.Entity Option(UIConstant.StatusType type) =>
        new() { statusType = type, efficacyValue = $"+{7 * (int)type}", refineCounter = (int)type % 3 };
}

public sealed class UIEquipmentChangeViewTestController
    : CharacterPreview<UIEquipmentChangeView, UIEquipmentChangeView.Entity>
{
    /// <summary>
    /// The ring is clicked first because the log check after it needs that click. The toggle then
    /// swaps the two status panels, and each step names both the part that must appear and the one
    /// that must go.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Another slot", "click equippedItems/ring", "see ring/selectedFrame", "gone head/selectedFrame"),
        CheckLogged("ring.onClick"),
        Step("The statuses", "click toggleButton", "see characterStatus", "gone equipmentStatus"),
        .. SortAndFilter(
            () => entity.equipments!,
            (key, order, isFiltered) =>
                (entity.displaySortKey, entity.displaySortOrder, entity.isFiltered) = (key, order, isFiltered)),
    ];

    protected override UIEquipmentChangeView.Entity CreateEntity()
    {
        // Rarity runs 5, 4, 3, 2, 1 and starts again at index 5, so the eighteen pieces cover each
        // rarity more than once.
        var pieces = CreateTable<XIUIEquipmentThumbnail.Entity>(18, (index, it) =>
            (it.thumb, it.rarity, it.parameterValue) = (GetRotationRepeatPath(Pieces), 5 - index % 5, "1"));
        // The head and body slots take the same objects as the first two list entries, so a sort
        // step that changes displayStatus in the list changes them as well. The arrows for mp are
        // set by hand, since a fall from 212 to 200 is not detected here; keep the flags in step
        // with the numbers.
        return new()
        {
            equipments = pieces, wearer = "Fenna's equipment", wearerFace = Fenna().thumb,
            equipmentStatus =
            {
                thumb = pieces[0].thumb, equipmentName = "Reed Hat", equipmentType = 1, rarity = 5, level = 3,
                maxLevel = 15, mainOption = Option(UIConstant.StatusType.HP),
                subOptions = [Option(UIConstant.StatusType.MP), Option(UIConstant.StatusType.LUCK)],
                setOption = { seriesName = "Marsh Warden", description = "Luck up by 8%", seriesEquippedCount = 2 },
            },
            characterStatus =
            {
                character = Fenna(), characterName = "Fenna", hp = { value = 3344, changeValue = 3796 },
                mp = { value = 212, changeValue = 200, isParameterUp = false, isParameterDown = true },
                protectorSetOption = { seriesName = "Marsh Warden", efficacyValue = "Luck up by 8%" },
            },
            equippedItems =
            {
                head = { equipment = pieces[0] }, body = { equipment = pieces[1] }, arm = { isBlank = true },
                necklace = { isBlank = true }, ring = { isBlank = true }, special = { isBlank = true },
            },
        };
    }
}

public sealed class UIEquipmentChangeConfirmModalTestController
    : CharacterPreview<UIEquipmentChangeConfirmModal, UIEquipmentChangeConfirmModal.Entity>
{
    protected override UIEquipmentChangeConfirmModal.Entity CreateEntity() => new()
    {
        confirmMessage = Say("Equipment.UIEquipmentChangeConfirmModal"),
        selectedItems = CreateTable<XIUIEquipmentChangeConfirmSelectItem.Entity>(3, (index, it) =>
        {
            // Three items take three types in a row from HEAD, so the enum needs at least two more
            // values after it.
            it.equipmentType = UIConstant.EquipmentType.HEAD + index;
            it.equipment = new()
            {
                thumb = GetRotationRepeatPath(Pieces), rarity = 4, parameterValue = "6", equippingCharacter = "Suvi",
            };
        }),
    };
}

public sealed class UIEquipmentDetailsModalTestController
    : CharacterPreview<UIEquipmentDetailsModal, UIEquipmentDetailsModal.Entity>
{
    /// <summary>
    /// The lock callback only logs the new state and leaves the entity as it is. The gauge stands
    /// at a third, 40 of 120.
    /// </summary>
    protected override UIEquipmentDetailsModal.Entity CreateEntity() => new()
    {
        thumb = GetRotationRepeatPath(Pieces), name = "Reed Hat", equipmentType = 1, rarity = 4, level = 3, exp = 80,
        expGauge = { value = 40, max = 120 }, materialName = "Marsh Warden", setOption = "Luck up by 8%",
        mainOption = Option(UIConstant.StatusType.HP), subOptions = [Option(UIConstant.StatusType.LUCK)],
        onLockStateChanged = isLocked => Log($"{isLocked}"),
    };
}

public sealed class UIEquipmentFilterModalTestController
    : CharacterPreview<UIEquipmentFilterModal, UIEquipmentFilterModal.Entity>
{
    /// <summary>
    /// The boxes start at random, so unticking all comes first to reach a known state. The checks
    /// read the entity and not the view, which proves that the buttons' work was written back to
    /// the records.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Untick all", "click resetButton"),
        Check("Nothing is ticked", () => !entity.equipments!.Any(box => box.isChecked)),
        Step("Tick all", "click allSelectButton"),
        Check("The records have followed", () => entity.equipments!.All(box => box.isChecked)),
    ];

    /// <summary>
    /// The checkbox entities come from the view's own groups, so view must exist by now. In
    /// onValueChanged the assignment inside the brackets stores the index and also yields it:
    /// choosing 1 sets focusedIndex to 1 and logs Marsh. An index out of range would be stored
    /// before the lookup throws.
    /// </summary>
    protected override UIEquipmentFilterModal.Entity CreateEntity() => new()
    {
        rarities = view.rarities.CreateEntities(_ => true),
        equipments = view.equipments.CreateEntities(_ => Random.Next(2) == 0),
        setOptions =
        {
            options = [new() { text = "All" }, new() { text = "Marsh", entityId = 1 }],
            onValueChanged = index => Log(entity.setOptions.options![entity.setOptions.focusedIndex = index].text),
        },
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
    };
}

public sealed class UIEquipmentSortModalTestController()
    : SortModalPreview<UIEquipmentSortModal, UIEquipmentSortModal.Entity>("series")
{
    /// <summary>
    /// Only the title is set here; the entity itself comes from SortModalPreview.
    /// </summary>
    protected override void OnSet() => entity.title = LocalizeTranslator.Translate("Equipment.Sort");
}

public sealed class UIMemoryGemDetailsViewTestController
    : CharacterPreview<UIMemoryGemDetailsView, UIMemoryGemDetailsView.Entity>
{
    /// <summary>
    /// Cells count from zero while the names count from one, so a click on cell1 has to show Gem 2.
    /// The material is chosen after the click on limitBreakTab, as its cells lie in that container.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose another gem", "click detailsContainer/materials/cell1"),
        Step("It is shown", "expect detailsContainer/memoryGemName \"Gem 2\""),
        Step("Choose a material", "click limitBreakTab", "click limitBreakContainer/materials/cell1"),
        Step("It shows what comes of it", "see resultDetails"),
        Step("Slide the story in", () => PlaySlideInAnimation(UIMemoryGemDetailsView.StoryTab)),
        Step("And out", view.PlayOutAnimation),
        Step("Slide the first tab in", () => PlaySlideInAnimation(UIMemoryGemDetailsView.DetailsTab)),
    ];

    public void PlaySlideInAnimation(int selectIndex)
    {
        // A number outside the tabs is drawn to the nearest one. Clamp throws if its lower bound
        // is above its upper, so DetailsTab must not come after LimitBreakTab.
        entity.selectedTab =
            Math.Clamp(selectIndex, UIMemoryGemDetailsView.DetailsTab, UIMemoryGemDetailsView.LimitBreakTab);
        // The tab has to reach the view before the animation starts, or the old tab would slide
        // in.
        Set();
        view.PlayInAnimation();
    }

    protected override UIMemoryGemDetailsView.Entity CreateEntity()
    {
        // CreateMaterials runs once for each of the two tabs, so they hold separate cells with
        // separate handlers: a click shows a gem in one and toggles a material in the other.
        var it = new UIMemoryGemDetailsView.Entity
        {
            character = Fenna(), isCharacterSet = true,
            detailsContainer = { memoryGem = Gem(), materials = CreateMaterials(Show) },
            storyContainer =
                { name = "First Snow", storyText = "Everyone came out in slippers.", sourceText = "Orvane" },
            refineContainer = { memoryGem = Gem(), resultLevel = 24, resultLevelMax = 50 },
            limitBreakContainer =
                { resultLevel = [24, 56], resultLimitBreakCount = 1, materials = CreateMaterials(Toggle) },
        };
        // These three containers share the sheet type, so their common fields are filled in one
        // loop. The story container is not among them and gets its name above.
        foreach (var sheet in (XIUIMemoryGemSheet.Entity[])[it.detailsContainer, it.refineContainer,
            it.limitBreakContainer])
        {
            (sheet.memoryGemName, sheet.memoryGemCard, sheet.memoryGemCardRarityFrame) = ("First Snow", Card, 5);
            (sheet.level, sheet.skillDescription) = ([24, 50], "Magical attack up by 5%.");
        }
        return it;
    }

    private static XIUIMemoryGemLimitBreakMaterialCell.Entity[] CreateMaterials(
        Action<XIUIMemoryGemLimitBreakMaterialCell.Entity> onClick) =>
        CreateTable<XIUIMemoryGemLimitBreakMaterialCell.Entity>(6, (index, cell) =>
            (cell.entityIndex, cell.memoryGem, cell.button.onClick) = (index, Gem(), () => onClick(cell)));

    private void Show(XIUIMemoryGemLimitBreakMaterialCell.Entity cell)
    {
        // Only this container is set again, so the other tabs are left alone. The card stays the
        // same, and the name is what tells one gem from the next.
        var page = entity.detailsContainer;
        (page.memoryGem, page.memoryGemName) = (cell.memoryGem, $"Gem {cell.entityIndex + 1}");
        view.detailsContainer.Set(page);
    }

    private void Toggle(XIUIMemoryGemLimitBreakMaterialCell.Entity cell)
    {
        // The flag is turned before either refresh is called, so both the cell and the result can
        // show the new selection.
        cell.isSelect = !cell.isSelect;
        view.limitBreakContainer.UpdateMaterialCellAt(cell.entityIndex);
        view.limitBreakContainer.UpdateResult();
    }
}

public sealed class UIMemoryGemDetailsCardViewTestController
    : CharacterPreview<UIMemoryGemDetailsCardView, UIMemoryGemDetailsCardView.Entity>
{
    /// <summary>
    /// The close button is clicked after a pause of 0.6, and the check then waits on the log for
    /// the end of the cancel animation.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Zoom", () => view.Zoom(true)), Step("Close", "pause 0.6", "click closeButton"),
        CheckLogged("onZoomCancelAnimationFinished"),
    ];

    protected override UIMemoryGemDetailsCardView.Entity CreateEntity() =>
        new() { card = Card, rarity = 5, onClick = () => view.Zoom(false) };
}

public sealed class UIMemoryGemLimitBreakConfirmModalTestController
    : CharacterPreview<UIMemoryGemLimitBreakConfirmModal, UIMemoryGemLimitBreakConfirmModal.Entity>
{
    /// <summary>
    /// usesGrownMaterial is set by hand and not worked out from the materials, of which the second
    /// has one limit break. resultLimitBreakCount likewise has to match the 2 given to Gem.
    /// </summary>
    protected override UIMemoryGemLimitBreakConfirmModal.Entity CreateEntity() => new()
    {
        memoryGem = Gem(), resultMemoryGem = Gem(2), resultLimitBreakCount = 2, materials = [Gem(), Gem(1)],
        usesGrownMaterial = true, requiredAmount = 10_000,
    };
}

public sealed class UIMemoryGemLimitBreakResultModalTestController
    : CharacterPreview<UIMemoryGemLimitBreakResultModal, UIMemoryGemLimitBreakResultModal.Entity>
{
    /// <summary>
    /// The level stays at 50 and only the second number of the pair rises, from 50 to 62.
    /// </summary>
    protected override UIMemoryGemLimitBreakResultModal.Entity CreateEntity() => new()
    {
        memoryGemCard = Card, cardRarityFrame = 5, level = [50, 50], resultLevel = [50, 62], resultLimitBreakCount = 2,
        elementAttackLevel = 3, resultElementAttackLevel = 4, elementAttackMaxLevel = 5,
        onCompletedEffectAnimation = () => Log("限界突破エフェクトの演出完了"),
    };
}

public sealed class UIMemoryGemLimitBreakPerfectConvexModalTestController
    : CharacterPreview<UIMemoryGemLimitBreakPerfectConvexModal, UIMemoryGemLimitBreakPerfectConvexModal.Entity>
{
    protected override UIMemoryGemLimitBreakPerfectConvexModal.Entity CreateEntity() =>
        new() { skillLevelName = "HP up by 5%.", resultSkillLevelName = "HP up by 10%." };
}

public sealed class UIMemoryGemRefineResultModalTestController
    : CharacterPreview<UIMemoryGemRefineResultModal, UIMemoryGemRefineResultModal.Entity>
{
    /// <summary>
    /// Here the first number rises, from 12 to 24, while the second stays at 50.
    /// </summary>
    protected override UIMemoryGemRefineResultModal.Entity CreateEntity() => new()
    {
        memoryGemCard = Card, cardRarityFrame = 5, level = [12, 50], resultLevel = [24, 50], exp = 310,
        expGauge = { value = 1, max = 3 }, hp = { value = 230, afterValue = 352 }, success = RefineSuccess.GREAT,
        onCompeltedEffectAnimation = () => Log("エフェクト終了"),
    };
}
