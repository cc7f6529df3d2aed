/*
 * Fills the blacksmith's screens with sample equipment and wires their buttons to local handlers,
 * so that selling, refining and resetting can be tried out here. A controller's CreateEntity
 * builds the data for its view; where Operations is given, it lists scripted steps and checks to
 * run against that data. The handlers first change the entity and then tell the view to redraw,
 * since the view reads what the entity holds. EquipmentPreview supplies the pieces, portraits,
 * proceeds and sales that several controllers share.
 */
using static VkoUI.GearSamples;
using static VkoUI.UIConstant.StatusType;
using static VkoUI.XIUIRefineStatusSkillOption;

namespace VkoUI;

/// <summary>The preview of a view that shows pieces of equipment.</summary>
public abstract class EquipmentPreview<TView, TEntity> : CharacterPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected const string PieceName = "Lamplighter's Cap";

    /// <summary>
    /// Everything scales with the number of pieces, so three pieces give 900, three medium and six
    /// small materials. The 300 must agree with the saleAmount that Sale gives each cell.
    /// </summary>
    protected static XIUIBlacksmithProceeds.Entity Proceeds(int pieces) =>
        new() { sellTotalAmount = 300 * pieces, expMaterialMedium = pieces, expMaterialSmall = 2 * pieces };

    /// <summary>
    /// Generic so that an entity derived from the portrait, such as the refine page, gets the same
    /// head data as a bare portrait and can then be filled further by the caller.
    /// </summary>
    protected static TPortrait Portrait<TPortrait>() where TPortrait : XIUIEquipmentPortrait.Entity, new() =>
        new() { thumb = "Lamplighter_Head", equipmentName = PieceName, equipmentType = 1, rarity = 4 };

    /// <summary>
    /// The upper bound of Random.Next is exclusive, so the rarity lies between 1 and 5. Each call
    /// makes a new entity, which lets Sale hang a separate click handler on each piece.
    /// </summary>
    protected XIUIEquipmentThumbnail.Entity Piece() =>
        new() { thumb = GetRotationRepeatPath(Pieces), rarity = Random.Next(1, 6), parameterValue = "3" };

    /// <summary>
    /// The spread runs the query at once into an array, so the random pieces are drawn one time and
    /// stay the same however often the array is read. A count of zero gives an empty array.
    /// </summary>
    protected XIUIEquipmentThumbnail.Entity[] Heap(int count) => [.. Enumerable.Range(0, count).Select(_ => Piece())];

    /// <summary>A sale whose cells can be ticked.</summary>
    protected XIUIBlacksmtihEquipmentSell.Entity Sale(XIUIBlacksmtihEquipmentSell shownIn)
    {
        // The first number of count repeats the 40 cells made below, and the two must be changed
        // together. The first slot of selectedCount starts at zero because no cell is ticked yet;
        // the click handler overwrites it.
        var sale = new XIUIBlacksmtihEquipmentSell.Entity { count = [40, 300], selectedCount = [0, 50] };
        sale.cells = CreateTable<XIUIBlacksmithSellEquipmentCell.Entity>(40, (index, cell) =>
        {
            (cell.entityIndex, cell.equipment, cell.saleAmount) = (index, Piece(), 300);
            // The handler captures sale as well as its own cell. It reads sale.cells when clicked,
            // by which time the table has been assigned.
            cell.equipment.button.onClick = () =>
            {
                cell.isSelect = !cell.isSelect;
                // The ticks are counted afresh instead of adding or subtracting one, so the number
                // can't drift from the cells. The count is stored first and then passed on: with
                // two ticked cells selectedCount[0] becomes 2 and the proceeds 600.
                sale.proceeds = Proceeds(sale.selectedCount![0] = sale.cells!.Count(it => it.isSelect));
                // Both redraws come after the entity has changed, or they would show the state
                // before the click. Only the clicked cell needs updating, but the totals depend on
                // the whole table.
                shownIn.OnUpdateCellAt(index);
                shownIn.OnUpdateSellAmounts();
            };
        });
        return sale;
    }
}

