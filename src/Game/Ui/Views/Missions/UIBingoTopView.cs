using static VkoUI.UISoundPlayer.SEList;

namespace VkoUI;

/// <summary>
/// One bingo sheet. Its presentations dim the panels that they aren't about, until <see cref="SetBlack"/> ends that.
/// </summary>
public sealed partial class UIBingoTopView : UIClassBase
{
    public enum TabType { BEGINNER, EVENT1, EVENT2 }

    [Part] private readonly XIUILoadAssetImage eventImage;
    [Part] private readonly XIUIText periodLabel, rewardLabel, tabLabel0, tabLabel1, tabLabel2;
    [Part] private readonly XIUIThumbnailAmount rewardThumb;
    [Part] private readonly XIUIButtonExtends rewardListButton;
    [Part] private readonly XIUITabButton beginnerTab, eventTab1, eventTab2;
    [Part] private readonly XIUIVisible tabVisible0, tabVisible1, tabVisible2;
    [Part] private readonly XIUIBingoTopBingoPanelList bingoPanelList;
    [Field] private readonly SceneObject _touchDisablePanel, _periodBanner;
    [Field] private readonly float _spanEffect = 0.25f, _stampTime = 0.5f, _lineTime = 0.9f;

    public override void OnSet()
    {
        _periodBanner.ActiveSelf = !string.IsNullOrEmpty(entity.periodLabel);
        beginnerTab.SetSelected(entity.selectedTab == TabType.BEGINNER);
        eventTab1.SetSelected(entity.selectedTab == TabType.EVENT1);
        eventTab2.SetSelected(entity.selectedTab == TabType.EVENT2);
        SetBlack(false);
    }

    public void SetBlack(bool visible)
    {
        _touchDisablePanel.ActiveSelf = visible;
        foreach (var panel in bingoPanelList.list) panel.IsDimmed = visible;
    }

    public async Task SetStamp(IReadOnlyList<int> indexList, CancellationToken visit)
    {
        foreach (var panel in Focus(indexList))
        {
            panel.PlayStampAnimation();
            UISoundPlayer.Play(MISSION_BINGO_ACHIEVE01);
            await Wait.Seconds(_spanEffect, visit);
        }
        await Wait.Seconds(_stampTime, visit);
    }

    public Task SetBingo(IReadOnlyList<int> indexList, CancellationToken visit) =>
        Light(indexList, MISSION_BINGO_ACHIEVE02, visit);

    public Task SetComplete(CancellationToken visit) =>
        Light([.. Enumerable.Range(0, bingoPanelList.list.Length)], MISSION_BINGO_ACHIEVE03, visit);

    private Task Light(IReadOnlyList<int> indexList, UISoundPlayer.SEList sound, CancellationToken visit)
    {
        UISoundPlayer.Play(sound);
        Focus(indexList).ForEach(panel => panel.PlayBingoAnimation());
        return Wait.Seconds(_lineTime, visit);
    }

    private List<XIUIBingoTopBingoPanel> Focus(IReadOnlyList<int> indexList)
    {
        SetBlack(true);
        var panels = indexList.Select(index => bingoPanelList.list[index]).ToList();
        panels.ForEach(panel => panel.IsDimmed = false);
        return panels;
    }

    public partial class Entity
    {
        public TabType selectedTab;
    }
}

public sealed partial class XIUIBingoTopBingoPanel : XIUICustomBase
{
    [Part] private readonly XIUIThumbnailAmount rewardAmount;
    [Part] private readonly XIUIText itemName;
    [Part] private readonly XIUIGage progressGauge;
    [Part<int[]>] private readonly XIUIText progressNum;
    [Part] private readonly XIUIButtonExtends button;
    [Part] private readonly XIUIVisible stampOverlay;
    [Field] private readonly ClipPlayer _stamp, _line;
    [Field] private readonly SceneObject _dim;

    public bool IsDimmed { set => _dim.ActiveSelf = value; }

    /// <summary>What leads nowhere neither lights up nor sounds.</summary>
    public override void OnSet() => button.SetButtonEnabled(entity.button.onClick is not null);

    public void PlayStampAnimation()
    {
        stampOverlay.Set(entity.stampOverlay = true);
        _stamp.Play("Stamp");
    }

    public void PlayBingoAnimation() => _line.Play("Line");
}

public sealed class XIUIBingoTopBingoPanelList : XIUIDataListBase<XIUIBingoTopBingoPanel,
    XIUIBingoTopBingoPanel.Entity>;
