/*
 * Decides which goals of the chapter a clear has met, and counts the clear toward the player's
 * missions. Clear calls ClearChapterMissions after OpenChests, because one goal looks at the
 * chests taken so far. It calls CountDeeds last, because that reports the levels which RaiseRank
 * and GrowParty have just set. Both judge by the client's report, the run and the party's members,
 * and both take a shorter way for a story, which has no battle.
 */
namespace Tarnel.Server.Routes;

// The chapter's own goals, and what a clear counts for among the player's missions.
sealed partial class QuestSettlement
{
    /// <summary>
    /// A missing list counts as empty, and null entries are dropped, so the sums below need no
    /// checks.
    /// </summary>
    private IEnumerable<QuestCharacterLog> Logs => (report.characters ?? []).OfType<QuestCharacterLog>();
    /// <summary>
    /// Added up as long, since a sum of int throws once it leaves that type's range.
    /// </summary>
    private long Falls => Logs.Sum(log => (long)log.deadCount);
    private long DamageTaken => Logs.Sum(log => (long)log.consumeTotalHp);

    /// <summary>
    /// Missing entries and negative counts are worth 0: counts of 3, -2 and null give 3, so a
    /// negative one cannot hide real uses.
    /// </summary>
    private static long Uses(QuestSkillLog[]? logs) => (logs ?? []).Sum(log => (long)Math.Max(0, log?.count ?? 0));

    private void ClearChapterMissions()
    {
        // Goals that were met in an earlier clear are left out, so each gives its rewards once.
        var open = call.Master.QuestMission.MasterQuestMissionGroupIdIndexer[Chapter.MasterQuestMissionGroupId]
            .ExceptBy(Progress.clearedMasterQuestMissionIds ?? [], row => row.MasterQuestMissionId).ToList();
        var met = quest.IsStory ? [] : open.FindAll(IsMet);
        var rest = open.Except(met).ToList();
        // A goal of type Complete is met when no other kind is left open. With A met earlier and B
        // met now, only Complete remains, and it is given in this same clear. For a story nothing
        // is measured, so it holds only where the others are absent or already met. An empty rest
        // adds nothing.
        if (rest.TrueForAll(row => row.MissionType == QuestMissionType.Complete)) met.AddRange(rest);

        foreach (var row in met) call.Rewards.GiveGroup(row.MasterRewardGroupId);
        _answer.clearQuestMissionIds = [.. met.Select(row => row.MasterQuestMissionId)];
        Progress.clearedMasterQuestMissionIds =
            [.. Progress.clearedMasterQuestMissionIds ?? [], .. _answer.clearQuestMissionIds];
    }

    /// <summary>
    /// A type without a case here is never met. Complete is one of these, as ClearChapterMissions
    /// settles it from what remains.
    /// </summary>
    private bool IsMet(MasterQuestMission mission)
    {
        // For falls, damage, abnormal states and the size of the party this is the most allowed,
        // for rank, combo and attacks the least. A party size of 3 is met by two own characters
        // and a lent one. For traits it is the value to match, and some types do not look at it.
        var value = mission.RequiredValue;
        return mission.MissionType switch
        {
            QuestMissionType.ClearRank => (int)Rank >= value,
            QuestMissionType.MaxCombo => report.comboMaxCount >= value,
            QuestMissionType.NotContinue => run.continueCount == 0,
            QuestMissionType.DeadCharacter => Falls <= value,
            QuestMissionType.SpecialAttackCount => Uses(report.specialAttacks) >= value,
            QuestMissionType.ElementAttackCount => Uses(report.elementAttacks) >= value,
            QuestMissionType.DefeatBossWithElementAttack => report.isDefeatBossWithElementAttack,
            // The column is too narrow for a whole id: it holds the last digits of the person's.
            QuestMissionType.CharacterInParty => Kinds.Any(kind => kind.MasterIdentityId % 100_000 == value),
            QuestMissionType.AttributeInParty => Kinds.Any(kind => (int)kind.Attribute == value),
            QuestMissionType.WeaponTypeInParty => Kinds.Any(kind => (int)kind.WeaponType == value),
            QuestMissionType.CharacterCountInParty => Own.Count() + (Lent is null ? 0 : 1) <= value,
            QuestMissionType.NoneSupport => Lent is null,
            QuestMissionType.DontUseItem =>
                (report.consumeBattleItems ?? []).All(item => item is not { quantity: > 0 }),
            QuestMissionType.NoDamage => DamageTaken <= value,
            QuestMissionType.NotAbnormalStatus => Logs.Sum(log => (long)log.abnormalStatusCount) <= value,
            QuestMissionType.CompleteTreasureChest => call.Master.TreasureChest.MasterQuestChapterIdIndexer[quest.Id]
                .All(chest => Progress.masterTreasureChestIds!.Contains(chest.MasterTreasureChestId)),
            _ => false,
        };
    }