public sealed class UIBlacksmithTopViewTestController
    : CharacterPreview<UIBlacksmithTopView, UIBlacksmithTopView.Entity>
{
    /// <summary>
    /// Each check looks for the callback name that the step before it should have logged, so a step
    /// and its check must stay together. The way out goes through a click, the way back through a
    /// direct call on the view.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose the sale", "click item01/button"), CheckLogged("onFinishedOut"),
        Step("Bring the ring back", () => view.StartInAnimation()), CheckLogged("onFinishedIn"),
    ];

    /// <summary>
    /// The circle gets one item for each menu place, with its index as the type. All of them have
    /// the same handler, so whichever is clicked plays the way out.
    /// </summary>
    protected override UIBlacksmithTopView.Entity CreateEntity() => new()
    {
        campaign = { message = "Refining costs half" },
        circleSelector =
        {
            circleItems = CreateTable<UITopMenuCircleItem.Entity>(
                BlacksmithTopMenuCircleButtonSetting.MENU_MAX,
                (index, it) =>
                    (it.circleButton.itemType, it.circleButton.button.onClick) = (index, view.StartOutAnimation)),
        },
    };

    protected override void OnSetViewUpdateAfter()
    {
        // Without the condition, each later update of the view would play the entrance again.
        if (IsFirstSet) view.StartInAnimation();
    }
}

public sealed class XIUIBlacksmithTopMenuTestController
    : CharacterPreview<XIUIBlacksmithTopMenu, XIUIBlacksmithTopMenu.Entity>
{
    protected override XIUIBlacksmithTopMenu.Entity CreateEntity() => new() { message = "Half price", badgeText = "3" };
}

