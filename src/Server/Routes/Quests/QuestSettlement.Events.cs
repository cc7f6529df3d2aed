/*
 * Gives the rewards for floors and passes the result on to the abyss and the ranking. Settle calls
 * this for lost runs too, but floor rewards need isFirstCleared, which Clear must have set before.
 */
namespace Tarnel.Server.Routes;

// What towers, abysses and rankings add to the end of a run.
sealed partial class QuestSettlement
{
    private void SettleEvents()
    {
        var episodeId = Chapter.MasterQuestEpisodeId;
        _answer.towerClearRewardIds = GiveFloorRewards(call.Master.RewardTowerClear
            .MasterRewardTowerClearGroupIdIndexer[episodeId]
            .Select(row => (row.TargetFloor, row.IsRepeat, row.ReleaseLabel, row.MasterRewardGroupId)));
        call.NoteGems(KestlibReasonType.Tower);
        _answer.abyssClearRewardIds = GiveFloorRewards(call.Master.RewardAbyssClear
            .MasterRewardAbyssClearGroupIdIndexer[episodeId]
            .Select(row => (row.TargetFloor, row.IsRepeat, row.ReleaseLabel, row.MasterRewardGroupId)));
        call.NoteGems(KestlibReasonType.AbyssChapterQuestClear);
        if (report is not Request.Quest.Finish alone) return;
        // The abyss hears of a lost run as well, the ranking only of a won one. Reports of another
        // type than Finish reach neither.
        _answer.abyss = Descent.Of(call, quest)?.Finish(quest, alone, Own);
        if (alone.isCleared) _answer.ranking = Contest.Of(call, quest)?.Enter(quest, alone, Members);
    }

    /// <summary>Once for each floor. A rule that repeats holds for every multiple of its floor.</summary>
    private long[] GiveFloorRewards(IEnumerable<(int Floor, int IsRepeat, string? Release, long Group)> rules)
    {
        var floor = Chapter.ChapterNum;
        // A repeating rule with floor 5 holds on 5, 10 and 15. One with floor 0 would divide by
        // zero, so it is compared like a plain rule.
        long[] groups =
        [
            .. rules.Where(rule => _answer.isFirstCleared && call.Releases.IsOpen(rule.Release)
                    && (rule is { IsRepeat: 1, Floor: > 0 } ? floor % rule.Floor == 0 : floor == rule.Floor))
                .Select(rule => rule.Group),
        ];
        foreach (var group in groups) call.Rewards.GiveGroup(group);
        return groups;
    }
}
