/*
 * Reports what a sale has brought and plays the reveal of its items. In hides the flagged images
 * before the window opens, InAnimationFinish starts the RevealItems routine, and a skip or Out
 * ends it. A cell finishes through Complete whether its effect has run out or been skipped. The
 * skip mark stays on a cell until Reset, which must come before the cell can play again.
 */
namespace VkoUI;

/// <summary>What a sale has brought. Items that were drawn by lot are revealed one after another.</summary>
public sealed partial class UICharacterSellResultModal : UIModalBase
{
    private const float MIN_HEIGHT = 582, MAX_HEIGHT = 694, MESSAGE_POSITION = 69, MESSAGE_POSITION_ITEMS = 205;

    [Part] public readonly XIUICharacterSellResultRewardCellList items;
    [Part] public readonly XIUIButtonExtends closeButton;

    [Field] private readonly RectTransform _window;
    [Field] private readonly TextLabel _message;
    [Field] private readonly UIButton _skipButton;

    /// <summary>Formats, or the labels of messages that are.</summary>
    [Field] private readonly string _chracterCountFormat = "{0}", _amountFormat = "{0}";
    [Field] private readonly float _effectWaitTime = 0;

    private Routine? _reveal;

    /// <summary>
    /// Evaluated afresh at each loop, so it follows the records that the cells hold at that time.
    /// </summary>
    private IEnumerable<XIUICharacterSellResultRewardCell> Hidden =>
        items.list.Where(cell => cell.entity.animationFlag);

    public override void OnSet()
    {
        // True for at least one item; null and an empty list both give the small window.
        var hasItems = entity.items is [_, ..];
        _message.Text = Format(
            entity.messageFormat, Format(_chracterCountFormat, entity.sellCharNum),
            Format(_amountFormat, entity.sellResultAmount));
        // Height and message position belong together: 694 with 205 when there are items, 582 with
        // 69 when there are none.
        _window.SetSizeDelaY(hasItems ? MAX_HEIGHT : MIN_HEIGHT);
        _message.Object.Rect.SetAnchoredPositionY(hasItems ? MESSAGE_POSITION_ITEMS : MESSAGE_POSITION);
        items.SetActive(hasItems);
        // Assigned rather than added, so a repeated OnSet does not stack handlers.
        _skipButton.onClick = SkipItemAnimations;
    }

    public override void In()
    {
        // Done before the base opens the window, or the hidden items would be seen during the
        // opening. Unflagged ones are made visible again explicitly.
        foreach (var cell in items.list) cell.SetItemImageVisible(!cell.entity.animationFlag);
        base.In();
    }

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        // Ends a routine left from an earlier opening, so that two never reveal the same cells.
        StopCorAnimation();
        _skipButton.SetActive(true);
        _reveal = StartRoutine(RevealItems());
    }

    public override void Out()
    {
        base.Out();
        ResolveAnimation();
        // The cells are reset after the routine has ended; a routine still running could otherwise
        // start a cell whose skip mark was just cleared.
        foreach (var cell in items.list) cell.Reset();
    }

    public void SkipItemAnimations()
    {
        // Cells already revealed are included. Complete finds no callback left in them and merely
        // sets the same visibility again.
        foreach (var cell in Hidden) cell.Skip();
        ResolveAnimation();
    }

    public void ResolveAnimation()
    {
        _skipButton.SetActive(false);
        StopCorAnimation();
    }

    public void StopCorAnimation() => _reveal?.End();

    private static string Format(string format, params object[] values) =>
        Wording.Format(LocalizeTranslator.Translate(format), values);

    private IEnumerator<Yield> RevealItems()
    {
        // The wait is counted from the start of one effect to the start of the next, not from its
        // end. It also follows the last item, so three items take three waits before the skip
        // button goes.
        foreach (var cell in Hidden)
        {
            cell.In(callback: null);
            yield return Yield.Seconds(_effectWaitTime);
        }
        _skipButton.SetActive(false);
    }

    public partial class Entity
    {
        public int sellCharNum, sellResultAmount;

        /// <summary>It is given the words for the count and for the amount.</summary>
        public string messageFormat = "{0}{1}";
    }
}

public sealed partial class XIUICharacterSellResultRewardCell : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail reward;
    [Part] public readonly XIUIText amount;

    [Field] public readonly UICharacterSellResultRewardAnimationController effect;

    private bool _isSkip;
    private Action? _completed;

    public override void OnSet() => Reset();
    public override void In() => In(callback: null);
    /// <summary>
    /// Drops a pending callback without calling it, and leaves image and effect as they are.
    /// </summary>
    public void Reset() => (_isSkip, _completed) = (false, null);
    public void SetEffectVisible(bool isVisible) => effect.SetActive(isVisible);
    public void SetItemImageVisible(bool isVisible) => reward.thumb.image!.RendererAlpha = isVisible ? 1 : 0;

    /// <summary>Reveals the item, unless that was skipped.</summary>
    public void In(Action? callback)
    {
        // A skipped cell is already shown, so the effect is not played and the new callback is
        // neither stored nor called.
        if (_isSkip) return;
        _completed = callback;
        (effect.onShowItemImageCallback, effect.onCompletedAnimation) = (() => SetItemImageVisible(true), Complete);
        // The image stays hidden until the clip's event shows it. Complete shows it as well, so it
        // appears even if the effect is stopped before that event.
        SetItemImageVisible(false);
        SetEffectVisible(true);
        effect.RewindAndPlay("Dead");
    }

    public void Skip()
    {
        _isSkip = true;
        effect.Stop();
        Complete();
    }

    private void Complete()
    {
        // The field is cleared before the call, so the callback runs once at most, and one that
        // starts In again does not have its new callback wiped.
        var completed = _completed;
        _completed = null;
        SetEffectVisible(false);
        SetItemImageVisible(true);
        completed?.Invoke();
    }

    public partial class Entity
    {
        /// <summary>Whether it stays hidden until its turn.</summary>
        public bool animationFlag;
    }
}

public sealed class XIUICharacterSellResultRewardCellList
    : XIUIDataListBase<XIUICharacterSellResultRewardCell, XIUICharacterSellResultRewardCell.Entity>;

public sealed class UICharacterSellResultRewardAnimationController : UISimpleAnimationController
{
    /// <summary>
    /// Set by the cell at each In; while it is null the event of the clip does nothing.
    /// </summary>
    public Action? onShowItemImageCallback { get; set; }

    /// <summary>For the event of the clip at which the item appears.</summary>
    public void OnShowItemImage() => onShowItemImageCallback?.Invoke();
}
