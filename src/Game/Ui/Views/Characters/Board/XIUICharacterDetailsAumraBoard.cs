/*
 * Holds the parts of the board's tab and the few switches its owner needs: the skill details, the
 * lock on the bulk unlock button and the scrolling of the panels.
 */
namespace VkoUI;

/// <summary>
/// The tab of the Aumra board: a wheel of the seven statuses, and the chain of stars of the one in focus.
/// </summary>
public sealed partial class XIUICharacterDetailsAumraBoard : XIUICustomBase
{
    [Part] public readonly XIUIAumraBoardStatusCircle statusCircle;
    [Part] public readonly XIUIButtonExtends bulkUnlockButton;
    [Part] public readonly XIUIAumraBoardPanelCellVirtualScrollView panels;
    [Part] public readonly XIUIAumraBoardSkillDetails skillDetails;

    public void ShowSkillDetails(bool isShow) => skillDetails.Show(isShow);
    public void SetLockBulkUnlockButton(bool isLock) => bulkUnlockButton.isLock = isLock;
    [Spare] public void SetScrollLock() => panels.ScrollView.Enabled = false;
    [Spare] public void SetScrollUnLock() => panels.ScrollView.Enabled = true;

    /// <summary>
    /// The details belong to a star at the old scroll position, so they close as soon as the scroll
    /// index changes.
    /// </summary>
    protected override void OnFirstSet() => panels.onChangeScrollIndex += _ => ShowSkillDetails(false);

    public partial class Entity
    {
        public int rarity;
        public UIConstant.StatusType currentStatusType = UIConstant.StatusType.HP;
    }
}

public sealed partial class XIUIAumraBoardSkillDetails : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name, description;
    [Part<int>] public readonly XIUIText mp;

    public void Show(bool isShow)
    {
        // The object is switched first, then the record it already holds is set again, on hiding
        // as well as on showing.
        Object.ActiveSelf = isShow;
        Set(entity);
    }
}
