/*
 * Shows the mission list, its rewards and the bingo sheet with sample entries, and plays their
 * animations. MissionPreview adds a sample reward to what ShopPreview offers. Tab buttons carry
 * handlers that store the chosen tab in the entity and refresh the view. The level gauge and the
 * two successive bingo lines are awaited part by part, so that one movement ends before the next
 * begins.
 */
namespace VkoUI;

public abstract class MissionPreview<TView, TEntity> : ShopPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    /// <summary>
    /// The amount grows with the square of i, which gives narrow and wide numbers: 0 gives 1, 3
    /// gives 10.
    /// </summary>
    protected XIUIThumbnailAmount.Entity AnyReward(int i = 0) => new() { reward = AnyGoods(i), amount = i * i + 1 };
}

public sealed class UIMissionViewTestController : MissionPreview<UIMissionView, UIMissionView.Entity>
{
    /// <summary>
    /// The gauge goes from 20 to 50, from 0 to 50, and from 0 to 15 with 35 left. The first leg
    /// starts where CreateEntity puts the gauge, value 20 and next 30; change them together.
    /// </summary>
    private static readonly UIMissionView.LvParam[] Legs =
        [new(20, 50, 30, 0, isLvUp: true), new(0, 50, 50, 0, isLvUp: true), new(0, 15, 50, 35, isLvUp: false)];

    /// <summary>
    /// Two of the three legs raise the level, so 4 becomes 6, and the last leaves 35 to go. The
    /// gauge is run through Await because the step after it reads these final values.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Another tab", "click tabNormal/button"),
        Check("It is chosen", () => entity.selectedTab == UIMissionView.TabType.Normal),
        Await("The gauge rises by two levels", PlayGaugeAll),
        Step("It has arrived", "contains level 6", "contains next 35"),
    ];

    /// <summary>
    /// Progress runs from 0 to 11 of 12, so no errand is complete, and the button types repeat
    /// every three rows. tabLimited is locked and gets no handler.
    /// </summary>
    protected override UIMissionView.Entity CreateEntity() => new()
    {
        level = 4, next = 30, gauge = new() { value = 20, max = 50 }, rewardContainer = true,
        rewardAmount = AnyReward(),
        tabDaily = { button = { onClick = () => Choose(UIMissionView.TabType.Daily) } },
        tabNormal = { button = { onClick = () => Choose(UIMissionView.TabType.Normal) } },
        tabLimited = { isLocked = true },
        missionList = CreateTable<XIUIMission.Entity>(12, (i, row) =>
        {
            (row.reward, row.amount, row.description, row.left) =
                (AnyGoods(i), i + 1, $"Errand {i + 1}", "3 days left");
            (row.progress, row.gauge) = ([i, 12], new() { value = i, max = 12 });
            (row.buttonType, row.challengeButtonVisible) = ((XIUIMission.ButtonType)(i % 3), true);
        }),
    };

    /// <summary>
    /// The entity changes first, because UpdateTabAndList is not told which tab was chosen.
    /// </summary>
    private void Choose(UIMissionView.TabType tab)
    {
        entity.selectedTab = tab;
        view.UpdateTabAndList();
    }

    /// <summary>
    /// Plays the legs in order and brings the entity up to date after each, so that the entity and
    /// the finished animation agree before the next leg starts.
    /// </summary>
    private async Task PlayGaugeAll()
    {
        foreach (var leg in Legs)
        {
            await view.PlayGauge(leg, Object.Lifetime);
            // Only a leg that fills the gauge counts as a level; the last one stops at 15.
            if (leg.isLvUp) entity.level++;
            (entity.next, entity.gauge!.value) = (leg.nextTo, leg.gaugeTo);
            view.UpdateMissionLv();
        }
    }
}

public sealed class UIMissionRewardReceiveModalTestController
    : MissionPreview<UIMissionRewardReceiveModal, UIMissionRewardReceiveModal.Entity>
{
    /// <summary>
    /// Amounts go from 1 to 4001 in steps of 500.
    /// </summary>
    protected override UIMissionRewardReceiveModal.Entity CreateEntity() => new()
    {
        cells = CreateTable<XIUIMissionRewardReceiveCell.Entity>(
            9, (i, cell) => (cell.reward, cell.name, cell.amount) = (AnyGoods(i), $"Reward {i + 1}", i * 500 + 1)),
    };
}

