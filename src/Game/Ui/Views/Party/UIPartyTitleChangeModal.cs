/*
 * Lets the player choose a title from a list seen through two tabs. A tap on a tab stores the
 * scroll position of the tab being left and changes _selectedTab; the list itself moves when the
 * next record arrives and OnSet restores the position kept for the current tab. Cells take icon
 * and name colour from a table by trophy type.
 */
namespace VkoUI;

/// <summary>Lists the player's titles twice: to be worn for their name, and for what they do.</summary>
public sealed partial class UIPartyTitleChangeModal : UIModalBase
{
    public enum SelectedTab { TITLE_TAB, EFFICACY_TAB }

    [Part] public readonly XIUIButtonExtends closeButton, setButton;
    [Part] public readonly XIUIPartyTitleCell currentTitle;
    [Part] public readonly XIUITabButton titleTab, efficacyTab;
    [Part] public readonly XIUIPartyTitleCellVirtualScrollView titles;

    [Field] private readonly UITabBar _uiTabBar;
    [Field] private readonly SceneObject _emptyMessage, _noTitle;

    /// <summary>
    /// One position for each SelectedTab, indexed by the enum's value; both start at 0.
    /// </summary>
    private readonly float[] _scrollPositions = new float[2];
    private SelectedTab _selectedTab;

    public override void OnSet()
    {
        _emptyMessage.ActiveSelf = entity.titles is null or [];
        // True for a current title whose name and efficacy are both null or empty; a missing
        // currentTitle doesn't match, and the sign stays hidden.
        _noTitle.ActiveSelf = entity.currentTitle is { name: null or "", efficacy: null or "" };
        SetButtonEnabled(entity.isSetButtonEnabled);
        // Without a KeepPosition beforehand, a new record on the same tab takes the list back to
        // the position kept last.
        titles.scrollPositionY = _scrollPositions[(int)_selectedTab];
    }

    public void SetButtonEnabled(bool isEnabled) => setButton.SetEnabled(isEnabled);

    protected override void OnFirstSet()
    {
        // Index 0 agrees with the initial _selectedTab, TITLE_TAB.
        _uiTabBar.SetSelectedAt(0);
        titleTab.onFastClickCallback = () => Turn(SelectedTab.TITLE_TAB);
        efficacyTab.onFastClickCallback = () => Turn(SelectedTab.EFFICACY_TAB);
    }

    /// <summary>So that the next records are shown from where the player is.</summary>
    public void KeepPosition() => _scrollPositions[(int)_selectedTab] = titles.scrollPositionY;

    private void Turn(SelectedTab tab)
    {
        // Must come before _selectedTab changes, or the old tab's position would be stored under
        // the new one. Leaving titles at 120 puts 120 in entry 0, and the next record restores
        // entry 1.
        KeepPosition();
        _selectedTab = tab;
    }

    public partial class Entity
    {
        public bool isSetButtonEnabled = true;
    }
}

public sealed class XIUIPartyTitleCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIPartyTitleCell.Entity, XIUIPartyTitleCell>;

public sealed partial class XIUIPartyTitleCell : XIUICustomBase
{
    [Part] public readonly XIUIText name, efficacy;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly TitleTrophyTable _titleTrophyTable = null!;
    [Field] private readonly Image _icon;
    [Field] private readonly SceneObject _remove;

    public override void OnSet()
    {
        // The table may have no entry for the type; the icon is then cleared and disabled.
        var look = _titleTrophyTable.GetDataByTrophyType(entity.trophyType);
        (_icon.Sprite, _icon.Enabled) = (look?.icon, look?.icon is not null);
        if (look is not null) name.Label?.Color = look.fontColor;
        // Needs both flags: a title that is set but not worn, or the reverse, shows no removal
        // mark.
        _remove.ActiveSelf = entity is { isSet: true, isWorn: true };
        button.SetSelected(entity.isSet);
    }

    public partial class Entity
    {
        public UIConstant.TitleTrophyType trophyType;
        public bool isSet, isWorn;
    }
}
