/*
 * Settle is the way in and fills one answer step by step. A won run first goes through Clear; the
 * events, the used items and the party follow for a lost one too. The steps share _answer,
 * call.Rewards and the player's row in Progress, and later ones rely on earlier ones, above all on
 * isFirstCleared. What is given gathers in call.Rewards, while rows changed directly are kept in
 * lists and joined to it at the end. Lazily made lists such as Members and Defeated are kept, so
 * each settlement serves a single run.
 */
namespace Tarnel.Server.Routes;

/// <summary>
/// What the end of a run gives and takes. Of the client's report it believes no more than the run could have brought;
/// the rest is passed over rather than refused, so that no mistake costs a player his victory.
/// </summary>
/// <param name="answer">What is filled in, where it is to hold more than these results.</param>
sealed partial class QuestSettlement(
    Call call, Quest quest, QuestStatus run, Request.Quest.Result report, Response.Quest.Finish? answer = null)
{
    private readonly Response.Quest.Finish _answer = answer ?? new();
    private readonly List<Item> _usedItems = [];

    private MasterQuestChapter Chapter => quest.Chapter;
    private QuestChapter Progress => quest.Progress;
    private QuestTimeRank Rank => quest.IsStory ? QuestTimeRank.Invalid : quest.RankOf(report.clearTime);

    /// <summary>Each enemy of the run, once for every time that it fell.</summary>
    private QuestEnemy[] Defeated => field ??=
    [
        .. (run.enemies ?? []).Zip(quest.Placements, report.enemies ?? []).SelectMany(enemy =>
            Enumerable.Repeat(enemy.First, Math.Clamp(enemy.Third?.defeatCount ?? 0, 0, enemy.Second.Lives))),
    ];

    /// <summary>
    /// After a lost run the three lists of ids stay empty, not null. Progress makes the player's
    /// row if there is none yet, so even a first defeat answers with one.
    /// </summary>
    public Response.Quest.Finish Settle()
    {
        (_answer.clearQuestMissionIds, _answer.clearRewardIds, _answer.dropRewardIds) = ([], [], []);
        // Set before Clear gives the first reward, so that it holds for the whole settlement.
        call.Rewards.CarriesAllEquipment = true;
        if (report.isCleared) Clear();
        SettleEvents();
        UseBattleItems();
        _answer.partyCharacters = PartyCharacters();
        _answer.userStatus = call.Player.status;
        _answer.questChapter = Progress;
        _answer.missions = call.Missions.All;
        _answer.tickets = [.. call.Player.questEpisodeTickets];
        // Read after the last step that gives anything; a reward given later could be missing from
        // the answer.
        var given = call.Rewards.Changed;
        _answer.reward = given with
        {
            items = Join(given.items, _usedItems),
            characters = Join(given.characters, _grown),
            linkLevels = Join(given.linkLevels, _links),
            weaponLevels = [.. _weapons],
            // It would replace the status that remembers the one before, from which the result counts up.
            userStatuses = null,
        };
        return _answer;

        // Rows are compared by reference: one that was both given and changed here appears once,
        // while two separate rows with equal values both stay.
        static T[] Join<T>(T[]? first, IEnumerable<T> second) where T : class =>
            [.. (first ?? []).Union(second, (IEqualityComparer<T>)ReferenceEqualityComparer.Instance)];
    }

    private void Clear()
    {
        // Tests the old count and raises it in one step, so only the very first clear sees 0. All
        // later steps go by this flag, not by the count.
        _answer.isFirstCleared = Progress.clearCount++ == 0;
        // Reading is free, so it is paid once.
        if (quest.IsStory && !_answer.isFirstCleared) return;
        KeepTime();
        var bonusRatio = PartyBonusRatio();
        GiveClearRewards(bonusRatio);
        GiveDrops(bonusRatio);
        // Each NoteGems stands right after the rewards of its reason; keep them together when
        // steps are moved.
        call.NoteGems(KestlibReasonType.QuestFirst);
        OpenChests();
        call.NoteGems(KestlibReasonType.QuestTreasure);
        ClearChapterMissions();
        call.NoteGems(KestlibReasonType.QuestMission);
        _answer.lucre = Ratios.Share(Chapter.RewardGold, quest.RatioOf(ItemBoostType.GoldUp, run));
        call.Rewards.GiveGold(_answer.lucre);
        RaiseRank();
        GrowParty();
        CountDeeds();
    }

    private void KeepTime()
    {
        if (quest.IsStory) return;
        // Taken from the stored time before that is overwritten, or the new rank could never be
        // above it. A first clear starts from Invalid.
        var before = _answer.isFirstCleared ? QuestTimeRank.Invalid : quest.RankOf(Progress.clearTime);
        // The lowest time stays: 80 replaces 90, but 100 does not. A stored 0 counts as no time
        // and gives way to any.
        if (_answer.isFirstCleared || Progress.clearTime == 0 || report.clearTime < Progress.clearTime)
            Progress.clearTime = report.clearTime;
        (_answer.clearTimeRank, _answer.isClearTimeRankUp) = ((int)Rank, Rank > before);
    }

    private void GiveClearRewards(int bonusRatio)
    {
        var always = RowsOf(Chapter.ClearMasterRewardGroupId);
        // On a first clear the bonuses below are reckoned on these extra rows too.
        var given = _answer.isFirstCleared ? [.. RowsOf(Chapter.FirstClearMasterRewardGroupId), .. always] : always;
        foreach (var row in given) call.Rewards.Give(row);
        // Names only the rows that every clear gives, although those of a first clear were given
        // as well.
        _answer.clearRewardIds = [.. always.Select(row => row.MasterRewardId)];

        (_answer.bonusNormalEventPoint, _answer.bonusHardEventPoint) = GiveEventPointBonus(given, RankBonusRatio());
        (_answer.specialBonusNormalEventPoint, _answer.specialBonusHardEventPoint) =
            GiveEventPointBonus(given, bonusRatio);
        if (_answer.isFirstCleared && CompletesMemoryGem())
            call.Rewards.Give(RewardType.MemoryGem, _answer.masterMemoryGemId = quest.Episode.MasterMemoryGemId, 1);
    }

    /// <summary>
    /// The gem belongs to the chapter with the highest area in its episode: of areas 1, 2 and 3,
    /// only 3 completes it. A chapter with area 0 never does.
    /// </summary>
    private bool CompletesMemoryGem() => quest.Episode.MasterMemoryGemId != 0 && Chapter.MemoryGemUnlockArea > 0
        && Chapter.MemoryGemUnlockArea == call.Master.QuestChapter
            .MasterQuestEpisodeIdIndexer[Chapter.MasterQuestEpisodeId]
            .Max(chapter => chapter.MemoryGemUnlockArea);

    private void GiveDrops(int bonusRatio)
    {
        // An enemy stands in Defeated once for each fall, so its drops repeat: two falls with
        // drops 7 and 9 give 7, 9, 7, 9.
        _answer.dropRewardIds = [.. Defeated.SelectMany(enemy => enemy.masterQuestDropIds ?? [])];
        var rows = _answer.dropRewardIds
            .SelectMany(id => RowsOf(call.Master.QuestDrop.Find(id)?.MasterRewardGroupId ?? 0)).ToArray();
        foreach (var row in rows) call.Rewards.Give(row);
        // Here both bonuses go into one ratio, as the answer does not show them apart as it does
        // for clear rewards.
        GiveEventPointBonus(rows, bonusRatio + RankBonusRatio());
    }

    /// <summary>
    /// The ratio is only the extra share, in ten-thousandths: 200 points at 2,500 bring 50 more.
    /// The rows of a point are summed first, so the share is taken once and not row by row.
    /// </summary>
    private (int Normal, int Hard) GiveEventPointBonus(MasterReward[] given, int ratio)
    {
        return (Give(quest.Episode.EventPointId), Give(quest.Episode.HardEventPointId));

        int Give(long pointId)
        {
            var points = given.Where(row => row.RewardType == RewardType.Point && row.RewardItemId == pointId);
            var bonus = Ratios.Share(points.Sum(row => (long)row.Quantity), ratio);
            if (bonus > 0) call.Rewards.Give(RewardType.Point, pointId, bonus);
            return bonus;
        }
    }

    private int RankBonusRatio() =>
        call.Master.QuestTimeRank.Find(Chapter.MasterQuestTimeRankId)?.BonusRateOf(Rank) ?? 0;

    /// <summary>
    /// A row is worth what its ratio has above the whole: 12,000 and 11,000 give 2,000 + 1,000 =
    /// 3,000. The limit break must be equal, not merely reached. The highest come first, so the
    /// maximum cuts off the smallest, and it counts rows rather than members.
    /// </summary>
    private int PartyBonusRatio() => call.Master.QuestBonus.DataList
        .Where(row => row.MasterQuestEpisodeId == Chapter.MasterQuestEpisodeId && call.Releases.IsOpen(row.ReleaseLabel)
            && row is { TargetType: QuestBonusTargetType.Character, BonusType: QuestBonusType.Normal }
            && Own.Any(member =>
                (member.masterCharacterId, member.limitBreakCount) == (row.BonusTargetId, row.LimitBreakCount)))
        .Select(row => row.Ratio - Ratios.Whole).OrderDescending()
        .Take((int)call.Master.Define("EP_QUEST_BONUS_MAX_CHARACTER_COUNT")).Sum();

    /// <summary>Each chest of the chapter gives the first row of its group, once.</summary>
    private void OpenChests()
    {
        var taken = Progress.masterTreasureChestIds ?? [];
        var found = (report as Request.Quest.Finish)?.masterTreasureChestIds ?? [];
        // Going through the chapter's own chests passes over ids from elsewhere and opens a chest
        // once even if it is named twice. Those taken in earlier runs drop out.
        var opened = call.Master.TreasureChest.MasterQuestChapterIdIndexer[quest.Id]
            .Where(chest => found.Except(taken).Contains(chest.MasterTreasureChestId))
            .ToList();
        foreach (var row in opened.SelectMany(chest => RowsOf(chest.MasterRewardGroupId).Take(1)))
            call.Rewards.Give(row);
        // Saved even for a chest whose group has no rows, so it too counts as taken.
        Progress.masterTreasureChestIds = [.. taken, .. opened.Select(chest => chest.MasterTreasureChestId)];
    }

    private void UseBattleItems()
    {
        foreach (var used in report.consumeBattleItems ?? [])
        {
            // Unknown items and amounts of 0 or less are skipped; a negative one would otherwise
            // add to the stock.
            if (used is not { quantity: > 0 } || call.Master.BattleItem.Find(used.masterItemId) is null) continue;
            if (call.Player.items.Find(item => item.masterItemId == used.masterItemId) is not { } held) continue;
            // Stops at nothing left: with 2 held and 5 reported, 2 are taken.
            held.quantity -= Math.Min(held.quantity, used.quantity);
            // An item reported twice lands here twice, and Join drops the repeat.
            _usedItems.Add(held);
        }
    }

    private MasterReward[] RowsOf(long groupId) => [.. call.Master.Reward.MasterRewardGroupIdIndexer[groupId]];
}
