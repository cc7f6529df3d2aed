using Tarnel.Engine.Gallery;

namespace VkoUI;

public sealed class UIMemoryGemSortModalTestController
    : VkoUITestControllerInOutBase<UIMemoryGemSortModal, UIMemoryGemSortModal.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("Another key", "click luck/button", "see luck/selected", "gone level/selected")];

    protected override UIMemoryGemSortModal.Entity CreateEntity() => new()
    {
        title = "Sort",
        onSelectSortKey = key => Show(entity.selectedSortKey = key),
        onSelectSortOrder = order => Show(entity.selectedSortOrder = order),
    };

    private void Show(Enum choice)
    {
        Log($"{choice}");
        Set();
    }
}

public sealed class UIMemoryGemFilterModalTestController
    : VkoUITestControllerInOutBase<UIMemoryGemFilterModal, UIMemoryGemFilterModal.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tick all", "click allSelectButton"),
        Check("The records have followed", () => entity.rarities!.All(box => box.isChecked)),
        Await("By itself: none, all, none, all", AutoChecked),
    ];

    protected override UIMemoryGemFilterModal.Entity CreateEntity() => new()
    {
        rarities = view.rarities.CreateEntities(rarity => rarity > UIConstant.Rarity.RARITY_3),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
    };

    private async Task AutoChecked()
    {
        for (var tick = 0; tick < 4; tick++)
        {
            view.SetCheck(tick % 2 == 1);
            await Wait.Seconds(0.5, Object.Lifetime);
        }
    }
}