/// <summary>A bench without a server: ten stones make a level.</summary>
public sealed class UIBlacksmithEquipmentModalTestController
    : EquipmentPreview<UIBlacksmithEquipmentModal, UIBlacksmithEquipmentModal.Entity>
{
    /// <summary>
    /// Cap limits the level that can be reached. StonesPerLevel divides the chosen stones into
    /// whole levels and the rest that stays in the gauge.
    /// </summary>
    private const int Cap = 12, StonesPerLevel = 10;

    /// <summary>
    /// The steps build on each other. All 30 stones on a level 1 bench give 1 + 30 / 10 = 4, which
    /// the first check expects, and the reset brings the level back to 1. Each check waits until
    /// the touch panel is gone, because entity.refine is replaced only when the view reports that
    /// it has finished.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose all stones", "click maxButton", "see nextLevel", "see notice"),
        Step("Refine", "click refineButton", "see touchDisablePanel", "gone touchDisablePanel"),
        Check("It has its level", () => entity.refine.level == 4),
        Step("A great success", () => entity.refine.refineSuccessType = UIConstant.RefineSuccess.GREAT),
        Step("Reset it", "click refineResetButton", "see touchDisablePanel", "gone touchDisablePanel"),
        Check("It is as new", () => entity.refine.level == 1),
        Step("Tick a piece", "click sellTab", "click cells/cell1/button", "see cell1/tick"),
    ];

    protected override UIBlacksmithEquipmentModal.Entity CreateEntity() =>
        new() { refine = CreateBench(1), sell = Sale(view.sell) };

    /// <summary>
    /// Builds a complete page for one level, with handlers that close over this page, its stones
    /// and its starting level. A finished refinement therefore doesn't patch the old page but calls
    /// this again, which also puts the chosen stones back to zero.
    /// </summary>
    private XIUIBlacksmithEquipmentRefine.Entity CreateBench(int level)
    {
        var page = Portrait<XIUIBlacksmithEquipmentRefine.Entity>();
        // The amount owned, the slider's maximum and the 30 passed by maxButton are the same
        // quantity and must be changed together.
        var stones = new XIUIEquipmentRefineMaterialCell.Entity
        {
            name = "Whetstone", thumb = "Item_0022_ReinforceEquip-Medium", possessionAmount = 30,
            slider = { maxValue = 30 },
        };
        (page.level, page.resultLevel, page.maxLevel, page.resultMaxLevel) = (level, level, Cap, Cap);
        (page.isInitialLevel, page.possessionAmount, page.enhancementMaterialCellList) = (level == 1, 50_000, [stones]);
        page.mainOption = new() { mainEfficacyValue = $"+{20 * level}" };
        // The order matters: Choose reaches the unopened option by index 1 to set its notice.
        page.subOptions = [new() { statusType = MP, mainEfficacyValue = "+6" }, new() { isUnopened = true }];
        page.setOption = new() { seriesName = "Lamplighter", description = "Luck up by 8%", seriesEquippedCount = 1 };
        page.expGauge.maxList = [0, StonesPerLevel];
        (stones.maxButton.onClick, page.resetButton.onClick) = (() => Choose(30), () => Choose(0));
        // The amount is read at the moment of the press, so repeated presses go on from the latest
        // choice.
        stones.incTriangleButton.onPress = () => Choose(stones.consumeAmount + 1);
        stones.decTriangleButton.onPress = () => Choose(stones.consumeAmount - 1);
        // The cast cuts off the fraction, so a slider value of 12.7 chooses 12 stones.
        stones.slider.onPress = value => Choose((int)value);
        (page.refineButton.onClick, page.refineResetButton.onClick) = (Refine, view.refine.RefineReset);
        // A reset only changes the result level. onRefineFinished then reads it to build the new
        // bench, so this has to run first.
        page.onRefineReset = () => page.resultLevel = 1;
        // The level reached on the old page becomes the starting level of the new one. The new
        // bench is stored in the entity and handed to the view in one expression, so that the
        // checks and the screen look at the same object.
        page.onRefineFinished = () => view.refine.Set(entity.refine = CreateBench(page.resultLevel));
        return page;

        // The buttons and the slider all end here, which keeps slider, amount and cost in step.
        // Each stone costs 80, so 30 stones ask for 2400.
        void Choose(int count)
        {
            (stones.slider.value, stones.consumeAmount, page.requiredAmount) = (count, count, 80 * count);
            // Integer division counts whole levels only: from level 1, 25 stones lead to 3. From
            // level 11, 30 stones would lead to 14, which is cut to 12 and marks the page as being
            // at its maximum.
            page.isMaxLevel = (page.resultLevel = Math.Min(Cap, level + count / StonesPerLevel)) == Cap;
            page.subOptions![1].isAddSubOptionNotice = page.resultLevel > level;
            // What doesn't make a full level stays in the gauge: 25 stones leave 5, and 30 leave
            // 0.
            page.expGauge.to = count % StonesPerLevel;
            view.refine.Set(page);
        }

        void Refine()
        {
            // The options to animate are set before Refine starts. Their main value follows the
            // same 20 per level as CreateBench, so at level 4 the animation ends on +80, the value
            // the next bench shows.
            view.refine.OptionAnimationInfo =
            [
                new(page.resultLevel, RefineResultType.UNLOCKED,
                    new() { statusType = LUCK, mainEfficacyValue = "+4" }, 1),
                new(page.resultLevel, RefineResultType.ENHANCED,
                    new() { mainResultValue = $"+{20 * page.resultLevel}" }),
            ];
            view.refine.Refine();
        }
    }
}

