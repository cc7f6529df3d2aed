namespace Tarnel.Models;

/// <summary>Who and what is taken along on the next sortie.</summary>
public sealed class PartyInfo
{
    private readonly Dictionary<long, int> _selectedRankingPartyIndexDict = [];

    /// <summary>The party for quests that is in focus. It is also the one that sets out, until another is named.</summary>
    public long selectedIndex { get; set => field = SortiePartyId = value; }

    /// <summary>The party that sets out, of the kind that its quest is played with.</summary>
    public long SortiePartyId { get; set; }

    /// <summary>As the party was at the sortie; each stage fights with copies.</summary>
    public List<BattleTeamData> teams { get; } = [];

    public List<BattleTeamData> lotteryTrialTeams { get; } = [];
    public List<UserItem> boostItems { get; set; } = [];
    public QuestFriendSupporterInfo questFriendSupporterInfo { get; set; } = new();

    public bool EnabledBoostItem => boostItems.Exists(item => item.Quantity > 0);

    /// <summary>The first party, until another is chosen for that episode.</summary>
    public int GetSelectedRankingPartyIndex(long masterQuestEpisodeId) =>
        _selectedRankingPartyIndexDict.GetValueOrDefault(masterQuestEpisodeId, 1);

    public void SetSelectedRankingPartyIndex(long masterQuestEpisodeId, int index) =>
        _selectedRankingPartyIndexDict[masterQuestEpisodeId] = index;
}

/// <summary>The other player's character that comes along.</summary>
public sealed class QuestFriendSupporterInfo
{
    /// <summary>The party that it was chosen for.</summary>
    public long selectedIndex { get; set; }

    public Struct.QuestFriendSupporter? questFriendSupporter { get; set; }

    public long userId => questFriendSupporter?.userId ?? 0;
    public int currentAttribute => questFriendSupporter?.attribute ?? 0;
    public bool isSupportUserId => userId > 0;

    public void Clear() => (questFriendSupporter, selectedIndex) = (null, 0);
}
