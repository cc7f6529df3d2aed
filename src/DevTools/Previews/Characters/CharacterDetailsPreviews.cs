/*
 * Shows a character's details, card and status breakdown, and the modals for changing costume,
 * weapon and strategy. The sample entities carry their own handlers: a tap changes the cells, and
 * then the view is told which parts to redraw. In the details view every change of a drop goes
 * through Choose, which keeps cell, slider and status preview equal. DressUpPreview holds the
 * shelf and the single choice that the costume and weapon modals share.
 */
namespace VkoUI;

public sealed class UICharacterDetailsViewTestController
    : CharacterPreview<UICharacterDetailsView, UICharacterDetailsView.Entity>
{
    /// <summary>
    /// One limit for the slider, the amount owned, the maximum and the clamp in Choose. If they
    /// differed, the max button could ask for more than the slider can show.
    /// </summary>
    private const int MostDrops = 100;

    /// <summary>
    /// The first cell belongs to HP, so its clicks show up in the hp line: the maximum of 100 less
    /// one is 99. The reset then has to bring the same line to zero.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose drops", "click statusWaterTab", "click cell0/maxButton", "click cell0/decButton"),
        Check("They are previewed", () => Water.entity.hp.addedPreviewValue == MostDrops - 1),
        Step("Take them back", "click statusWaterContainer/resetButton"),
        Check("None is left", () => Water.entity.hp.addedPreviewValue == 0),
        Step("Slide out", view.PlaySlideOutAnimation), Step("Slide in", view.PlaySlideInAnimation),
        Step("Fade out", view.PlayFadeOutAnimation), Step("Fade in", view.PlayFadeInAnimation),
    ];

    private XIUICharacterDetailsStatusWater Water => view.statusWaterContainer;

    protected override UICharacterDetailsView.Entity CreateEntity()
    {
        // SevenStatuses.Of returns the seven parameters as a tuple, which is spread over the
        // properties in the order written here. Each gets its own random value from 0 to 998.
        var it = new XIUICharacterDetailsStatus.Entity { unitPreview = Figure, limitBreakCount = 2 };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(
                _ => new XIUICharacterDetailsStatusParameter.Entity { value = Random.Next(999), addition = 40 });
        // The reset handler finds the cells through Water.entity when clicked, because the entity
        // is still being built at this point. It sends each cell through Choose with zero, so the
        // status lines are cleared along with the cells.
        return new()
        {
            characterCount = 2, isMemoryGemSet = true,
            detailsContainer =
            {
                name = "Fenna", nickName = "Warden of the Marsh", attributeIcon = 2, weaponIcon = 4, status = it,
                strategyType = "Balanced", commonStatus = { level = [42, 70], exp = 1200, rarity = 4, maxRarity = 6 },
            },
            statusWaterContainer =
            {
                name = "Fenna", statusWaterList = CreateTable<XIUIStatusWaterCell.Entity>(7, FillDrop),
                resetButton = { onClick = () => Array.ForEach(Water.entity.statusWaterList!, cell => Choose(cell, 0)) },
            },
        };
    }

    private void FillDrop(int index, XIUIStatusWaterCell.Entity cell)
    {
        (cell.entityIndex, cell.name, cell.thumb) = (index, $"Drop {index + 1}", $"Item_007{index + 1}_Drop");
        cell.slider.maxValue = cell.maxAmount = cell.possessionAmount = MostDrops;
        // Rounding up makes the smallest drag count as a drop: a slider value of 0.2 chooses 1.
        // Choose then writes the whole number back to the slider.
        cell.slider.onPress = value => Choose(cell, (int)MathF.Ceiling(value));
        // At zero this asks for -1, and incButton can likewise ask for 101. Neither checks the
        // limits, because Choose clamps the amount.
        cell.decButton.onPress = () => Choose(cell, cell.amount - 1);
        cell.incButton.onPress = () => Choose(cell, cell.amount + 1);
        cell.maxButton.onClick = () => Choose(cell, MostDrops);
    }

    private void Choose(XIUIStatusWaterCell.Entity cell, int amount)
    {
        // The cell's index is added to HP to find its status, so the order of the cells must match
        // the order of the enum from HP onwards. The cell with index 0 changes HP.
        var type = UIConstant.StatusType.HP + cell.entityIndex;
        // One clamped number is assigned to the cell, the preview and the slider together, so they
        // can't disagree. An amount of -1 becomes 0, and 101 becomes 100.
        cell.slider.value = Water.LineOf(type)!.entity.addedPreviewValue = cell.amount =
            Math.Clamp(amount, 0, MostDrops);
        // The cell, the buttons and the status line are updated separately, after the values are
        // stored. Leaving one out would keep that part at the old amount.
        Water.UpdateWaterAmountAt(cell.entityIndex);
        Water.UpdateButtons();
        Water.UpdateParameter(type);
    }
}

public sealed class UICharacterDetailsCardViewTestController
    : CharacterPreview<UICharacterDetailsCardView, UICharacterDetailsCardView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Zoom", () => view.Zoom(true)), Step("Close", "pause 0.6", "click closeButton"),
        Check("It is small again", () => !view.IsZoom),
    ];

    protected override UICharacterDetailsCardView.Entity CreateEntity() =>
        new() { card = "ImageAssets/Thumb/Character/Fenna/card", onClick = () => view.Zoom(false) };
}

