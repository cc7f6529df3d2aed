namespace Tarnel.Server.Routes;

/// <summary>
/// One chapter as it stands for the calling player: whether he may enter, what it costs and what it holds.
/// </summary>
sealed class Quest(Call call, long chapterId)
{
    public MasterQuestChapter Chapter { get; } = call.Master.QuestChapter.Find(chapterId)
        ?? throw new Refused(ErrorCode.InvalidInputData, "There is no such chapter");

    public long Id => chapterId;
    public MasterQuestEpisode Episode => call.Master.QuestEpisode.Require(Chapter.MasterQuestEpisodeId);
    public bool IsStory => Chapter.ChapterType == QuestChapterType.Story;
    public IReadOnlyList<Placement> Placements => call.Documents.PlacementsOf(Chapter, call.Master);

    /// <summary>The player's row, which is made when it is first asked for.</summary>
    public QuestChapter Progress => field ??= Found ?? Add();

    /// <summary>Whether the player may enter.</summary>
    public bool IsOpen => IsReleased && IsUnlocked;

    /// <summary>Of those that run for it, the one that opened last.</summary>
    public MasterQuestCampaign? Campaign => call.Master.QuestCampaign.DataList
        .Where(row => row.MasterQuestChapterId == Id || row.MasterQuestEpisodeId == Chapter.MasterQuestEpisodeId)
        .Where(row => call.Releases.IsOpen(row.ReleaseLabel))
        .MaxBy(row => call.Releases.OpensAt(row.ReleaseLabel));

    /// <summary>The chapter that the player has only to win to open this one; 0 where there is none.</summary>
    public long Opener => IsReleased && !IsUnlocked && Chapter.ChapterUnlockType == QuestChapterUnlockType.ChapterClear
        ? Chapter.ChapterUnlockValue
        : 0;

    private QuestChapter? Found => call.Player.questChapters.Find(row => row.masterQuestChapterId == Id);

    private bool IsReleased => call.Releases.IsOpen(Chapter.ReleaseLabel)
        && call.Releases.IsOpen(call.Master.QuestSeason.Require(Episode.MasterQuestSeasonId).ReleaseLabel)
        && (Episode.EpisodeUnlockType != QuestEpisodeUnlockType.Item || Found?.expiredAt > call.Now);

    private bool IsUnlocked => IsCleared(Id) || Chapter.ChapterUnlockType switch
    {
        QuestChapterUnlockType.None => true,
        QuestChapterUnlockType.ChapterClear => IsCleared(Chapter.ChapterUnlockValue),
        _ => false,
    };

    private bool IsDueInTheOpening
    {
        get
        {
            var read = call.Player.tutorials.Select(step => step.masterTutorialId).ToHashSet();
            var opening = call.Master.Tutorial.DataList
                .Where(step => step.MasterTutorialId <= (long)MasterTutorialIds.DoneTutorial12).ToList();
            return opening.Exists(step => !read.Contains(step.MasterTutorialId))
                && opening.Exists(step => step.MasterQuestChapterId == Id) && !IsCleared(Id);
        }
    }

    public void RequireOpen()
    {
        if (!IsReleased) throw new Refused(ErrorCode.ExpiredEventStart, "This chapter isn't open now");
        if (!IsUnlocked) throw new Refused(ErrorCode.InvalidInputData, "This chapter is still locked");
    }

    /// <summary>What the quest brings must find room.</summary>
    public void RequireRoom()
    {
        var player = call.Player;
        if (player.equipments.Count > Possession.Equipment.Limit(call.Master, player.status.extendEquipmentCount))
            throw new Refused(ErrorCode.UserEquipmentCountMax, "The player has more equipment than room");
    }

    public bool IsCleared(long otherChapterId) =>
        call.Player.questChapters.Exists(row => row.masterQuestChapterId == otherChapterId && row.clearCount > 0);

    /// <summary>Takes a play and the stamina. The opening's own battles cost none until they are won.</summary>
    /// <param name="request">Of the payer himself, who has seen the price.</param>
    public void PayEntry(PricedRequestPayload? request = null)
    {
        EpisodeTickets.Consume(call, Episode);
        if (IsDueInTheOpening) return;

        var price = Ratios.Share(Chapter.ConsumeStamina, Campaign?.ConsumeStaminaRatio ?? Ratios.Whole);
        if (request is not null) Call.RequireShown(request, price);
        var gauge = StaminaGauge.Settled(call, Episode.StaminaType);
        gauge.quantity -= price;
        if (gauge.quantity < 0) throw new Refused(ErrorCode.StaminaIsNotEnough, "The player lacks stamina");
    }

    /// <summary>What the run's boost items and the campaign make of an amount, in ten-thousandths.</summary>
    public int RatioOf(ItemBoostType type, QuestStatus run)
    {
        var boost = (run.boostItemIds ?? []).Select(call.Master.BoostItem.Find)
            .Sum(item => item?.BoostType == type ? item.BoostRatio : 0);
        var campaign = type switch
        {
            ItemBoostType.GoldUp => Campaign?.RewardGoldRatio,
            ItemBoostType.ExpUp => Campaign?.RewardCharacterExpRatio,
            _ => Campaign?.DropTrialsRatio,
        };
        return Ratios.Share(Ratios.Whole + boost, campaign is > 0 ? campaign.Value : Ratios.Whole);
    }

    /// <summary>
    /// The client's list must be that of the chapter's stages. Each row of a drop group is drawn alone.
    /// </summary>
    public QuestEnemy[] DrawDrops(QuestEnemy[] sent, QuestStatus run)
    {
        if (!sent.Select(enemy => (enemy?.masterEnemyId ?? 0, enemy?.masterQuestDropGroupId ?? 0))
                .SequenceEqual(Placements.Select(placed => (placed.enemyId, placed.questDropGroupId))))
            throw new Refused(ErrorCode.InvalidInputData, "These are not the chapter's enemies");
        var ratio = RatioOf(ItemBoostType.DropUp, run);
        return [.. sent.Select((enemy, serial) => new QuestEnemy
        {
            enemyId = serial,
            masterEnemyId = enemy.masterEnemyId,
            masterQuestDropGroupId = enemy.masterQuestDropGroupId,
            isRandom = enemy.isRandom,
            masterQuestDropIds = [.. call.Master.QuestDrop.MasterQuestDropGroupIdIndexer[enemy.masterQuestDropGroupId]
                .Where(drop => call.Releases.IsOpen(drop.ReleaseLabel)
                    && call.Random.Next(Ratios.Whole) < Ratios.Share(drop.Rate, ratio))
                .Select(drop => drop.MasterQuestDropId)],
        })];
    }

    public QuestTimeRank RankOf(int seconds) => call.Master.QuestTimeRank.Find(Chapter.MasterQuestTimeRankId) switch
    {
        null => QuestTimeRank.Invalid,
        var limits => limits.RankOf(seconds),
    };

    private QuestChapter Add()
    {
        call.Player.questChapters.Add(new()
        {
            masterQuestChapterId = Id,
            masterQuestEpisodeId = Chapter.MasterQuestEpisodeId,
            clearedMasterQuestMissionIds = [],
            masterTreasureChestIds = [],
        });
        return call.Player.questChapters[^1];
    }
}
