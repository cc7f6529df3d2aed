/*
 * Makes plain check boxes behave as five groups of exclusive choices. OnFirstSet gives each box a
 * callback that ticks it and clears the rest of its group. The entity lists its records in the
 * same order as the view lists its boxes, so one pair of indexes means the same choice in both; a
 * box added to one table has to be added to the other at the same place.
 */
namespace VkoUI;

/// <summary>How a character fights when it is left to itself: five groups with one tick each.</summary>
public sealed partial class UICharacterStrategyChangeModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUICheckBox targetNearBy, targetSameEnemy, targetAnother, targetBoss;
    [Part] public readonly XIUICheckBox aiBalance, aiAttacker, aiSupporter, aiHealer;
    [Part] public readonly XIUICheckBox specialAttackAllowed, specialAttackNotAllowed;
    [Part] public readonly XIUICheckBox skillAllowed, skillNotAllowed, skillAllowedWithMP50PerOver;
    [Part] public readonly XIUICheckBox characterSwitchAllowed, characterSwtichNotAllowed;

    /// <summary>
    /// Each access builds new arrays, but the boxes in them are the same objects.
    /// </summary>
    private XIUICheckBox[][] Groups =>
    [
        [targetNearBy, targetSameEnemy, targetAnother, targetBoss],
        [aiBalance, aiAttacker, aiSupporter, aiHealer],
        [specialAttackAllowed, specialAttackNotAllowed],
        [skillAllowed, skillNotAllowed, skillAllowedWithMP50PerOver],
        [characterSwitchAllowed, characterSwtichNotAllowed],
    ];

    /// <summary>Ticks one box of a group and no other.</summary>
    public static void SetDisabledGroupCheckBox(XIUICheckBox[] group, int selectedIndex)
    {
        // Index 1 in a group of three gives off, on, off. An index outside the group clears it.
        foreach (var (index, box) in group.Index()) box.SetChecked(index == selectedIndex);
    }

    protected override void OnFirstSet()
    {
        foreach (var group in Groups)
        {
            // Group and index are new variables in each round, so each callback keeps its own
            // pair. A click on a box that is already ticked leaves it ticked, as its own index is
            // set to true again.
            foreach (var (index, box) in group.Index())
                box.controlsCheckBox.SetOnClickCallback(() => SetDisabledGroupCheckBox(group, index));
        }
    }

    public partial class Entity
    {
        /// <summary>By category, and within each by type.</summary>
        public XIUICheckBox.Entity[][] Groups =>
        [
            [targetNearBy, targetSameEnemy, targetAnother, targetBoss],
            [aiBalance, aiAttacker, aiSupporter, aiHealer],
            [specialAttackAllowed, specialAttackNotAllowed],
            [skillAllowed, skillNotAllowed, skillAllowedWithMP50PerOver],
            [characterSwitchAllowed, characterSwtichNotAllowed],
        ];
    }
}
