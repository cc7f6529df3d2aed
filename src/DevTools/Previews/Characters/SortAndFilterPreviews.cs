/*
 * Previews the sort and filter modals for characters and the attribute selector. The filter
 * preview builds its checkboxes from the view's own groups and hands the view's AllSelect and
 * Reset to the buttons, so its checks can compare clicks with the ticked values. The sort preview
 * adds only a title to what SortModalPreview provides.
 */
namespace VkoUI;

public sealed class UICharacterSortModalTestController()
    : SortModalPreview<UICharacterSortModal, UICharacterSortModal.Entity>("luck")
{
    protected override void OnSet() => entity.title = LocalizeTranslator.Translate("Character.Sort");
}

public sealed class UICharacterFilterModalTestController
    : VkoUITestControllerInOutBase<UICharacterFilterModal, UICharacterFilterModal.Entity>
{
    /// <summary>
    /// Weapons start ticked at random, so the reset has to come first. The list pattern matches
    /// exactly two entries, with BOW before WHIP.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Untick all, then tick two", "click resetButton", "click bow/origin", "click whip/origin"),
        Check("Only those are ticked", () =>
            view.weapons.FilteredList is [UIConstant.WeaponType.BOW, UIConstant.WeaponType.WHIP]),
        Step("Tick all", "click allSelectButton"),
        Check("The records have followed", () => entity.rarities!.All(box => box.isChecked)),
    ];

    /// <summary>
    /// Rarities above RARITY_3 start ticked, which gives the modal a mixed state to show.
    /// </summary>
    protected override UICharacterFilterModal.Entity CreateEntity() => new()
    {
        rarities = view.rarities.CreateEntities(rarity => rarity > UIConstant.Rarity.RARITY_3),
        attributes = view.attributes.CreateEntities(_ => true),
        weapons = view.weapons.CreateEntities(_ => Random.Next(2) == 0),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
    };
}

public sealed class XIUIAttributeSelectorTestController
    : VkoUITestControllerInOutBase<XIUIAttributeSelector, XIUIAttributeSelector.Entity>
{
    /// <summary>
    /// An enum value in an interpolated string is written by its name, so choosing moon logs MOON.
    /// The selector starts at FIRE, which makes the choice a real change.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Fold it out and choose", "click buttonArrow", "pause 0.2", "click moon/button"),
        CheckLogged("MOON"),
        Step("Fold it in", "click buttonArrow"),
    ];

    protected override XIUIAttributeSelector.Entity CreateEntity() =>
        new() { focusedAttributeType = UIConstant.AttributeType.FIRE, onSelect = type => Log($"{type}") };
}
