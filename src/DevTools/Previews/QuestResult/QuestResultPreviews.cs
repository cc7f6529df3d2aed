/*
 * Plays through the views that follow a quest: the result itself, a rank-up, a message bar and the
 * stamping of mission rewards. ResultPreview builds the shared samples, such as drops, grown
 * members and a helmet with its options, and the controllers put them into their entities. The
 * scripts depend on their order, since the views run in stages: a step often waits for a log line,
 * a button or a task before the next one acts. Some steps also change the entity between two calls
 * to the view.
 */
using static VkoUI.UIQuestResultView;
using ResultType = VkoUI.UIQuestResultBase.ResultType;

namespace VkoUI;

/// <summary>The samples that the views of a result share.</summary>
public abstract class ResultPreview<TView, TEntity> : QuestPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected XIUIThumbnail.Entity AnyThing() =>
        new() { thumb = AnyItem(), displayStatus = UIConstant.StatusType.NONE };

    protected XIUIThumbnail.Entity AnyEquipment() => new()
    {
        assetType = UIConstant.ThumbnailAssetType.EQUIPMENT,
        thumb = GetRandomPath("ImageAssets/Thumb/Equipment/{0}"),
        rarity = 5,
    };

    /// <summary>
    /// The fourth drop alone has the bonus, so a list of three or fewer shows none. Amounts run
    /// from 1 to 199.
    /// </summary>
    protected XIUIQuestResultDropItem.Entity[] AnyDrops(int count) => CreateTable<XIUIQuestResultDropItem.Entity>(
        count, (i, drop) => (drop.item, drop.amount, drop.hasBonus) = (AnyThing(), Random.Next(1, 200), i == 3));

    /// <summary>
    /// Takes at least three teams, since the first three are read by index; fewer would throw. The
    /// rank gauge is worked out by hand: 20 plus 220 exp is 240, which passes 100 and 200 and so
    /// climbs from rank 1 to 3. requireExp holds what is missing at each end, 100 - 20 = 80 and 300
    /// - 240 = 60.
    /// </summary>
    protected XIUIQuestResultPlayerStats.Entity Grown(params XIUIQuestResultGrowthPartyMember.Entity[][] teams) => new()
    {
        mission =
        {
            items = CreateTable<XIUIQuestResultMission.Entity>(3, (i, mission) =>
                (mission.description, mission.isAchieved, mission.isFirstCleared) =
                    ($"Mission {i + 1}", i < 2, i == 1)),
        },
        clearTime = { time = "01:05", clearRank = UIQuestConstant.ClearRank.A, isNewRecord = true },
        userRank =
        {
            exp = 220, rank = [1, 3], requireExp = [80, 60],
            expGauge = new() { from = 20, to = 240, maxList = [0, 100, 200, 300] },
        },
        growthParty = { team1 = teams[0], team2 = teams[1], team3 = teams[2] },
    };

    /// <summary>
    /// Each level is 100 wide on the gauge. From 4 to 6 it runs from 30 to 260 over the bounds 0,
    /// 100, 200, 300; with no level gained, from 30 to 60 over 0 and 100. Don't pass an after below
    /// before. The flags at the end hang on special values of after: 40, 8 and 55.
    /// </summary>
    protected XIUIQuestResultGrowthPartyMember.Entity Member(int before, int after) => new()
    {
        name = "Member",
        character = { thumb = AnyFace(), rarity = 4, displayStatus = UIConstant.StatusType.NONE },
        exp = 150,
        resultLevel = [before, after],
        expGauge = new()
        {
            from = 30,
            to = 60 + 100 * (after - before),
            maxList = [.. Enumerable.Range(0, after - before + 2).Select(i => i * 100f)],
        },
        isLvMax = after == 40,
        isLinkLevelUp = after == 8,
        isSupporter = after == 55,
    };

    /// <summary>
    /// Fills the reward it is given and returns that same object, typed as the caller's own
    /// subclass, so it can be used inside an object initializer.
    /// </summary>
    protected static T Helmet<T>(T reward) where T : XIUISaleReward.Entity
    {
        (reward.name, reward.saleAmount) = ("Hearthkeeper's Hood", 1500);
        reward.setOption = new()
        {
            seriesName = "Hearthkeeper", efficacyValue = "Damage to creatures of the water up by 15%",
        };
        reward.mainOption = new() { statusType = UIConstant.StatusType.HP, efficacyValue = "+120" };
        reward.subOption1 = new() { statusType = UIConstant.StatusType.LUCK, efficacyValue = "+8" };
        reward.subOption2 = new()
        {
            statusType = UIConstant.StatusType.MAGIC_ATTACK, efficacyValue = "+6%", isHighEfficacyValue = true,
        };
        reward.subOption3 = new() { statusType = UIConstant.StatusType.PHYSICAL_DEFENCE, efficacyValue = "+9" };
        reward.subOption4 = new() { statusType = UIConstant.StatusType.MAGIC_DEFENCE, efficacyValue = "+9" };
        return reward;
    }
}

