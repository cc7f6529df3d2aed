/*
 * Turns the player's abyss record into what the top view shows. Refresh is the entry, called on
 * showing and after each change on the server: it rebuilds the whole view from Record and then
 * sets the button locks. Nearly everything hangs on two floors: CursorFloor, which the record
 * points to, and NextFloor, the first one below it. Only NextFloor carries the progress of an
 * unfinished fight; other floors are drawn as untouched.
 */
using static VkoUI.XIUIAbyssQuestCell;
using static VkoUI.XIUIAbyssQuestCollection;
using static VkoUI.XIUIAbyssQuestEnemyInfo;

namespace Tarnel;

// What the record makes of the view: the floors of its section, the enemy in focus, and which buttons work.
public sealed partial class AbyssTopState
{
    [Inject] private readonly MasterManager _masterManager = null!;

    /// <summary>The last one that was cleared in this run.</summary>
    private UserQuestChapter? CursorFloor =>
        Floors.Find(floor => floor.MasterQuestChapterId == Record.CursorMasterQuestChapterId);

    /// <summary>
    /// The lowest number above the cursor, or above 0 when there is no cursor. With floors 1 to 30,
    /// a cursor on 10 gives 11, no cursor gives 1, and a cursor on 30 gives null.
    /// </summary>
    private UserQuestChapter? NextFloor =>
        Floors.Where(floor => floor.ChapterNumber > (CursorFloor?.ChapterNumber ?? 0))
            .MinBy(floor => floor.ChapterNumber);

    private void Refresh()
    {
        View.Set(new()
        {
            title = Floors[0].QuestEpisode.EpisodeName,
            period = Floors[0].PeriodLabel,
            exchangeButton = { onClick = () => OpenExchangeShop(ExchangeShopCategory.Abyss) },
            rewardInfoButton =
            {
                onClick = () => OpenWith(rewardInformationModalState, _floorRewardRepository.GetByEpisodeId(EpisodeId)),
            },
            detailButton = { onClick = () => OpenPage(AnnouncementService.GetAbyssNoticeUrl(_abyss.MasterAbyssId)) },
            helpButton = { onClick = () => OpenPage(AnnouncementService.HowToPlayAbyssNoticeUrl) },
            collection = CreateAbyssQuestCollection(Record),
        });
        UpdateFeatureLock(Record);
    }

    private XIUIAbyssQuestCollection.Entity CreateAbyssQuestCollection(UserAbyss record)
    {
        // Empty when the record's section number has no floors, which the view shows as having no
        // next challenge. NextFloor may also be missing from the section; IndexOf then gives -1
        // and the focus falls back to the first cell.
        var section = Floors.FindAll(floor => floor.SectionNum == record.CurrentSectionQuestNumber);
        return new()
        {
            displayType = record.IsSectionStarted ? CollectionDisplayType.CHOOSE_CHALLENGE
                : record.ClearedSectionQuestNumber > 0 ? CollectionDisplayType.CHALLENGE_MID_POINT
                : CollectionDisplayType.BEFORE_CHALLENGE,
            midPointContents =
                section is [] ? MidPointDisplayType.NO_NEXT_CHALLENGE : MidPointDisplayType.AVAILABLE_NEXT_CHALLENGE,
            questCells = [.. section.Select(CreateChapterCell)],
            focusedIndex = Math.Max(0, section.IndexOf(NextFloor!)),
            startFloorOffset = CursorFloor?.ChapterNumber ?? 0,
            floorMax = record.TopFloorNumber,
            limitCount = $"{record.RemainingChallengeCount} / {record.MaxChallengeCount}",
            challengeButton = { onClick = () => Act(ChallengeAsync) },
            nextChallengeButton = { onClick = () => Act(ChallengeAsync) },
            addButton = { onClick = () => Act(RecoverAsync) },
            retreatButton = { onClick = () => Act(RetreatAsync) },
            onClickFocusedCell = index => GoToSortie(section[index], QuestViewType.AbyssSortie),
            onLongTapCell = index => ShowDetails(section[index], View.collection),
            onScrollEnd = index => SetEnemyInfo(section[index]),
        };
    }

    /// <summary>
    /// With floor 11 next, floor 10 is CLEAR, 11 is NEW until it has been played and NONE after
    /// that, and 12 is NONE and not playable.
    /// </summary>
    private XIUIAbyssQuestCell.Entity CreateChapterCell(UserQuestChapter floor) => new()
    {
        title = floor.QuestTitle,
        floorNumber = floor.ChapterNumber,
        isPlayable = floor.ChapterNumber <= NextFloor?.ChapterNumber,
        questState = floor.ChapterNumber < NextFloor?.ChapterNumber ? AbyssQuestState.CLEAR
            : floor == NextFloor && !floor.IsPlayed ? AbyssQuestState.NEW
            : AbyssQuestState.NONE,
        reward = PromiseOf(floor),
        recommendCombatPower = floor.RecommendCombatPower,
        recommendCombatPowerReachedCount = floor.RecommendCombatPowerReachedCount,
    };

    private void SetEnemyInfo(UserQuestChapter floor)
    {
        // A floor with a boss shows a gauge and any other a stage count. Away from the next floor
        // these stay at a full gauge and stage 1, since the record's stage and damage belong to
        // the next floor alone.
        var (boss, isNext) = (BossOf(floor), floor == NextFloor);
        View.enemyInfo.Set(new()
        {
            enemy = EnemyOf(floor),
            infoContainer = boss is null ? EnemyInfoDisplayType.STAGE_NUMBER : EnemyInfoDisplayType.BOSS_GAUGE,
            stageNumber = [isNext ? Math.Max(1, Record.QuestStage) : 1, floor.questStages.Length],
            bossGauge = { hp = isNext && boss is not null ? ShareLeft(boss, floor) : 1 },
        });
    }

    /// <summary>As the next battle will find it.</summary>
    private float ShareLeft(StageEnemyData boss, UserQuestChapter floor)
    {
        var full = _masterManager.GetUnitEnemyStatusData(_enemyLoader.GetStatusGroupId(boss.enemyId), boss.level).Hp;
        // A full value below 1 counts as an unhurt boss and avoids a division by zero. With 1000
        // in full and 250 left the share is 0.25; the cast comes before the division to keep the
        // fraction.
        return full < 1 ? 1 : (float)floor.masterChapter.BossHpLeft(full, Record.BossDamage) / full;
    }

    private void UpdateFeatureLock(UserAbyss record)
    {
        var (list, canBuy) = (View.collection, record.DailyRecoveryChallengeCount < record.MaxRecoveryChallengeCount);
        // Having no challenges left does not lock these while one can still be bought, because
        // ChallengeAsync then offers the purchase. A challenge under way can go on in any case.
        list.challengeButton.isLock = list.nextChallengeButton.isLock =
            record is { RemainingChallengeCount: < 1, IsChallenging: false } && !canBuy;
        // Buying needs all of this: recoveries left today, room below the maximum, a list that is
        // not in its choosing mode, and a floor left to fight.
        list.addButton.isLock =
            !canBuy || record.RemainingChallengeCount >= record.MaxChallengeCount || list.IsChoosing
                || NextFloor is null;
    }
}
