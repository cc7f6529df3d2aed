/*
 * Pages through the co-op parties in a carousel. OnSet hands it the records and the page to start
 * on; the carousel reports back through onUpdate when a page is filled and through OnChangePage
 * when another comes to the front. The first numbers the page and sets its focus, the second moves
 * the focus with animation and tells the record's owner the new number. Dragging and the arrows
 * also cancel the members' long taps.
 */
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>The co-op parties, one in front and its neighbours beside it.</summary>
public sealed partial class XIUIMultiPartySelection : XIUICustomBase
{
    [Field] public readonly XIUIMultiPartyCarouselRect partyList;
    [Field] public readonly XIUIButtonExtends toggleButton;

    /// <summary>
    /// Pages whose members already know the carousel for their long taps. A page that is filled
    /// again is not registered twice.
    /// </summary>
    private readonly HashSet<XIUIMultiParty> _watchedPages = [];

    public override void OnSet()
    {
        var last = (entity.partyList?.Length ?? 0) - 1;
        // The inner Max keeps the upper bound from being -1 for a null or empty list, for which
        // Clamp would throw. With 3 parties, a focusedIndex of 5 gives Clamp(4, 0, 2) = 2, the
        // last page.
        partyList.Initialize(entity.partyList, Math.Clamp(entity.focusedIndex - 1, 0, Math.Max(0, last)));
        partyList.isDragEnabled = true;
    }

    /// <summary>Shows one party anew.</summary>
    /// <param name="number">Counted from 1.</param>
    public void SetParty(int number, XIUIMultiParty.Entity party)
    {
        if (entity.partyList is not { } parties || number < 1 || number > parties.Length) return;
        // Replaces the party in the record's own array, so the record and the carousel keep
        // showing the same list.
        parties[number - 1] = party;
        partyList.Rebuild(parties);
    }

    public override List<XIUIButton> GetButtons() => partyList.GetButtons();

    protected override void OnFirstSet()
    {
        toggleButton.OnClick = () => partyList.UpdateItems(page => page.team.ChangeDisplayPanel());
        partyList.onUpdate += (index, _, page) => OnPageSet(index, page);
        partyList.OnStartDrag += CancelLongTaps;
        partyList.OnChangePage += () =>
        {
            Play(SEList.SYS_TAP_SLIDE);
            UpdateItems(isAnimated: true);
            entity.onSlideFinished?.Invoke(partyList.GetCurrentPageIndex() + 1);
        };
        partyList.LeftVkoUIButton?.onClick += OnArrow;
        partyList.RightVkoUIButton?.onClick += OnArrow;
    }

    private void OnArrow()
    {
        Play(SEList.SYS_TAP_DECISION);
        CancelLongTaps();
    }

    private void OnPageSet(int index, XIUIMultiParty page)
    {
        page.SetPartyNumber(index + 1);
        // A page being filled takes its final look at once; the animation is kept for page
        // changes.
        page.SetFocused(index == partyList.GetCurrentPageIndex(), isAnimated: false);
        if (!_watchedPages.Add(page)) return;
        foreach (var member in page.team.Members) member.SetLockLongTapSwipe(partyList);
    }

    private void UpdateItems(bool isAnimated)
    {
        var current = partyList.GetCurrentPageIndex();
        // Goes by the index of the cell's data, not by its place among the items.
        foreach (var cell in partyList.Items) cell.item.SetFocused(cell.dataIndex == current, isAnimated);
    }

    private void CancelLongTaps()
    {
        foreach (var member in partyList.Items.SelectMany(cell => cell.item.team.Members)) member.CanceledLongTap();
    }

    public partial class Entity
    {
        public XIUIMultiParty.Entity[]? partyList;

        /// <summary>Counted from 1, as the number that <see cref="onSlideFinished"/> is given.</summary>
        public int focusedIndex = 1;

        public Action<int>? onSlideFinished;
    }
}

public sealed class XIUIMultiPartyCarouselRect : XIUICarouselRect<XIUIMultiParty.Entity, XIUIMultiParty>;
