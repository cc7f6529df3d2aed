/*
 * Collects the figures of a quest run and turns them into the request for the server. During play
 * the Add and Set methods update the logs, those for a member by way of LogOf, which finds nothing
 * until the member's entry has been put into Characters. Report then copies the figures into a new
 * request, and Clear resets most of them. Other figures, such as the clear time and the combos,
 * are public fields for callers to set.
 */
namespace Tarnel.Battle;

/// <summary>What one run of a quest reports to the server, gathered over all its stages.</summary>
public sealed class BattleResultData
{
    public bool IsCleared;

    /// <summary>Whole seconds.</summary>
    public int ClearTime;

    /// <summary>The exact time at which a ranking battle was decided; 0 until then.</summary>
    public float ClearTimeForRanking;

    public List<Struct.QuestEnemy> Enemies = [];
    public List<Struct.Item> ConsumeBattleItems = [];

    /// <summary>In the last stage the player has kept his companions waiting, who leave the last blows to him.</summary>
    public bool HasStoodBack;

    public int ComboMaxCount, ComboTotalCount;
    public bool IsDefeatBossWithElementAttack;
    public Struct.QuestOperationLog Operation = new();
    public List<Struct.QuestCharacterLog> Characters = [];
    /// <summary>
    /// The three lists are counted alike, by AddQuestSkillLog, with one entry for each id.
    /// </summary>
    public List<Struct.QuestSkillLog> Skills = [], SpecialAttacks = [], ElementAttacks = [];
    public List<Struct.QuestStoryLog> Stories = [];
    /// <summary>
    /// Neither list is passed on by Report.
    /// </summary>
    public List<long> DropItemIds = [], TreasureChestIds = [];
    public Struct.RankingScoreDetail RankingScoreDetail = new();

    /// <summary>Of a room: the titles that the player has earned in it, and what he has said there.</summary>
    public List<long> MultiAchievementIds = [];
    public List<Struct.QuestStampLog> Stamps = [];

    /// <summary>Stories, chests and the ranking's detail stay.</summary>
    public void Clear()
    {
        // MultiAchievementIds and Stamps are left alone as well. The lists are replaced and not
        // emptied, so a reference taken earlier keeps its contents. With Characters empty, the
        // methods that log for a member do nothing until entries are added again.
        IsCleared = IsDefeatBossWithElementAttack = HasStoodBack = false;
        (ClearTime, ClearTimeForRanking, ComboMaxCount, ComboTotalCount) = (0, 0, 0, 0);
        (Enemies, ConsumeBattleItems, DropItemIds, Characters) = ([], [], [], []);
        (Skills, SpecialAttacks, ElementAttacks, Operation) = ([], [], [], new());
    }

    /// <summary>
    /// Fills the fields of the base request; those that a derived T adds are left to the caller.
    /// The lists are copied, so Clear doesn't empty a finished report, but the character logs in
    /// them are the same objects and later changes show through.
    /// </summary>
    public T Report<T>() where T : Request.Quest.Result, new() => new()
    {
        isCleared = IsCleared,
        clearTime = ClearTime,
        enemies = [.. Enemies],
        consumeBattleItems = [.. ConsumeBattleItems],
        comboMaxCount = ComboMaxCount,
        comboTotalCount = ComboTotalCount,
        isDefeatBossWithElementAttack = IsDefeatBossWithElementAttack,
        operation = Operation,
        characters = [.. Characters],
        skills = [.. Skills],
        specialAttacks = [.. SpecialAttacks],
        elementAttacks = [.. ElementAttacks],
        stories = [.. Stories],
    };

    /// <summary>
    /// Every call counts as one hit, even at 0 damage. Hits of 30 and 50 give a damage of 80, a
    /// maximum of 50 and a count of 2.
    /// </summary>
    public void AddCharacterDamage(string? uniqueId, int damage)
    {
        if (LogOf(uniqueId) is not { } log) return;
        log.damage += damage;
        log.attackMaxDamage = Math.Max(log.attackMaxDamage, damage);
        log.attackNormalCount++;
    }

    public void AddCharacterTakenDamage(string? uniqueId, int damage) => LogOf(uniqueId)?.consumeTotalHp += damage;
    public void AddCharacterUseMp(string? uniqueId, int useMp) => LogOf(uniqueId)?.consumeTotalMp += useMp;
    public void AddCharacterDeadCount(string? uniqueId) => LogOf(uniqueId)?.deadCount += 1;
    public void AddCharacterAbnormalStatusCount(string? uniqueId) => LogOf(uniqueId)?.abnormalStatusCount += 1;

    /// <summary>
    /// Overwrites the values, unlike the Add methods, so the last call before the report counts.
    /// </summary>
    public void SetCharacterParameter(string? uniqueId, UnitStatusData status)
    {
        if (LogOf(uniqueId) is not { } log) return;
        (log.hp, log.mp, log.luck) = (status.Hp, status.Mp, status.Luck);
        (log.phyAtk, log.phyDef, log.magAtk, log.magDef) = (status.PhyAtk, status.PhyDef, status.MagAtk, status.MagDef);
    }

    /// <summary>
    /// The skill is counted even when the member has no log; the two counts are independent.
    /// </summary>
    public void AddSkillCount(long id, string? uniqueId)
    {
        AddQuestSkillLog(Skills, id);
        LogOf(uniqueId)?.useSkillCount += 1;
    }

    public void AddSpecialAttackCount(long id, string? uniqueId)
    {
        AddQuestSkillLog(SpecialAttacks, id);
        LogOf(uniqueId)?.useSpecialAttackCount += 1;
    }

    /// <summary>
    /// Takes no member, so the use shows up in no character's log.
    /// </summary>
    public void AddElementAttackCount(long id) => AddQuestSkillLog(ElementAttacks, id);

    /// <summary>
    /// Using id 7 twice gives one entry with a count of 2. Entries stay in the order of first use.
    /// </summary>
    private static void AddQuestSkillLog(List<Struct.QuestSkillLog> logs, long id)
    {
        if (logs.Find(log => log.skillId == id) is { } known) known.count++;
        else logs.Add(new() { skillId = id, count = 1 });
    }

    /// <summary>
    /// The log's characterId is compared with the member's unique id. Null when there is no such
    /// entry, which the callers take as nothing to record.
    /// </summary>
    private Struct.QuestCharacterLog? LogOf(string? uniqueId)
    {
        foreach (var log in Characters)
        {
            if (log.characterId == uniqueId) return log;
        }
        return null;
    }
}
