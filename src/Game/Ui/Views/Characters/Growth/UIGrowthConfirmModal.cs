/*
 * Builds the confirmation dialogs for three kinds of growth on a base with the title, both
 * thumbnails, the price and the cancel button. Each dialog declares its own button to accept and
 * its own materials. Evolution and limit break also draw the state that would follow, in OnSet,
 * from the result values in the entity.
 */
namespace VkoUI;

/// <summary>
/// Asks before a character grows beyond its cap: it is shown before and after, with the price in gold.
/// </summary>
public abstract partial class UIGrowthConfirmModal : UIModalBase
{
    [Part] public readonly XIUITextExtends title;
    [Part] public readonly XIUICharacterThumbnail character, resultCharacter;
    [Part<int>] public readonly XIUITextExtends requiredAmount;
    [Part] public readonly XIUIButtonExtends cancelButton;
}

public sealed partial class UICharacterEvolutionConfirmModal : UIGrowthConfirmModal
{
    [Part] public readonly XIUICharacterThumbnailList materials;
    [Part] public readonly XIUIText confirmMessage;
    [Part] public readonly XIUIButtonExtends evolutionButton;

    [Field] private readonly UIRarityStar _rarityStar;
    [Field] private readonly UIRarityEffect _rarityEffect;

    /// <summary>
    /// Stars and effect both take the rarity of the character after the evolution, so they agree
    /// with the result thumbnail and not with the one before.
    /// </summary>
    public override void OnSet()
    {
        (_rarityStar.maxNum, _rarityStar.num) = (entity.resultCharacter.maxRarity, entity.resultCharacter.rarity);
        _rarityEffect.RarityEffectPlay(entity.resultCharacter.rarity);
    }
}

public sealed partial class UICharacterLimitBreakConfirmModal : UIGrowthConfirmModal
{
    [Part<int>] public readonly XIUIText limitBreakCount, resultLimitBreakCount;
    [Part] public readonly XIUICharacterThumbnailList materials;
    [Part] public readonly XIUIText confirmMessage;
    [Part] public readonly XIUIButtonExtends limitBreakButton;

    [Field] public readonly XIUIImageChanger limitBreakIcon, resultLimitBreakIcon;

    public override void OnSet()
    {
        // Another break is still to come, so this count is never the last and isMax is false.
        LimitBreakMark.Show(limitBreakIcon, limitBreakCount, entity.limitBreakCount, isMax: false);
        // With the flag set, a step from 5 to 6 changes the icon from picture 1 to picture 2.
        LimitBreakMark.Show(
            resultLimitBreakIcon, resultLimitBreakCount, entity.resultLimitBreakCount,
            entity.isMaxResultLimitBreakCount);
    }

    public new partial class Entity
    {
        /// <summary>
        /// Nothing here compares the count with a limit, so whoever fills resultLimitBreakCount
        /// must set this flag along with it.
        /// </summary>
        public bool isMaxResultLimitBreakCount;
    }
}

public sealed partial class UICharacterAwakeningConfirmModal : UIGrowthConfirmModal
{
    [Part] public readonly XIUICharacterAwakeningMaterialCell cell;
    [Part<int[]>] public readonly XIUIText possessionAmount;
    [Part] public readonly XIUIButtonExtends awakeningButton;
}

public sealed partial class XIUICharacterAwakeningMaterialCell : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;

    /// <summary>Owned and required.</summary>
    [Part<int[]>] public readonly XIUIText possessionAmount;
}