public class UIQuestResultViewTestController : ResultPreview<UIQuestResultView, Entity>
{
    /// <summary>
    /// With isRankUp set, the result asks for the rank-up view and the script waits for that line
    /// in the log. No such view is opened here, so the next step resumes the stream by hand; the
    /// pages after it come only then.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Await("A new rank has a view of its own", () => Wait.Until(
            () => Logged.Exists(line => line.StartsWith("onRequestRankUpView", StringComparison.Ordinal)), Object.Lifetime)),
        Step("It goes on after that", ResumeMainStream),
        Step("The first page", "see touchScreen 30", "expect userRank/rank 3"),
        Step("The rewards", "click touchCover", "see nextButton 30", "pause 0.5"),
        Step("Sell", "click sellButton"),
        Check("It can't be sold again", () => view.reward.clearReward.rewardItem.sellButton.isLock),
        Step("With a boost", () => view.SetBoostItem(true)),
        Step("Without auto repeat from the next result on", CancelAutoRepeat),
    ];

    public void ResumeMainStream() => view.ResumeStream();
    public void CancelAutoRepeat() => entity.isAutoRepeat = false;

    /// <summary>
    /// The record is marked as sold before the view refreshes from it; the script then expects
    /// sellButton to be locked.
    /// </summary>
    public void SellItem()
    {
        entity.reward.clearReward.rewardItem.isSold = true;
        view.reward.clearReward.rewardItem.UpdateRewardItem();
    }

    /// <summary>
    /// Members are chosen to raise each flag of Member once: 40 for the highest level, 8 for the
    /// link level and 55 for a supporter. A blank one fills the last place. The gold adds up too:
    /// 48,000 + 1,200 = 49,200.
    /// </summary>
    protected override Entity CreateEntity() => new()
    {
        questTitle = "Old Drowse",
        background = "Common/background_home",
        card = $"{AnyFace()}/portrait",
        retryButton = { beforeStamina = 40, afterStamina = 28 },
        isRankUp = true,
        playerStats = Grown(
            [Member(4, 6), Member(12, 12)], [Member(39, 40), Member(7, 8)],
            [Member(55, 55), new() { isBlank = true }]),
        reward =
        {
            goldReward = { gainAmount = [0, 1200], possessionAmount = [48_000, 49_200] },
            firstClearReward = { item = AnyThing(), name = "First reward", amount = 30 },
            clearReward =
            {
                rewardItem = Helmet(new XIUIQuestResultClearRewardItem.Entity
                {
                    item = AnyEquipment(), type = XIUIQuestResultClearRewardItem.Type.EQUIPMENT,
                    sellButton = { onClick = SellItem },
                }),
            },
            dropItemList = { items = AnyDrops(12) },
        },
    };
}

public sealed class UIQuestResultViewTimeOverTestController : UIQuestResultViewTestController
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("It ends without a second page", "see nextButton 30", "gone reward", "gone mission")];

    /// <summary>
    /// Turns the inherited sample into a lost quest whenever it is set. Without a rank-up there is
    /// no request to wait for, so the script needs no resume.
    /// </summary>
    protected override void OnSet() =>
        (entity.resultType, entity.card, entity.isRankUp) = (ResultType.TIME_OVER, "Fenna/lost", false);
}

