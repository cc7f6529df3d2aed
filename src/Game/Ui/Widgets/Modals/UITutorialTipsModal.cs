/*
 * Runs a help window in which two buttons take turns: one to go on, one to close. OnSet hooks up
 * the page sound and picks the button from the entity, while SetFinishReading and ShowPageNumber
 * can update the buttons afterwards.
 */
namespace VkoUI;

/// <summary>Pages of help. It offers the next page until reading is finished, then to close.</summary>
public sealed partial class UITutorialTipsModal : UIModalBase
{
    [Part] public readonly XIUITextExtends title, message;
    [Part] public readonly XIUITutorialTipsCellCarouselRect tipsCells;
    [Part] public readonly XIUICounterButton nextButton, closeButton;
    [Field] private readonly UISoundPlayer.SEList _tipsSlideSe = UISoundPlayer.SEList.SYS_TAP_SLIDE;

    public override void OnSet()
    {
        RegisterTipsSe();
        SetFinishReading(entity.isFinishReading);
    }

    /// <summary>
    /// Leaves the entity as it is, so the next OnSet goes back to the entity's own value.
    /// </summary>
    public void SetFinishReading(bool isFinished)
    {
        nextButton.Object.ActiveSelf = !isFinished;
        closeButton.Object.ActiveSelf = isFinished;
    }

    /// <summary>Writes the page that is shown, of so many, on both buttons.</summary>
    public void ShowPageNumber()
    {
        // The index counts from 0: the third of five pages gives [3, 5]. The entities get the same
        // numbers as the buttons, so record and screen agree.
        int[] counter = [tipsCells.GetCurrentPageIndex() + 1, tipsCells.GetPageCount()];
        nextButton.counter.Set(entity.nextButton.counter = counter);
        closeButton.counter.Set(entity.closeButton.counter = counter);
    }

    public void RegisterTipsSe()
    {
        // Removing a handler that isn't there does nothing, so repeated calls still leave one, and
        // a page turn sounds once.
        UnRegisterTipsSe();
        tipsCells.OnChangePage += OnChangePage_Tips;
    }

    public void UnRegisterTipsSe() => tipsCells.OnChangePage -= OnChangePage_Tips;

    private void OnChangePage_Tips() => UISoundPlayer.Play(_tipsSlideSe);

    public partial class Entity
    {
        public bool isFinishReading = true;
    }
}

public sealed partial class XIUITutorialTipsCell : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage image;
}

public sealed class XIUITutorialTipsCellCarouselRect
    : XIUICarouselRect<XIUITutorialTipsCell.Entity, XIUITutorialTipsCell>;
