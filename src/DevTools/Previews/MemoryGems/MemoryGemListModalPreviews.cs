/*
 * Tries out the sort and filter modals for memory gems. The sort preview passes a key to its base
 * and sets only the title. The filter preview lets the view tick its own boxes and checks that the
 * entity's records follow, then switches all boxes off and on by itself.
 */
namespace VkoUI;

public sealed class UIMemoryGemSortModalTestController()
    : SortModalPreview<UIMemoryGemSortModal, UIMemoryGemSortModal.Entity>("luck")
{
    protected override void OnSet() => entity.title = LocalizeTranslator.Translate("MemoryGem.Sort");
}

public sealed class UIMemoryGemFilterModalTestController
    : VkoUITestControllerInOutBase<UIMemoryGemFilterModal, UIMemoryGemFilterModal.Entity>
{
    /// <summary>
    /// The check reads the entity and not the boxes, so it passes only if the view writes the ticks
    /// back into the records.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tick all", "click allSelectButton"),
        Check("The records have followed", () => entity.rarities!.All(box => box.isChecked)),
        Await("By itself: none, all, none, all", AutoChecked),
    ];

    /// <summary>
    /// Reads the view's own rarity boxes to make the records, and binds the buttons to methods of
    /// the view, so the view must exist before this runs.
    /// </summary>
    protected override UIMemoryGemFilterModal.Entity CreateEntity() => new()
    {
        rarities = view.rarities.CreateEntities(rarity => rarity > UIConstant.Rarity.RARITY_3),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
    };

    /// <summary>
    /// Odd ticks check the boxes and even ones clear them, so the four passes end with all of them
    /// checked.
    /// </summary>
    private async Task AutoChecked()
    {
        for (var tick = 0; tick < 4; tick++)
        {
            view.SetCheck(tick % 2 == 1);
            // Waits after each change so that it can be seen, with the wait tied to the object's
            // lifetime.
            await Wait.Seconds(0.5, Object.Lifetime);
        }
    }
}
