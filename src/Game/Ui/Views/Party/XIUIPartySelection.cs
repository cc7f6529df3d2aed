using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>
/// The player's parties, one a page. Pages are recycled, so what each party shows is remembered here.
/// </summary>
public sealed partial class XIUIPartySelection : XIUICustomBase
{
    public const float PARTY_NUMBER_POS_1 = 108, PARTY_NUMBER_POS_2 = 350.5f;

    [Part] public readonly XIUIText partyNumber;
    [Part] public readonly XIUIButtonExtends autoFormationButton;
    [Field] public readonly XIUIButtonExtends toggleButton;
    [Field] public readonly XIUIPartyCarouselRect partyList;

    [Field] private readonly RectTransform _partyNumbers;

    /// <summary>The parties, by their places, whose title row has been turned to its effect.</summary>
    private readonly HashSet<int> _showsEfficacy = [];

    private readonly HashSet<XIUIParty> _watchedPages = [];
    private bool _isTrio, _isIn;

    /// <summary>Hears of the page that has been turned to, counted from 0.</summary>
    public Action<int>? onParentCallback { get; set; }

    public bool AutoFormationButtonEnable { set => autoFormationButton.SetEnabled(value); }

    public override void OnSet()
    {
        Rebuild();
        var page = Math.Clamp(entity.focusedIndex - 1, 0, Math.Max(0, partyList.GetPageCount() - 1));
        partyList.SetCurentPageIndex(page);
        SetPartyNumber(page + 1);
        partyList.isDragEnabled = true;
    }

    public override void In()
    {
        _isIn = true;
        ResetTitleDisplayList();
        SetPartyTitles();
        partyList.UpdateItems(page => page.In());
        SetPartyItems(partyList.GetCurrentPageIndex());
    }

    public void Out()
    {
        _isIn = false;
        partyList.UpdateItems(page => page.Out());
        StopAllAnimation();
    }

    /// <summary>Shows the record's parties anew and stays on its page.</summary>
    public void Rebuild() => partyList.Rebuild(entity.partyList);

    /// <summary>Shows other parties, each with its characters on top.</summary>
    public void Refresh(XIUIParty.Entity[] parties)
    {
        entity.partyList = parties;
        Rebuild();
        ResetDisplayPanels();
    }

    public void ResetDisplayPanels() => partyList.UpdateItems(page => page.ResetDisplayPanelType());

    public void SetFormationLayout(UIConstant.PartyFormationType type)
    {
        _isTrio = type == UIConstant.PartyFormationType.TRIO;
        _partyNumbers.SetAnchoredPositionX(_isTrio ? PARTY_NUMBER_POS_2 : PARTY_NUMBER_POS_1);
        partyList.SetFormationLayout(type);
    }

    public void SetPartyNumber(int number) => partyNumber.Set(number);
    public void ResetTitleDisplayList() => _showsEfficacy.Clear();
    public void StopAllAnimation() => partyList.UpdateItems(page => page.HideAttributeMatchLine());

    public void SetPartyTitles()
    {
        foreach (var cell in partyList.Items) SetTitle(cell.dataIndex, cell.item);
    }

    /// <summary>Only the page in front shows its matches.</summary>
    public void SetPartyItems(int currentIndex)
    {
        foreach (var cell in partyList.Items)
        {
            if (cell.dataIndex == currentIndex) cell.item.UpdateAttributeMatchLine();
            else cell.item.HideAttributeMatchLine();
        }
    }

    public void CanceledLongTap()
    {
        foreach (var member in partyList.Items.SelectMany(cell => cell.item.Members)) member.CanceledLongTap();
    }

    protected override void OnFirstSet()
    {
        toggleButton.OnClick = () => partyList.UpdateItems(page => page.ChangeDisplayPanel());
        partyList.onUpdate += (index, _, page) => OnPageSet(index, page);
        partyList.onForceUpdate += (index, _, page) =>
        {
            if (_isIn && index == partyList.GetCurrentPageIndex()) page.UpdateAttributeMatchLine();
        };
        partyList.OnChangePage += OnChangePage;
        partyList.OnStartDrag += CanceledLongTap;
        partyList.LeftVkoUIButton?.onClick += OnArrow;
        partyList.RightVkoUIButton?.onClick += OnArrow;
    }

    private void OnArrow()
    {
        Play(SEList.SYS_TAP_DECISION);
        CanceledLongTap();
    }

    private void OnPageSet(int index, XIUIParty page)
    {
        SetTitle(index, page);
        page.title.onToggle = () =>
        {
            if (!_showsEfficacy.Remove(index)) _showsEfficacy.Add(index);
        };
        if (_isTrio) page.SetPartyNumber(index + 1);
        if (!_watchedPages.Add(page)) return;
        foreach (var member in page.Members) member.SetLockLongTapSwipe(partyList);
    }

    private void SetTitle(int index, XIUIParty page) => page.title.SetTitle(
        _showsEfficacy.Contains(index)
            ? XIUIPartyTitle.DisplayType.DISP_EFFICACY
            : XIUIPartyTitle.DisplayType.DISP_NAME);

    private void OnChangePage()
    {
        var page = partyList.GetCurrentPageIndex();
        Play(SEList.SYS_TAP_SLIDE);
        SetPartyItems(page);
        entity.onSlideFinished?.Invoke(page + 1);
        SetPartyNumber(page + 1);
        onParentCallback?.Invoke(page);
    }

    public partial class Entity
    {
        public XIUIParty.Entity[]? partyList;

        /// <summary>Counted from 1, as the number that <see cref="onSlideFinished"/> is given.</summary>
        public int focusedIndex = 1;

        public Action<int>? onSlideFinished;
    }
}