public sealed class UICharacterStatusDetailsModalTestController
    : CharacterPreview<UICharacterStatusDetailsModal, UICharacterStatusDetailsModal.Entity>
{
    /// <summary>
    /// The shares add up to the value shown: 600 + 50 + 40 + 30 + 20 + 10 = 750. Whoever changes
    /// one of them must change the total as well. The seven types are counted up from HP.
    /// </summary>
    protected override UICharacterStatusDetailsModal.Entity CreateEntity() => new()
    {
        cells = CreateTable<XIUICharacterStatusDetailsCell.Entity>(7, (index, cell) =>
        {
            (cell.type, cell.value, cell.characterValue) = (UIConstant.StatusType.HP + index, 750, 600);
            (cell.memGemValue, cell.equipmentValue, cell.passiveSkillValue, cell.weaponValue) = (50, 40, 30, 20);
            (cell.statusWaterValue, cell.statisWaterLabel) = (10, "Apple Drop");
        }),
    };
}

/// <summary>Of the two modals with a shelf, from which one thing is chosen.</summary>
public abstract class DressUpPreview<TView, TEntity> : CharacterPreview<TView, TEntity>
    where TView : UICharacterDressUpModal, IHasEntity<TEntity>
    where TEntity : UICharacterDressUpModal.Entity
{
    /// <summary>
    /// The first cell starts out selected, so a click on the second must clear one and set the
    /// other. The pattern checks both and ignores the rest.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose another", "click items/cell1"),
        Check("Only that is chosen", () => entity.items is [{ isSelected: false }, { isSelected: true }, ..]),
    ];

    /// <summary>
    /// Builds the cells with the first one selected, which the callers repeat as selectedItemIndex
    /// = 0. The doubled braces leave a literal {0} in the path for GetRotationRepeatPath, as in
    /// ImageAssets/Thumb/Weapon/{0}.
    /// </summary>
    protected XIUICharacterDressUpItemCell.Entity[] Shelf(
        int count, UIConstant.ThumbnailAssetType kind, string folder) =>
        CreateTable<XIUICharacterDressUpItemCell.Entity>(count, (index, cell) =>
        {
            (cell.item.thumb, cell.item.assetType) = (GetRotationRepeatPath($"ImageAssets/Thumb/{folder}/{{0}}"), kind);
            (cell.entityIndex, cell.isSelected, cell.item.button.onClick) = (index, index == 0, () => Choose(cell));
            // Only weapons can have a bearer here, and every third one stays free: cells 0, 3 and
            // 6 have none, while 1, 2, 4 and 5 do.
            if (index % 3 != 0 && kind == UIConstant.ThumbnailAssetType.WEAPON)
                cell.equippingCharacter = Anybody().thumb;
        });

    private void Choose(XIUICharacterDressUpItemCell.Entity tapped)
    {
        // The tapped cell flips and all others are cleared, so at most one is selected. Tapping
        // the selected cell again leaves none, which is why the button state is updated too.
        foreach (var cell in entity.items!) cell.isSelected = cell == tapped && !cell.isSelected;
        view.items.Refresh();
        view.UpdateButtonState();
    }
}

public sealed class UICharacterCostumeChangeModalTestController
    : DressUpPreview<UICharacterCostumeChangeModal, UICharacterCostumeChangeModal.Entity>
{
    protected override UICharacterCostumeChangeModal.Entity CreateEntity() => new()
    {
        items = Shelf(2, UIConstant.ThumbnailAssetType.COSTUME, "Costume"), selectedItemIndex = 0,
        preview = { name = "Festival Cloak", description = "Wine-red wool.", unitPreview = Figure },
    };
}

public sealed class UICharacterWeaponChangeModalTestController
    : DressUpPreview<UICharacterWeaponChangeModal, UICharacterWeaponChangeModal.Entity>
{
    private const string OtherFigure = "Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword";

    /// <summary>
    /// The shared steps run first. The last one stores the new figure in the entity while showing
    /// it, so a later update from the entity keeps it.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        .. base.Operations,
        Step("Another figure", () => view.preview.unitPreview.Set(entity.preview.unitPreview = OtherFigure)),
    ];

    protected override UICharacterWeaponChangeModal.Entity CreateEntity() => new()
    {
        items = Shelf(20, UIConstant.ThumbnailAssetType.WEAPON, "Weapon"), selectedItemIndex = 0,
        preview =
        {
            name = "Midwinter Bow", description = "Cut from a tree that slept.", unitPreview = Figure,
            unitAnimationName = "Battle_Idle", statusType = UIConstant.StatusType.LUCK, parameterValue = "5%",
        },
    };
}

public sealed class UICharacterStrategyChangeModalTestController
    : CharacterPreview<UICharacterStrategyChangeModal, UICharacterStrategyChangeModal.Entity>
{
    protected override UICharacterStrategyChangeModal.Entity CreateEntity()
    {
        var entity = new UICharacterStrategyChangeModal.Entity();
        // Checks the first choice of each group so that none starts without one. Each group must
        // therefore have at least one entry.
        foreach (var group in entity.Groups) group[0].isChecked = true;
        return entity;
    }
}