public sealed class UIRankUpViewTestController : VkoUITestControllerInOutBase<UIRankUpView, UIRankUpView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("It asks for a tap when all has been seen", "see tapScreen 10", "pause 0.5")];

    /// <summary>
    /// Stamina and friends go up while SP stays at 60, so changed and unchanged values are both on
    /// show.
    /// </summary>
    protected override UIRankUpView.Entity CreateEntity() => new()
    {
        beforeRank = 9, afterRank = 10, beforeStamina = 38, afterStamina = 40, beforeSp = 60, afterSp = 60,
        beforeFriendMaxNumber = 20, afterFriendMaxNumber = 21,
    };
}

public sealed class UIMessageBarTestController : VkoUITestControllerInOutBase<UIMessageBar, UIMessageBar.Entity>
{
    private const string Below = "下レイヤーのボタンがタップされました";

    /// <summary>
    /// Looked up anew at each read, and throws if the view has no such label.
    /// </summary>
    private TextLabel Message => view.Object.FindDeep("message")!.Get<TextLabel>()!;

    /// <summary>
    /// Enter has to bring the second message early, so the check allows no waiting time. The last
    /// message is left to run out by itself; only after onFinished is the button underneath
    /// clicked, which shows that the bar no longer blocks taps.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Enter goes on to the next", "contains message Sword", "pause 0.6", "key Enter", "pause 0.3"),
        Check("It has come at once", () => Message.Text.Contains("Bow"), seconds: 0),
        Step("The last goes by itself", "pause 2.5"),
        CheckLogged("onFinished"),
        Step("The button below it can be pressed again", "click underButton"), CheckLogged(Below),
    ];

    protected override UIMessageBar.Entity CreateEntity() => new()
    {
        messageType = UIMessageBar.MessageType.Proficiency,
        messageList = ["Sword proficiency has risen by 1!", "Bow proficiency has risen by 2!"],
    };

    /// <summary>
    /// The base load comes first, because the button is placed beside the loaded view under the
    /// same parent. Sibling index 0 puts it ahead of the bar in that order, where the bar can cover
    /// it.
    /// </summary>
    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        var under = await CreateAsync("parts/Button", view.Object.Parent);
        (under.Name, under.SiblingIndex) = ("underButton", 0);
        under.Get<UIButton>()!.onClick += () => Log(Below);
    }
}

public sealed class UIQuestRewardResultModalTestController
    : ResultPreview<UIQuestRewardResultModal, UIQuestRewardResultModal.Entity>
{
    /// <summary>
    /// Indexes into missionsList. The mission at index 1 is already achieved, so stamping 0 and 2
    /// completes all three.
    /// </summary>
    private readonly int[] _missionClearList = [0, 2];

    protected override IEnumerable<PageStep> Operations =>
    [
        Await("Stamp the first clear", async () =>
        {
            // An empty list stamps no missions. The flag is set only after the await, so that the
            // next call leaves the first reward alone.
            await view.StampAsync([]);
            entity.firstTimeRewardAlreadyStamped = true;
        }),
        Await("Stamp the missions", () => view.StampAsync(_missionClearList)),
        Await("Stamp all of it anew", () =>
        {
            // A new entity clears the stamps and the flag. Set has to hand it to the view before
            // StampAsync, which then goes through the whole sequence in one call.
            entity = CreateEntity();
            Set();
            return view.StampAsync(_missionClearList);
        }),
        Check("With the last mission all are complete", () => entity.allCompleteReward.achievement == 1),
        Step("It takes taps again", "click okButton"),
        CheckLogged("okButton"),
    ];

    protected override UIQuestRewardResultModal.Entity CreateEntity() => new()
    {
        firstTimeReward = { reward = AnyThing() },
        firstTimeItemAmount = "First reward x30",
        missionsList = [Line("Nobody falls"), Line("Clear without a continue", 1), Line("Reach a combo of 10")],
        allCompleteReward = Line("All missions"),
    };

    private XIUIQuestRewardResultItem.Entity Line(string description, int achievement = 0) => new()
    {
        description = description, achievement = achievement,
        reward = { reward = AnyThing() }, itemAmount = "Reward x5",
    };
}

public sealed class UIQuestStoryResultModalTestController
    : VkoUITestControllerInOutBase<UIQuestStoryResultModal, UIQuestStoryResultModal.Entity>
{
    protected override UIQuestStoryResultModal.Entity CreateEntity() => new();
}
