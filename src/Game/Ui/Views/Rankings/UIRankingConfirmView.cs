namespace VkoUI;

/// <summary>The player's standing in a ranking event, and on two tabs its entries and its rewards.</summary>
public sealed partial class UIRankingConfirmView : UIClassBase
{
    public enum ScrollBounce { TOP, BOTTOM }

    [Part<int>] public readonly XIUIText playerRank, highScore;
    [Part] public readonly XIUIButtonExtends missionButton;
    [Part] public readonly XIUIFrame tabContents;
    [Part] public readonly XIUIRankingPartyCellVirtualScrollView rankingPartyCells;
    [Part] public readonly XIUIRankingRewardCellVirtualScrollView rewardCells;
    [Field] private readonly UITabBar _tabs;
    [Field] private readonly RankingPartyScrollRect _scrollRect;
    [Field] private readonly SceneObject _rankingEmptyMessage;

    public override void OnSet()
    {
        _tabs.SetSelectedAt(entity.tabContents);
        _rankingEmptyMessage.ActiveSelf = entity.rankingPartyCells is null or [];
        // With two entries above it, to show whom there is to catch.
        rankingPartyCells.SetFocus(Math.Max(0, entity.focusedRankingPartyIndex - 2));
    }

    public void InsertRankingParties(XIUIRankingPartyCell.Entity[] entities)
    {
        entity.rankingPartyCells = [.. entities, .. entity.rankingPartyCells ?? []];
        rankingPartyCells.InsertRange(0, entities);
        rankingPartyCells.SetFocus(Math.Max(0, entities.Length - 1));
    }

    public void AddRankingParties(XIUIRankingPartyCell.Entity[] entities)
    {
        entity.rankingPartyCells = [.. entity.rankingPartyCells ?? [], .. entities];
        rankingPartyCells.AddRange(entities);
    }

    protected override void OnFirstSet()
    {
        _tabs.onSelected = tabContents.Set;
        _scrollRect.onBounced = end => entity.onRankingScrollBounced?.Invoke(end);
    }

    public partial class Entity
    {
        public int focusedRankingPartyIndex;
        public Action<ScrollBounce>? onRankingScrollBounced;
    }
}

public sealed partial class XIUIRankingRewardCell : XIUICustomBase
{
    [Part] public readonly XIUIRankingRewardItemList rewards;
    [Part] public readonly XIUIButtonExtends helpButton;
    [Field] private readonly UIRankingScoreRanking _place;

    public override void OnSet() => _place.Show(entity.ranking, entity.medal);

    public partial class Entity
    {
        public string ranking = "";
        public int medal;
    }
}

public sealed class XIUIRankingRewardCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIRankingRewardCell.Entity, XIUIRankingRewardCell>;

public sealed partial class XIUIRankingRewardItem : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail reward;
    [Part<int>] public readonly XIUIText possessionNum;
}

public sealed class XIUIRankingRewardItemList : XIUIDataListBase<XIUIRankingRewardItem, XIUIRankingRewardItem.Entity>;
