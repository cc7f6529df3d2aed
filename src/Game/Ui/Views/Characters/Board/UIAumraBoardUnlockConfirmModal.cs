/*
 * Asks whether to open panels, and shows whether the items suffice, gems can cover the rest, or
 * neither is enough. OnSet turns satisfyRequirements into two answers, whether gems are needed and
 * whether the player can pay, and these settle the window's height, the colours and which of the
 * unlock and purchase buttons is shown.
 */
using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>What opening panels takes. Where items are missing it grows by what gems would stand in for.</summary>
public sealed partial class UIAumraBoardUnlockConfirmModal : UIModalBase
{
    public enum SatisfyRequirements { MATERIALS, GEM, NOT_SATISFY }

    [Part] public readonly XIUITextExtends title, confirmMessage;
    [Part] public readonly XIUIAumraBoardUnlockMaterialCellList materials;
    [Part] public readonly XIUIAumraBoardUnlockShortageMaterialList shortageMaterials;
    [Part] public readonly XIUITextExtends useGemMessage;
    [Part<int>] public readonly XIUITextExtends possessionGemAmount;
    [Part<int>] public readonly XIUIText requiredGemAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, unlockButton, purchaseButton;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly RectTransform _window, _gemContents;

    /// <summary>Of the window without the gems.</summary>
    [Field] private readonly float _minHeight = 0;

    /// <summary>
    /// Measured from _minHeight and not from the present height, so repeated calls don't add up.
    /// </summary>
    public void SetModalWindowSize(float addSize) => _window.SetSizeDelaY(_minHeight + addSize);

    /// <summary>Otherwise the way to the gem shop takes its place.</summary>
    public void SetUnlockButtonActive(bool isActive)
    {
        unlockButton.SetActive(isActive);
        purchaseButton.SetActive(!isActive);
    }

    public override void OnSet()
    {
        // MATERIALS gives no gems and can pay, GEM gives gems and can pay, NOT_SATISFY gives gems
        // and can't pay.
        var needsGems = entity.satisfyRequirements != SatisfyRequirements.MATERIALS;
        var canPay = entity.satisfyRequirements != SatisfyRequirements.NOT_SATISFY;
        _gemContents.Object.ActiveSelf = needsGems;
        // The 0 brings back the lowest height when a record without gems follows one with them.
        SetModalWindowSize(needsGems ? _gemContents.Size.Y : 0);
        confirmMessage.SetColor(needsGems ? ColorType.NEGATIVE : ColorType.DEFAULT2);
        possessionGemAmount.SetColor(canPay ? ColorType.DEFAULT2 : ColorType.NEGATIVE);
        SetUnlockButtonActive(canPay);
        // Only an unlock that spends no gems is marked with true.
        AnswerKeyPresenter.Mark(unlockButton, !needsGems);
    }

    public partial class Entity
    {
        /// <summary>
        /// Starts as the strictest case, so a record that leaves it unset offers the purchase
        /// button and not the unlock button.
        /// </summary>
        public SatisfyRequirements satisfyRequirements = SatisfyRequirements.NOT_SATISFY;
    }
}

public sealed partial class XIUIAumraBoardUnlockShortageMaterial : XIUICustomBase
{
    [Part] public readonly XIUIText materialName;
    [Part<int>] public readonly XIUIText materialAmount, requiredGemAmount;
}

public sealed class XIUIAumraBoardUnlockShortageMaterialList
    : XIUIDataListBase<XIUIAumraBoardUnlockShortageMaterial, XIUIAumraBoardUnlockShortageMaterial.Entity>;
