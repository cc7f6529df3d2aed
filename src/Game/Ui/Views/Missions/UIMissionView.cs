namespace VkoUI;

public sealed partial class UIMissionView : UIClassBase
{
    public enum TabType { Daily, Normal, Limited }

    /// <summary>One leg of the gauge's way, within one level.</summary>
    public readonly record struct LvParam(float gaugeFrom, float gaugeTo, int nextFrom, int nextTo, bool isLvUp);

    [Part] private readonly XIUIGage gauge;
    [Part<int>] private readonly XIUIText next, level;
    [Part] private readonly XIUIVisible rewardContainer;
    [Part] private readonly XIUIThumbnailAmount rewardAmount;
    [Part] private readonly XIUIMissionTab tabDaily, tabNormal, tabLimited;
    [Part] public readonly XIUIButtonExtends btnBingo, btnGetAll;
    [Part] private readonly XIUIBadge bingoBadge;
    [Part] public readonly XIUIMissionVirtualScrollView missionList;
    [Field] private readonly SceneObject _effectLvUp, _touchDisablePanel, _rewardOverlayVisible;

    /// <summary>Seconds for a point.</summary>
    [Field] private readonly float _gaugeSpeed = 0.02f;

    public override void OnSet()
    {
        _effectLvUp.ActiveSelf = _touchDisablePanel.ActiveSelf = false;
        SetTab();
        SetEmptyPointRewards();
    }

    /// <summary>The list stays where it has been scrolled to.</summary>
    public void UpdateTabAndList()
    {
        tabDaily.Set(entity.tabDaily);
        tabNormal.Set(entity.tabNormal);
        tabLimited.Set(entity.tabLimited);
        bingoBadge.Set(entity.bingoBadge);
        missionList.Rebuild(entity.missionList);
        SetTab();
    }

    public void UpdateMissionLv()
    {
        level.Set(entity.level);
        next.Set(entity.next);
        gauge.Set(entity.gauge);
        rewardContainer.Set(entity.rewardContainer);
        if (entity.rewardContainer) rewardAmount.Set(entity.rewardAmount);
        SetEmptyPointRewards();
    }

    public async Task PlayGauge(LvParam leg, CancellationToken visit)
    {
        var (start, duration) = (Object.Clock.Time, _gaugeSpeed * (leg.gaugeTo - leg.gaugeFrom));
        var shown = new DefaultGageDataComponent.Entity { max = entity.gauge!.max };
        _touchDisablePanel.ActiveSelf = true;
        for (var part = 0f; part < 1;)
        {
            await Wait.NextFrame(visit);
            part = duration > 0 ? Math.Min(1, (float)(Object.Clock.Time - start) / duration) : 1;
            shown.value = float.Lerp(leg.gaugeFrom, leg.gaugeTo, part);
            gauge.Set(shown);
            next.Set((int)MathF.Round(float.Lerp(leg.nextFrom, leg.nextTo, part)));
        }
        if (leg.isLvUp) UISoundPlayer.Play(UISoundPlayer.SEList.RESULT_GET01);
        _touchDisablePanel.ActiveSelf = _effectLvUp.ActiveSelf = false;
        _effectLvUp.ActiveSelf = leg.nextTo == 0;
    }

    private void SetTab()
    {
        tabDaily.button.SetSelected(entity.selectedTab == TabType.Daily);
        tabNormal.button.SetSelected(entity.selectedTab == TabType.Normal);
        tabLimited.button.SetSelected(entity.selectedTab == TabType.Limited);
        (btnGetAll.isLock, btnBingo.isLock) = (entity.isBtnGetAllLocked, entity.IsBtnBingoLocked);
    }

    private void SetEmptyPointRewards() =>
        next.Object.ActiveSelf = !(_rewardOverlayVisible.ActiveSelf = entity.isGetAllPointRewards);

    public partial class Entity
    {
        public TabType selectedTab;
        public bool isBtnGetAllLocked, IsBtnBingoLocked, isGetAllPointRewards;
    }
}

public sealed partial class XIUIMissionTab : XIUICustomBase
{
    [Part] public readonly XIUITabButton button;

    public override void OnSet() => button.isLock = entity.isLocked;

    public partial class Entity
    {
        public bool isLocked;
    }
}

public sealed partial class XIUIMission : XIUICustomBase
{
    public enum ButtonType { Challenge, Get, Complete }

    [Part] private readonly XIUIThumbnail reward;
    [Part<int>] private readonly XIUIText amount;
    [Part<int[]>] private readonly XIUIText progress;
    [Part] private readonly XIUIText left, description;
    [Part] private readonly XIUIGage gauge;
    [Part] private readonly XIUIButtonExtends btnChallenge, btnGet;
    [Field] private readonly SceneObject _getPanel;

    public override void OnSet()
    {
        btnChallenge.Object.ActiveSelf = entity is { buttonType: ButtonType.Challenge, challengeButtonVisible: true };
        btnGet.Object.ActiveSelf = entity.buttonType == ButtonType.Get;
        _getPanel.ActiveSelf = entity.buttonType == ButtonType.Complete;
    }

    public partial class Entity
    {
        public ButtonType buttonType;
        public bool challengeButtonVisible;
    }
}

public sealed class XIUIMissionVirtualScrollView : XIUIVirtualScrollView<XIUIMission.Entity, XIUIMission>;
