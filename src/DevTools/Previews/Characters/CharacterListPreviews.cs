/*
 * Fills the character list, the sale screens, the refine menu and the frame expansion modal with
 * sample data, and plays through some of them. CreateEntity makes an entity and wires its buttons;
 * Operations, where there is one, lists steps that click in the view or call the controller, with
 * checks that read the entity or the log. Handlers change the entity first and refresh the view
 * after, either through Set or by the parts that changed.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

public sealed class UICharacterCollectionViewTestController
    : CharacterPreview<UICharacterCollectionView, UICharacterCollectionView.Entity>
{
    private const int ThumbnailCount = 120;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap one", "click characters/cell2/button"),
        Check("It is selected", () => entity.characters![2].isSelected),
        Step("Sort by luck", () => OnChangeSortKey(SortKey.SORT_BY_LUCK, SortOrder.ORDER_BY_ASCENDING)),
        Step("Filter", () => OnFiltered(true)),
        Step("Point at the first", () => view.FocusTutorialCharacterAt(0)),
    ];

    public void OnChangeSortKey(SortKey key, SortOrder order)
    {
        // The characters keep their places: only the status that each thumbnail displays follows
        // the key, and Set then passes the change on.
        foreach (var character in entity.characters!) character.displayStatus = GetParameterBySortKey(key);
        (entity.displaySortKey, entity.displaySortOrder) = (key, order);
        Set();
    }

    public void OnFiltered(bool isFiltered)
    {
        entity.isFiltered = isFiltered;
        Set();
    }

    public void SetSelected(int index, bool isSelected)
    {
        entity.characters![index].isSelected = isSelected;
        // The flag is already in the entity, so when ShownAt gives null the selection is kept and
        // there is merely no cell to redraw.
        view.characters.ShownAt(index)?.SetSelected(isSelected);
    }

    protected override UICharacterCollectionView.Entity CreateEntity()
    {
        var characters = Crowd(ThumbnailCount);
        // Both variables are new in each round, so each handler keeps its own pair. isSelected is
        // read at the click, so a second tap turns the selection off again.
        foreach (var (index, character) in characters.Index())
        {
            character.button.onLongTap = () => Log("長押し");
            character.button.onClick = () =>
            {
                Log("タップ");
                SetSelected(index, !character.isSelected);
            };
        }
        return new()
        {
            screenTitle = UIScreenConstant.Screen.CharacterCollection, characterCount = $"{ThumbnailCount}/200",
            characters = characters,
        };
    }
}

public sealed class UICharacterSellCollectionViewTestController
    : CharacterPreview<UICharacterSellCollectionView, UICharacterSellCollectionView.Entity>
{
    private const int ThumbCreateNum = 40, PossessMax = 999, TotalAmountMax = 999_999_999, SingleAmountMax = 9_999_999;

    /// <summary>
    /// The last click hits cell0 again and drops it, which leaves cell1 and cell2, so selectedCount
    /// must be [2, 40]. The lambdas read entity when a step runs, not when the list is made.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose three, drop one", "click cells/cell0", "click cells/cell1", "click cells/cell2", "pause 0.5",
            "click cells/cell0"),
        Check("Two are counted", () => entity.selectedCount is [2, ThumbCreateNum]),
        .. SortAndFilter(
            () => entity.cells!.Select(cell => cell.character),
            (key, order, isFiltered) =>
                (entity.displaySortKey, entity.displaySortOrder, entity.isFiltered) = (key, order, isFiltered)),
    ];

    protected override UICharacterSellCollectionView.Entity CreateEntity()
    {
        var cells = Cells<XIUICharacterSellCollectionCell.Entity>(ThumbCreateNum, Toggle);
        foreach (var cell in cells)
        {
            // Next leaves out its upper bound, so a cell is worth at most 9,999,998 and forty come
            // to 399,999,920, which is below the cap in Toggle.
            cell.saleAmount = Random.Next(SingleAmountMax);
            (cell.blackTazloCoinAmount, cell.statusWaterAmount) = (Random.Next(1, 8), Random.Next(1, 8));
        }
        return new() { cells = cells, count = [ThumbCreateNum, PossessMax], selectedCount = [0, ThumbCreateNum] };
    }

    private void Toggle(XIUICharacterSellCollectionCell.Entity cell)
    {
        cell.isSelect = !cell.isSelect;
        // Count and sum are taken afresh from the flags at each click, so they cannot drift from
        // what is selected. Both are in the entity before the view is told to redraw.
        var chosen = Array.FindAll(entity.cells!, it => it.isSelect);
        entity.selectedCount = [chosen.Length, ThumbCreateNum];
        entity.totalAmount = Math.Min(TotalAmountMax, chosen.Sum(it => it.saleAmount));
        view.OnUpdateCellAt(cell.id);
        view.OnUpdateSellAmounts();
        Log($"cells[{cell.id}]");
    }
}

public sealed class UICharacterSellConfirmModalTestController
    : CharacterPreview<UICharacterSellConfirmModal, UICharacterSellConfirmModal.Entity>
{
    protected override UICharacterSellConfirmModal.Entity CreateEntity() =>
        new() { characters = Crowd(40), statusWaterAmount = 52, blackTazloCoinAmount = 52 };

    protected override void OnSet() => entity.totalAmount = Random.Next(999_999_999);
}

public sealed class UICharacterSellResultModalTestController
    : CharacterPreview<UICharacterSellResultModal, UICharacterSellResultModal.Entity>
{
    /// <summary>
    /// Index 0 gives Item_0071_Drop with ×1, and index 3 gives Item_0074_Drop with ×4.
    /// </summary>
    protected override UICharacterSellResultModal.Entity CreateEntity() => new()
    {
        messageFormat = Say("Shop.CharacterSellRewardItem"),
        items = CreateTable<XIUICharacterSellResultRewardCell.Entity>(4, (index, cell) =>
        {
            (cell.reward.thumb, cell.reward.assetType) = ($"Item_007{index + 1}_Drop", ThumbnailAssetType.ITEM);
            (cell.amount, cell.animationFlag) = ($"×{index + 1}", true);
        }),
    };

    protected override void OnSet() =>
        (entity.sellCharNum, entity.sellResultAmount) = (Random.Next(1, 99), Random.Next(1, 999_999_999));
}

public sealed class UIRefineTopViewTestController : VkoUITestControllerInOutBase<UIRefineTopView,
UIRefineTopView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose an art", "click item01/button"), CheckLogged("onFinishedOut"),
        Step("Bring the ring back", () => view.StartInAnimation()), CheckLogged("onFinishedIn"),
    ];

    protected override UIRefineTopView.Entity CreateEntity() => new()
    {
        circleSelector =
        {
            circleItems = CreateTable<UITopMenuCircleItem.Entity>(RefineTopMenuCircleButtonSetting.MENU_MAX, Fill),
        },
    };

    protected override void OnSetViewUpdateAfter()
    {
        // Without this test a later Set would start the animation again.
        if (IsFirstSet) view.StartInAnimation();
    }

    /// <summary>
    /// The method group binds to view at once, so view has to exist when CreateEntity runs.
    /// </summary>
    private void Fill(int index, UITopMenuCircleItem.Entity item) =>
        (item.circleButton.itemType, item.circleButton.button.onClick) = (index, view.StartOutAnimation);
}

public sealed class UIPossessionFrameExpansionModalTestController
    : CharacterPreview<UIPossessionFrameExpansionModal, UIPossessionFrameExpansionModal.Entity>
{
    /// <summary>
    /// The gems have to agree with the price by hand: 300 less 50 leaves 250.
    /// </summary>
    protected override UIPossessionFrameExpansionModal.Entity CreateEntity() => new()
    {
        title = "Make room for more characters?", beforePossessionFrame = 200, afterPossessionFrame = 210,
        confirmMessage = 50, beforeGem = 300, afterGem = 250,
    };

    protected override void OnSetViewUpdateAfter() => view.okButton.SetLabel("Yes");
}