public sealed class UIBingoTopViewTestController : MissionPreview<UIBingoTopView, UIBingoTopView.Entity>
{
    /// <summary>
    /// The steps that call Forget start an animation and do not wait for it, while the two lines in
    /// succession go through Await. Panels 2, 4 and 6 are a diagonal of the sheet of nine.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Three stamps", () => view.SetStamp([2, 4, 6], Object.Lifetime).Forget("Stamps")),
        Step("A line", () => view.SetBingo([2, 4, 6], Object.Lifetime).Forget("A line")),
        Await("Two lines, one after the other", SetContinuousBingo),
        Step("The whole sheet", () => view.SetComplete(Object.Lifetime).Forget("The sheet")),
        Step("Light again", () => view.SetBlack(false)),
        Step("An event's sheet", "click eventTab1"),
        Check("It is chosen", () => entity.selectedTab == UIBingoTopView.TabType.EVENT1),
    ];

    /// <summary>
    /// Only the first panel is stamped from the start. Progress runs from 0 to 8 of 9, so no panel
    /// is full.
    /// </summary>
    protected override UIBingoTopView.Entity CreateEntity() => new()
    {
        eventImage = "ImageAssets/Mission/Bingo/Fair", periodLabel = "Until Sunday",
        rewardLabel = "For the next line", rewardThumb = AnyReward(),
        beginnerTab = { onClick = () => Choose(UIBingoTopView.TabType.BEGINNER) },
        eventTab1 = { onClick = () => Choose(UIBingoTopView.TabType.EVENT1) },
        eventTab2 = { onClick = () => Choose(UIBingoTopView.TabType.EVENT2) },
        tabVisible0 = true, tabLabel0 = "First errands", tabVisible1 = true, tabLabel1 = "Event 1",
        tabVisible2 = true, tabLabel2 = "Event 2",
        bingoPanelList = CreateTable<XIUIBingoTopBingoPanel.Entity>(9, (i, panel) =>
        {
            (panel.rewardAmount, panel.itemName, panel.stampOverlay) = (AnyReward(i), $"Errand {i + 1}", i == 0);
            (panel.progressNum, panel.progressGauge) = ([i, 9], new() { value = i, max = 9 });
        }),
    };

    private void Choose(UIBingoTopView.TabType tab)
    {
        entity.selectedTab = tab;
        Set();
    }

    /// <summary>
    /// The first row must finish before the diagonal begins; both use panel 0. The dark cover is
    /// lifted only after the second line.
    /// </summary>
    private async Task SetContinuousBingo()
    {
        await view.SetBingo([0, 1, 2], Object.Lifetime);
        await view.SetBingo([0, 4, 8], Object.Lifetime);
        view.SetBlack(false);
    }
}

public sealed class UIBingoRewardListModalTestController
    : MissionPreview<UIBingoRewardListModal, UIBingoRewardListModal.Entity>
{
    /// <summary>
    /// Titles count down from 8 to 1, and the overlay marks the last three lines, titled 3, 2 and
    /// 1.
    /// </summary>
    protected override UIBingoRewardListModal.Entity CreateEntity() => new()
    {
        completeReward = { itemName = "The prize", RewardAmount184 = AnyReward(1) },
        rewardLineList = CreateTable<XIUIBingoRewardListRewardLine.Entity>(8, (i, line) =>
            (line.titleLabel, line.rewardList, line.getOverlay) = (8 - i, [AnyReward(), AnyReward(i)], i > 4)),
    };
}

public sealed class UIBingoLineWordingModalTestController
    : MissionPreview<UIBingoLineWordingModal, UIBingoLineWordingModal.Entity>
{
    protected override UIBingoLineWordingModal.Entity CreateEntity() =>
        new() { numImage = UIBingoLineWordingModal.NumberType.THREE };
}

public sealed class UIBingoCompleteWordingModalTestController
    : MissionPreview<UIBingoCompleteWordingModal, UIBingoCompleteWordingModal.Entity>
{
    protected override UIBingoCompleteWordingModal.Entity CreateEntity() => new() { rewardAmount = AnyReward(1) };
}
