/*
 * Holds the modals that close a smith's work: the outcome of a refinement, the question before a
 * reset and the outcome of a reset. The refinement modal picks its title by the kind of success.
 * The question compares the piece now with what a reset leaves, and its OnSet turns the two
 * affordability flags into colours and a lock.
 */
using static VkoUI.XIUITextExtends;

namespace VkoUI;

public sealed partial class UIBlacksmithEquipmentRefineResultModal : UIModalBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;
    [Part] public readonly XIUIText equipmentName;
    [Part<int[]>] public readonly XIUIText lvBefore, lvAfter;
    [Part] public readonly XIUIBlacksmithEquipmentRefineResultModalParam mainOption;
    [Part] public readonly XIUIBlacksmithEquipmentRefineResultModalParamList subOptions;
    [Part] public readonly XIUIButtonExtends closeButton;

    [Field] private readonly XIUIFrame _successTitle;

    /// <summary>
    /// The enum's number is the frame's index, so the order of RefineSuccess and that of the
    /// title's frames must agree.
    /// </summary>
    public override void OnSet() => _successTitle.Set((int)entity.refineSuccessType);

    public partial class Entity
    {
        public UIConstant.RefineSuccess refineSuccessType;
    }
}

/// <summary>A piece as it is and as a reset would leave it, and the price of that.</summary>
public sealed partial class UIBlacksmithEquipmentResetModal : UIModalBase
{
    [Part] public readonly XIUIEquipmentPortrait equipment;
    [Part] public readonly XIUIEquipmentStatusSkillOption mainOption;
    [Part] public readonly XIUIEquipmentStatusSkillOptionList subOptions;
    [Part] public readonly XIUIBlacksmithResetResultOption resultMainOption;
    [Part] public readonly XIUIBlacksmithResetResultOptionList resultSubOptions;
    [Part<int[]>] public readonly XIUIText level, resultLevel;
    [Part<int[]>] public readonly XIUITextExtends requireAmounts;
    [Part<int>] public readonly XIUITextExtends totalAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, resetButton;

    public override void OnSet()
    {
        // Each cost is coloured by its own flag, so the player sees which one is short, but either
        // is enough to lock the button. With hammers but too little Lucre, only the total turns
        // negative.
        requireAmounts.SetColor(entity.isEnoughResetHammer ? ColorType.DEFAULT : ColorType.NEGATIVE);
        totalAmount.SetColor(entity.isEnoughLucre ? ColorType.DEFAULT : ColorType.NEGATIVE);
        resetButton.isLock = !entity.isEnoughResetHammer || !entity.isEnoughLucre;
    }

    public partial class Entity
    {
        /// <summary>
        /// Both start as true, so a record that leaves them out gives plain colours and an open
        /// reset button.
        /// </summary>
        public bool isEnoughResetHammer = true, isEnoughLucre = true;
    }
}

public sealed partial class UIBlacksmithEquipmentResetResultModal : UIModalBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;
    [Part] public readonly XIUIText equipmentName;
    [Part] public readonly XIUIEquipmentStatusSkillOption mainOption;
    [Part] public readonly XIUIEquipmentStatusSkillOptionList subOptions;
    [Part] public readonly XIUIButtonExtends closeButton;
}
