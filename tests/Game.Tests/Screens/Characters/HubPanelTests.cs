using static Tarnel.Tests.Screens.Grower;

namespace Tarnel.Tests.Screens;

public sealed class HubPanelTests : IDisposable
{
    private readonly Grower _he = new();

    public void Dispose() => _he.Dispose();

    [Fact]
    public void What_is_tried_on_is_dropped_only_after_a_question_and_once_worn_gives_the_numbers_that_were_shown()
    {
        var (corin, fenna) = (_he.Member(Corin), _he.Member(Fenna));
        string[] open = ["click equipmentButton", "wait UIEquipmentChangeView"];
        const string Try = "click equipments/cell0/button";
        _he.OpenHub(corin);
        _he.Drive([.. open, Try, "click equipButton", "pause 1"]);
        _he.OpenHub(fenna);
        _he.Drive([.. open, Try]);
        _he.Drive(
            "click UIFrontView/backButton", "click UIGenericModal/negativeButton", "gone UIGenericModal",
            "see equipButton", "click UIFrontView/backButton", "click UIGenericModal/positiveButton",
            "wait UICharacterDetailsView");
        _he.Drive(open);
        Assert.True(_he.View<UIEquipmentChangeView>().equipButton.isLock);

        _he.Drive(Try, "click equippedItems/body", "pause 0.5", Try, "click equippedItems/arm", "pause 0.5", Try);
        var shown = _he.View<UIEquipmentChangeView>().entity.characterStatus;
        _he.Drive("click equipButton", "click UIEquipmentChangeConfirmModal/okButton", "pause 1");

        var status = _he.View<UICharacterDetailsView>().entity.detailsContainer.status;
        Assert.NotEmpty(shown.protectorSetOption.efficacyValue!);
        Assert.Equal(
            (shown.hp.changeValue, shown.magicDefence.changeValue), (status.hp.value, status.magicDefence.value));
        _he.Restart();
        Assert.Equal((0, 3), (_he[corin].ModelEquipments.Length, _he[fenna].ModelEquipments.Length));
    }

    [Fact]
    public void Gems_are_swapped_grown_for_the_price_shown_and_taken_off_and_an_unsaved_lock_outlasts_it()
    {
        var (corin, fenna) = (_he.Member(Corin), _he.Member(Fenna));
        void Carry(int cell) =>
            _he.Drive($"click UIMemoryGemDetailsView/materials/cell{cell}", "click memoryGemChangeButton", "pause 1");
        string[] open = ["click UICharacterDetailsView/memoryGem/button", "wait UIMemoryGemDetailsView"];
        _he.OpenHub(corin);
        _he.Drive(open);
        Carry(0);
        _he.OpenHub(fenna);
        _he.Drive(["click itemLock", .. open]);
        Carry(2);
        var (his, hers) = (_he[corin].MemoryGemId, _he[fenna].MemoryGemId);
        Carry(0);
        Assert.Equal((hers, his), (_he[corin].MemoryGemId, _he[fenna].MemoryGemId));

        _he.Drive("click UIMemoryGemDetailsView/refineTab", "click memoryGemMaterialCellList/cell2/maxButton");
        var left = _he.Gold - _he.View<UIMemoryGemDetailsView>().refineContainer.entity.refineButton.amount;
        _he.Drive("click UIMemoryGemDetailsView/refineButton/button", "click UIMemoryGemRefineResultModal/closeButton");
        Assert.Equal((left, true), (_he.Gold, _he[fenna].ModelMemoryGem!.IsLevelMax));

        _he.Drive("click UIMemoryGemDetailsView/detailsTab");
        Carry(0);
        _he.Back("UICharacterDetailsView");
        _he.Back("UICharacterCollectionView");
        _he.Restart();
        Assert.Equal((hers, "", true), (_he[corin].MemoryGemId, _he[fenna].MemoryGemId, _he[fenna].IsLocked));
    }

    [Fact]
    public void The_stepper_stops_at_the_first_unit_that_reaches_the_cap()
    {
        UserItem Book(long id) => new(id, 20, _he.Game.Get<Tarnel.Master.Masters>().FindItem(id)!);

        // They are worth 100 and 1,000.
        var stepper = new ExpStepper([Book(1030001), Book(1030002)], heldExp: 0, capExp: 1250, () => { });
        var (a, b) = (stepper.Cells[0], stepper.Cells[1]);
        (Action Tap, int A, int B)[] taps =
        [
            (a.decTriangleButton.onPress!, 0, 0), (a.maxButton.onClick!, 13, 0), (() => b.slider.onPress!(2), 13, 0),
            (a.decTriangleButton.onPress!, 12, 0), (b.maxButton.onClick!, 12, 1), (() => a.slider.onPress!(13), 3, 1),
            (stepper.Clear, 0, 0),
        ];

        foreach (var (tap, wantedA, wantedB) in taps)
        {
            tap();
            Assert.Equal((wantedA, wantedB), (a.consumeAmount, b.consumeAmount));
        }
    }
}
