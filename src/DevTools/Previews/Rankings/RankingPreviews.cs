namespace VkoUI;

public abstract class RankingPreview<TView, TEntity> : QuestPreview<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    /// <summary>Every third has a half party.</summary>
    protected XIUIRankingPartyCell.Entity AnyEntry(int place, bool isSelf = false) => new()
    {
        ranking = place,
        isSelf = isSelf,
        playerName = $"Rival {place}",
        playerRank = Random.Next(1, 80),
        score = 200_000 - 1234 * place,
        teams = CreateTable<XIUIRankingTeam.Entity>(place % 3 == 0 ? 1 : 3, (_, team) =>
            team.members = CreateTable<XIUIRankingTeamMember.Entity>(place % 3 == 0 ? 3 : 2, (_, member) =>
                member.character = new() { thumb = AnyFace(), rarity = Random.Next(3, 6) })),
    };
}

public sealed class UIRankingConfirmViewTestController : RankingPreview<UIRankingConfirmView,
UIRankingConfirmView.Entity>
{
    private const int Self = 33, FirstPlace = 31, LoadCount = 30, LastPlace = 150;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Those before them", LoadRankingToFront),
        Check("It begins with the first", () => entity.rankingPartyCells![0].ranking == 1),
        Step("Those behind them", LoadRankingToBack),
        Check("There are three pages", () => entity.rankingPartyCells!.Length == 3 * LoadCount),
        Step("The rewards", "click rewardButton", "see rewardCells"),
    ];

    protected override UIRankingConfirmView.Entity CreateEntity() => new()
    {
        playerRank = Self,
        highScore = 196_298,
        rankingPartyCells = Page(FirstPlace),
        focusedRankingPartyIndex = Self - FirstPlace,
        onRankingScrollBounced = end =>
        {
            if (end == UIRankingConfirmView.ScrollBounce.BOTTOM) LoadRankingToBack();
            else LoadRankingToFront();
        },
        rewardCells = CreateTable<XIUIRankingRewardCell.Entity>(6, (i, band) =>
        {
            (band.ranking, band.medal) = (i < 3 ? $"{i + 1}" : $"{10 * i + 1}-{10 * i + 10}", i + 1);
            band.rewards = CreateTable<XIUIRankingRewardItem.Entity>(
                6 - i, (_, item) => (item.reward.thumb, item.possessionNum) = (AnyItem(), Random.Next(1, 500)));
        }),
    };

    private XIUIRankingPartyCell.Entity[] Page(int first) =>
        [.. Enumerable.Range(first, LoadCount).Select(place => AnyEntry(place, place == Self))];

    private void LoadRankingToFront()
    {
        if (entity.rankingPartyCells![0].ranking is > 1 and var first) view.InsertRankingParties(Page(first - LoadCount));
    }

    private void LoadRankingToBack()
    {
        if (entity.rankingPartyCells![^1].ranking is < LastPlace and var last) view.AddRankingParties(Page(last + 1));
    }
}

public sealed class UIRankingScoreResultViewTestController
    : RankingPreview<UIRankingScoreResultView, UIRankingScoreResultView.Entity>
{
    protected override UIRankingScoreResultView.Entity CreateEntity() => new()
    {
        eventLogo = "ImageAssets/Quest/Logo/Hunt",
        party = AnyEntry(2, isSelf: true),
        isHighScore = true,
        playResultsAnimationFlag = true,
        damage = 60_000, damageRate = "1.25", damageScore = 75_000,
        takenDamage = 900, takenDamageRate = "3.00", takenDamageScore = 2700,
        clearBonus = 30_000, clearMinutes = 1, clearSeconds = 5, timeBonusScore = 78_333,
        totalScore = 180_633,
    };
}

public sealed class UIRankingChangeModalTestController : RankingPreview<UIRankingChangeModal,
UIRankingChangeModal.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("A round has ended", () => view.Initialize(Change(12, before: 12, 11, 13)))];

    protected override UIRankingChangeModal.Entity CreateEntity() => Change(1, before: 4, 2, 3);

    private UIRankingChangeModal.Entity Change(int place, int before, int higher, int lower) => new()
    {
        player = AnyEntry(place, isSelf: true), higher = AnyEntry(higher), lower = AnyEntry(lower),
        playerRanking = place, beforeRanking = before,
    };
}

public sealed class UIRankingRewardConfirmModalTestController
    : QuestPreview<UIRankingRewardConfirmModal, UIRankingRewardConfirmModal.Entity>
{
    protected override UIRankingRewardConfirmModal.Entity CreateEntity() => new()
    {
        rankingTitle = "Rewards for places 11-50",
        cells = CreateTable<XIUIRankingRewardConfirmCell.Entity>(
            8, (i, cell) => (cell.thumbnail.thumb, cell.name) = (AnyItem(), $"Reward ×{i + 2}")),
    };
}
