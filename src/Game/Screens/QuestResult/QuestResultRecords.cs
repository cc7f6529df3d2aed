namespace Tarnel;

/// <summary>Where the player stood just before a finish, to tell what that has changed.</summary>
public sealed record BeforeFinish(
    UserStatus Status, UserQuestMission[] Missions, int Gold,
    IReadOnlyDictionary<string, (int Level, int Exp)> Characters, IReadOnlyDictionary<WeaponType, int> WeaponLevels,
    long[] Chests);

/// <summary>
/// Fills the records of the result's views from a finish and from what the repositories hold after it.
/// </summary>
public sealed class QuestResultRecords(
    UserStatusRepository status, CharacterRepository characters, PointRepository points, ItemRepository items,
    EquipmentRepository equipment, UserWeaponLevelRepository weaponLevels, QuestChapterRepository chapters,
    QuestBonusRepository questBonuses, TutorialRepository tutorials, MessageRepository messages, RewardLoader rewards,
    Masters masters)
{
    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories =>
        [status, characters, points, items, equipment, weaponLevels, chapters, questBonuses, tutorials, messages];

    public BeforeFinish TakeStock(long chapterId) => new(
        status.GetUserStatus(),
        chapters.Require(chapterId).questMissions,
        points.GetGoldSync()?.CurrentQuantity ?? 0,
        characters.GetsSync().ToDictionary(it => it.CharacterId, it => (it.CurrentLevel, it.CurrentExp)),
        weaponLevels.GetsSync().ToDictionary(it => it.WeaponType, it => it.CurrentLevel),
        ChestsOf(chapters.Require(chapterId)));

    /// <param name="teamSize">How many members stand one below the other.</param>
    public XIUIQuestResultPlayerStats.Entity CreatePlayerStats(
        UserQuestChapter chapter, Response.Quest.Finish finish, BeforeFinish before, int clearSeconds, int teamSize = 2)
    {
        var showsTime = tutorials.IsReadAllForcedTutorial();
        var bonuses = BonusesOf(chapter, finish);
        var teams = (finish.partyCharacters ?? []).Select(slot => CreateMember(slot, finish, before, bonuses))
            .Chunk(teamSize).ToArray();
        return new()
        {
            mission = { items = CreateMissions(before.Missions, chapter.questMissions) },
            clearTime =
            {
                time = showsTime ? ClockText(clearSeconds) : "",
                isNewRecord = showsTime && (finish.isClearTimeRankUp || finish.isFirstCleared),
                clearRank = UIConstantConverter.ConvertToClearRank((QuestTimeRank)finish.clearTimeRank),
            },
            userRank = CreateUserRank(before.Status, status.GetUserStatus(), finish.userExp),
            growthParty =
            {
                team1 = teams.ElementAtOrDefault(0) ?? [],
                team2 = teams.ElementAtOrDefault(1) ?? [],
                team3 = teams.ElementAtOrDefault(2) ?? [],
            },
        };
    }

    /// <summary>Also gives the event points that bonuses have added.</summary>
    public async Task<(XIUIQuestResultReward.Entity Entity, int BonusNormal, int BonusHard)> CreateRewardAsync(
        UserQuestChapter chapter, Response.Quest.Finish finish, BeforeFinish before)
    {
        var rank = (QuestTimeRank)finish.clearTimeRank;
        var rankRate = RewardLoader.GetClearTimeRankBonusRate(chapter, rank);
        var partyRate = BonusesOf(chapter, finish).Sum(bonus => bonus.Ratio - Ratios.Whole);
        var clear = rewards.GetClearBonusEventPoint(
            chapter, finish.isFirstCleared, finish.clearRewardIds, finish.reward, rankRate, partyRate);
        var drops = rewards.CreateDropItemsEntity(
            chapter, finish.dropRewardIds, finish.reward, partyRate + rankRate,
            ChestsOf(chapter).Except(before.Chests));
        var entity = new XIUIQuestResultReward.Entity
        {
            goldReward =
            {
                gainAmount = [0, finish.lucre],
                possessionAmount = [before.Gold, points.GetGoldSync()?.CurrentQuantity ?? 0],
            },
            firstClearReward = rewards.CreateFirstClearRewardEntity(chapter, finish.reward, finish.isFirstCleared),
            clearReward = finish.clearRewardIds is null or [] ? new() : await rewards.CreateClearRewardEntity(
                chapter, finish.clearRewardIds, finish.reward, rank, clear.RankNormal, clear.RankHard,
                clear.BonusNormal, clear.BonusHard),
            dropItemList = drops.Entity,
        };
        return (entity, clear.RankNormal + clear.BonusNormal + drops.BonusNormal,
            clear.RankHard + clear.BonusHard + drops.BonusHard);
    }

    /// <summary>What a run has brought beside the rewards that every clear gives.</summary>
    public List<RewardInfo> LoadOtherRewards(
        UserQuestChapter chapter, Response.Quest.Finish finish, BeforeFinish before) =>
    [
        .. rewards.LoadChestRewards(ChestsOf(chapter).Except(before.Chests), finish.reward),
        .. rewards.LoadDropRewards(finish.dropRewardIds, finish.reward),
        .. GroupsPaidOnce(chapter, finish).SelectMany(group => rewards.LoadRewards(group)),
    ];

    private IEnumerable<long> GroupsPaidOnce(UserQuestChapter chapter, Response.Quest.Finish finish) =>
    [
        .. finish.isFirstCleared ? [chapter.masterChapter.FirstClearMasterRewardGroupId] : (long[])[],
        .. (finish.clearQuestMissionIds ?? []).Select(id => masters.QuestMission.Require(id).MasterRewardGroupId),
        .. finish.towerClearRewardIds ?? [],
    ];

    /// <summary>None where the rank has stayed.</summary>
    public UIRankUpView.Entity? CreateRankUp(BeforeFinish stock)
    {
        var (before, after) = (stock.Status, status.GetUserStatus());
        return after.Level <= before.Level ? null : new()
        {
            beforeRank = before.Level,
            afterRank = after.Level,
            beforeStamina = before.Stamina.MaxQuantity,
            afterStamina = after.Stamina.MaxQuantity,
            beforeSp = before.EventStamina.MaxQuantity,
            afterSp = after.EventStamina.MaxQuantity,
            beforeFriendMaxNumber = before.GetCurrentMaxFriendCount(),
            afterFriendMaxNumber = after.GetCurrentMaxFriendCount(),
        };
    }

    public List<string> CreateProficiencyTexts(BeforeFinish before) =>
    [
        .. from weapon in weaponLevels.GetsSync()
        let gained = weapon.CurrentLevel - before.WeaponLevels.GetValueOrDefault(weapon.WeaponType, 1)
        where gained > 0
        select messages.GetMessage("Quest.Result.WeaponLevelUp", messages.GetWeaponName(weapon.WeaponType), gained),
    ];

    /// <summary>Whether this finish has brought a member to its highest level.</summary>
    public bool HasAnyReachedLevelMax(Response.Quest.Finish finish, BeforeFinish before) => OwnMembers(finish).Any(
        member => member.IsCurrentLvMaxByRarityAndLimitBreak
            && member.CurrentLevel > before.Characters.GetValueOrDefault(member.CharacterId).Level);

    public IEnumerable<ModelCharacter> OwnMembers(Response.Quest.Finish finish) => (finish.partyCharacters ?? [])
        .Where(slot => !slot.isSupport).Select(slot => characters.GetSync(slot.characterId ?? ""))
        .OfType<ModelCharacter>();

    public static string ClockText(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";

    private static long[] ChestsOf(UserQuestChapter chapter) => chapter.questChapter.masterTreasureChestIds ?? [];

    private List<ModelQuestBonus> BonusesOf(UserQuestChapter chapter, Response.Quest.Finish finish) =>
        questBonuses.SelectCharacterQuestBonusList(chapter.MasterQuestEpisodeId, [.. OwnMembers(finish)]);

    private static XIUIQuestResultMission.Entity[] CreateMissions(
        UserQuestMission[] before, UserQuestMission[] after) =>
    [
        .. after.Index().Select(it => new XIUIQuestResultMission.Entity
        {
            description = it.Item.description,
            isAchieved = it.Item.isCleared,
            isFirstCleared = before.Length == after.Length && it.Item.isCleared && !before[it.Index].isCleared,
        }),
    ];

    private static XIUIQuestResultUserRank.Entity CreateUserRank(
        UserStatus before, UserStatus after, int gained) => new()
    {
        exp = gained,
        rank = [before.Level, after.Level],
        requireExp = [before.GetRequiredExpForNext(), after.GetRequiredExpForNext()],
        expGauge = Gauge(before.Exp, after.Exp, before.Level, after.Level + 1, after.GetRequiredTotalExp),
    };

    private XIUIQuestResultGrowthPartyMember.Entity CreateMember(
        Struct.QuestPartyCharacter slot, Response.Quest.Finish finish, BeforeFinish before,
        List<ModelQuestBonus> bonuses)
    {
        if (slot.isSupport && masters.Character.Find(slot.masterCharacterId) is { } row)
            return CreateSupporter(slot, row);
        if (characters.GetSync(slot.characterId ?? "") is not { } member) return new() { isBlank = true };

        var (level, exp) =
            before.Characters.GetValueOrDefault(member.CharacterId, (member.CurrentLevel, member.CurrentExp));
        var nextLevel = Math.Min(member.CurrentLevel + 1, member.CurrentMaxLevelByRarityAndLimitBreak());
        var face = member.ToThumbnail();
        face.displayStatus = UIConstant.StatusType.NONE;
        face.epPercentage = bonuses.Find(bonus => bonus.IsFor(member))?.BonusPercentage ?? 0;
        face.isDisplayEpInfo = face.epPercentage > 0;
        return new()
        {
            name = member.Name,
            character = face,
            exp = finish.characterExp,
            resultLevel = [level, member.CurrentLevel],
            expGauge = Gauge(exp, member.CurrentExp, level, nextLevel, member.GetRequiredTotalExp),
            isLinkLevelUp = slot.isLinkLevelUp,
            isLvMax = member.IsCurrentLvMaxByRarityAndLimitBreak,
            identityId = level < member.CurrentLevel ? member.SoundId : 0,
        };
    }

    private XIUIQuestResultGrowthPartyMember.Entity CreateSupporter(
        Struct.QuestPartyCharacter slot, MasterCharacter row) => new()
    {
        name = masters.Identity.Find(row.MasterIdentityId)?.Name,
        character =
        {
            thumb = masters.CharacterImage.Find(row.MasterCharacterImageId)?.Thumbnail, rarity = slot.rarity,
            attributeIcon = -1, displayStatus = UIConstant.StatusType.NONE,
        },
        isSupporter = true,
        resultLevel = [slot.level, slot.level],
    };

    /// <summary>Its bounds are the experience of the levels that the table has, from the first to the last.</summary>
    private static CountupGageDataComponent.Entity Gauge(
        int from, int to, int first, int last, Func<int, int> expOf) => new()
    {
        from = from,
        to = to,
        maxList =
        [
            expOf(first),
            .. Enumerable.Range(first + 1, Math.Max(0, last - first)).Select(expOf).Where(exp => exp > 0),
        ],
    };
}
