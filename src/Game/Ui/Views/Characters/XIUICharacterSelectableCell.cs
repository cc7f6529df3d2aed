/*
 * Shows a character thumbnail with a tick, and a scroll view of such cells. OnSet copies isSelect
 * to both the tick and the thumbnail, so the two agree after each set.
 */
namespace VkoUI;

/// <summary>A character that can be ticked. The cell's button lies over that of its thumbnail.</summary>
public partial class XIUICharacterSelectableCell : XIUICustomBase
{
    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly CanvasGroup _checkBox;

    public override void OnSet()
    {
        // Hidden by alpha, so the object of the tick stays active either way.
        _checkBox.Alpha = entity.isSelect ? 1 : 0;
        character.SetSelected(entity.isSelect);
        // A DISABLED character sounds the error when tapped. Without a uiButton the sound is left
        // as it is.
        button.uiButton?.SetEnabledSe(entity.character.overlay == UIConstant.ThumbnailOverlay.DISABLED
            ? UISoundPlayer.SEList.SYS_TAP_ERROR
            : UISoundPlayer.SEList.SYS_TAP_CHOICE);
    }

    public partial class Entity
    {
        public int entityIndex;
        public bool isSelect;
    }
}

public sealed class XIUICharacterSelectableCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterSelectableCell.Entity, XIUICharacterSelectableCell>;