    /// <summary>
    /// Count is handed an amount and Reach a height; the values after it say what it is for, the
    /// chapter's id before any finer one.
    /// </summary>
    private void CountDeeds()
    {
        var missions = call.Missions;
        missions.Count(MissionType.QuestChapterClear, 1, quest.Id);
        missions.Count(MissionType.QuestEpisodeClear, 1, quest.Id);
        missions.Reach(MissionType.UserRank, call.Player.status.userRank!.level);
        // A story has neither party nor battle, so everything after this would count what never
        // happened.
        if (quest.IsStory) return;

        missions.Count(MissionType.QuestClear, 1, Chapter.MasterQuestEpisodeId);
        missions.Count(MissionType.QuestEpisodeTypeClear, 1, (long)quest.Episode.EpisodeType);
        missions.Count(MissionType.QuestClearTimeRank, 1, (long)Rank);
        // Where the condition fails, the amount is 0, here and in CountInChapter, so the call
        // itself needs no branch.
        missions.Count(MissionType.QuestClearSupporter, Lent is null ? 0 : 1);
        missions.Count(MissionType.QuestBoostItem, run.boostItemIds?.Length ?? 0);
        missions.Count(MissionType.BattleCombo, Math.Max(0, report.comboTotalCount));
        missions.Count(MissionType.BattleSkill, Uses(report.skills));
        missions.Count(MissionType.BattleSpecialAttack, Uses(report.specialAttacks));
        missions.Reach(MissionType.BattleMaxCombo, report.comboMaxCount);
        foreach (var enemy in Defeated)
        {
            missions.Count(MissionType.BattleEnemyDefeat, 1, enemy.masterEnemyId);
            missions.Count(MissionType.QuestChapterEnemyDefeat, 1, quest.Id, enemy.masterEnemyId);
        }
        // Holds the links of everyone who went, also those that gained no level, so a height
        // reached earlier is reported again.
        foreach (var link in _links)
        {
            missions.Reach(MissionType.LinkLevel, link.level);
            missions.Reach(MissionType.LinkLevelIdentity, link.level, link.masterIdentityId);
        }
        // The totals here and for weapons take in all that the player has, not only what this run
        // raised.
        missions.Reach(MissionType.LinkLevelTotal, call.Player.linkLevels.Sum(link => (long)link.level));
        foreach (var skill in _weapons)
            missions.Reach(MissionType.WeaponLevelWeaponType, skill.level, skill.weaponType);
        missions.Reach(MissionType.WeaponLevelTotal, call.Player.weaponLevels.Sum(skill => (long)skill.level));
        CountInChapter();
        CountParty(MissionType.QuestClearWeaponType, MissionType.QuestChapterClearWeaponType,
            kind => (long)kind.WeaponType);
        CountParty(MissionType.QuestClearRarity, MissionType.QuestChapterClearRarity, kind => (long)kind.Rarity);
        CountParty(MissionType.QuestClearAttribute, MissionType.QuestChapterClearAttribute,
            kind => (long)kind.Attribute);
        CountParty(MissionType.QuestClearIdentity, MissionType.QuestChapterClearIdentity,
            kind => kind.MasterIdentityId);
        var worn = Own.Select(member => member.memoryGemId).ToHashSet();
        // Members name the single gem they wear, but missions go by its kind, so two gems of one
        // kind count once.
        foreach (var id in call.Player.memoryGems.Where(gem => worn.Contains(gem.memoryGemId))
            .Select(gem => gem.masterMemoryGemId).Distinct())
            missions.Count(MissionType.QuestClearMemoryGem, 1, id);
    }

    private void CountInChapter()
    {
        var (missions, isAuto) = (call.Missions, report.operation?.isUseFullAuto == true);
        missions.Count(MissionType.QuestChapterClearSinglePlay, run.questMultiRoomId is null ? 1 : 0, quest.Id);
        // The lent character is left out here, unlike in the chapter's own goal for the size of
        // the party.
        missions.Count(MissionType.QuestChapterClearPartyMemberCount, 1, quest.Id, Own.Count());
        missions.Count(MissionType.QuestChapterClearTimeRank, 1, quest.Id, (long)Rank);
        missions.Count(MissionType.QuestChapterClearAutoPlay, isAuto ? 1 : 0, quest.Id);
        // Needs both at once: the amount says whether the run was fully automatic, and the last
        // value which rank it reached.
        missions.Count(MissionType.QuestChapterClearTimeRankAutoPlay, isAuto ? 1 : 0, quest.Id, (long)Rank);
        missions.Count(MissionType.QuestChapterClearNoDamage, DamageTaken == 0 ? 1 : 0, quest.Id);
        missions.Count(MissionType.QuestChapterNoDown, Falls == 0 ? 1 : 0, quest.Id);
        missions.Count(MissionType.QuestChapterNoSkill, Uses(report.skills) == 0 ? 1 : 0, quest.Id);
        missions.Count(MissionType.QuestChapterNoSpecialAttack, Uses(report.specialAttacks) == 0 ? 1 : 0, quest.Id);
        missions.Count(MissionType.QuestChapterSkill, Uses(report.skills), quest.Id);
        missions.Count(MissionType.QuestChapterSpecialAttack, Uses(report.specialAttacks), quest.Id);
        missions.Reach(MissionType.QuestChapterMaxCombo, report.comboMaxCount, quest.Id);
        missions.Reach(MissionType.QuestChapterBattleTime, report.clearTime, quest.Id);
    }

    /// <summary>
    /// Each value counts once for the party, however many members share it: attributes 1, 1 and 3
    /// count once for 1 and once for 3. A party without own characters counts for nothing.
    /// </summary>
    private void CountParty(MissionType anywhere, MissionType inChapter, Func<MasterCharacter, long> trait)
    {
        foreach (var value in Kinds.Select(trait).Distinct())
        {
            call.Missions.Count(anywhere, 1, value);
            call.Missions.Count(inChapter, 1, quest.Id, value);
        }
    }
}