public sealed class UIBlacksmithSellCollectionViewTestController
    : EquipmentPreview<UIBlacksmithSellCollectionView, UIBlacksmithSellCollectionView.Entity>
{
    /// <summary>
    /// Ticking and unticking the same cell brings the selection back to zero, which is the state in
    /// which the lock is checked. The sorting steps get two functions: one reads the equipment from
    /// the current cells, the other writes the chosen key, order and filter into the sale.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tick a piece", "click cells/cell1/button", "see cell1/tick"),
        Step("Take it back", "click cells/cell1/button", "gone cell1/tick"),
        Check("Nothing can be sold", () => view.sell.sellButton.isLock),
        .. SortAndFilter(
            () => entity.sell.cells!.Select(cell => cell.equipment),
            (key, order, isFiltered) => (entity.sell.displaySortKey, entity.sell.displaySortOrder,
                entity.sell.isFiltered) = (key, order, isFiltered)),
    ];

    protected override UIBlacksmithSellCollectionView.Entity CreateEntity() => new() { sell = Sale(view.sell) };
}

public sealed class UIBlacksmithSellConfirmModalTestController
    : EquipmentPreview<UIBlacksmithSellConfirmModal, UIBlacksmithSellConfirmModal.Entity>
{
    /// <summary>
    /// Both calls must get the same number, so that the total of 4500 belongs to the 15 pieces
    /// shown.
    /// </summary>
    protected override UIBlacksmithSellConfirmModal.Entity CreateEntity() =>
        new() { equipments = Heap(15), proceeds = Proceeds(15) };
}

public sealed class UIBlacksmithSellResultModalTestController
    : EquipmentPreview<UIBlacksmithSellResultModal, UIBlacksmithSellResultModal.Entity>
{
    protected override UIBlacksmithSellResultModal.Entity CreateEntity() =>
        new() { equipmentAmount = 15, proceeds = Proceeds(15) };
}

public sealed class UIBlacksmithEquipmentRefineResultModalTestController
    : EquipmentPreview<UIBlacksmithEquipmentRefineResultModal, UIBlacksmithEquipmentRefineResultModal.Entity>
{
    /// <summary>
    /// The main option follows the bench's rule of 20 per level: level 1 gives +20 and level 3
    /// gives +60.
    /// </summary>
    protected override UIBlacksmithEquipmentRefineResultModal.Entity CreateEntity() => new()
    {
        equipment = Piece(), equipmentName = PieceName, lvBefore = [1, 12], lvAfter = [3, 12],
        refineSuccessType = UIConstant.RefineSuccess.GREAT, mainOption = { paramBefore = "+20", paramAfter = "+60" },
        subOptions = [new() { statusType = LUCK, paramBefore = "", paramAfter = "+4" }],
    };
}

public sealed class UIBlacksmithEquipmentResetModalTestController
    : EquipmentPreview<UIBlacksmithEquipmentResetModal, UIBlacksmithEquipmentResetModal.Entity>
{
    /// <summary>
    /// The check depends on isEnoughResetHammer, which CreateEntity sets by hand beside the
    /// amounts; it isn't worked out from them.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Check("With too few hammers it can't be reset", () => view.resetButton.isLock)];

    protected override UIBlacksmithEquipmentResetModal.Entity CreateEntity() => new()
    {
        equipment = Portrait<XIUIEquipmentPortrait.Entity>(), level = [6, 12], resultLevel = [1, 12],
        mainOption = Option(HP), subOptions = [Option(MP), Option(LUCK)],
        resultMainOption = { efficacyValue = "+2" }, resultSubOptions = [new() { statusType = MP }],
        requireAmounts = [3, 4], isEnoughResetHammer = false, totalAmount = 8000,
    };
}

public sealed class UIBlacksmithEquipmentResetResultModalTestController
    : EquipmentPreview<UIBlacksmithEquipmentResetResultModal, UIBlacksmithEquipmentResetResultModal.Entity>
{
    protected override UIBlacksmithEquipmentResetResultModal.Entity CreateEntity() =>
        new() { equipment = Piece(), equipmentName = PieceName, mainOption = Option(HP), subOptions = [Option(MP)] };
}
