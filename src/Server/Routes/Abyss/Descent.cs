namespace Tarnel.Server.Routes;

/// <summary>
/// One abyss as it stands for the calling player. Its cursor is the last floor that he has cleared in this challenge;
/// a challenge lasts from section to section until he gives it up.
/// </summary>
sealed class Descent
{
    // Days are counted from a Monday.
    private const int DaysOfWeek = 7;

    private readonly Call _call;

    private Descent(Call call, MasterAbyss rules)
    {
        (_call, Rules) = (call, rules);
        Renew(call);
        var (player, id) = (call.Player, rules.MasterAbyssId);
        if (!player.abysses.Exists(row => row.masterAbyssId == id))
        {
            player.abysses.Add(new() { masterAbyssId = id, questStage = 1 });
            player.abyssTickets.Add(new() { masterAbyssId = id });
        }
        Progress = player.abysses.Find(row => row.masterAbyssId == id)!;
        Ticket = player.abyssTickets.Find(row => row.masterAbyssId == id)!;
    }

    public MasterAbyss Rules { get; }
    public Abyss Progress { get; }
    public AbyssTicket Ticket { get; }

    public int PlaysLeft => Rules.MaxChallengeCount + Ticket.recoveryChallengeCount - Ticket.challengeCount;
    public AbyssCharacter[] Uses =>
        [.. _call.Player.abyssCharacters.Where(use => use.masterAbyssId == Rules.MasterAbyssId)];

    public MasterQuestChapter? NextFloor => Floors.FirstOrDefault(floor =>
        floor.ChapterNum > (_call.Master.QuestChapter.Find(Progress.cursorMasterQuestChapterId)?.ChapterNum ?? 0));

    private IEnumerable<MasterQuestChapter> Floors => _call.Master.QuestChapter
        .MasterQuestEpisodeIdIndexer[Rules.MasterQuestEpisodeId].OrderBy(floor => floor.ChapterNum);

    /// <exception cref="Refused">There is no such abyss, or it is closed.</exception>
    public static Descent Open(Call call, long abyssId) =>
        call.Master.Abyss.Find(abyssId) is { } rules && call.Releases.IsOpen(rules.ReleaseLabel)
            ? new(call, rules)
            : throw new Refused(ErrorCode.Abyss, "This abyss isn't open");

    /// <summary>Open or not; null for a chapter of any other quest.</summary>
    public static Descent? Of(Call call, Quest quest) =>
        call.Master.Abyss.DataList.FirstOrDefault(row => row.MasterQuestEpisodeId == quest.Chapter.MasterQuestEpisodeId)
            is { } rules ? new(call, rules) : null;

    /// <summary>
    /// A new day brings back the plays, and rests all who went down. With Monday every abyss begins anew, first clears
    /// included; those of a week that a clock set back returns to still stand.
    /// </summary>
    public static void Renew(Call call)
    {
        var player = call.Player;
        if (player.abyssDay == call.Today) return;
        var (last, week) = (player.abyssDay / DaysOfWeek, call.Today / DaysOfWeek);
        if (last != week) Forget(call, last, week);
        player.abyssDay = call.Today;
        foreach (var ticket in player.abyssTickets)
            ticket.challengeCount = ticket.recoveryChallengeCount = ticket.dailyRecoveryChallengeCount = 0;
        foreach (var use in player.abyssCharacters) use.useCount = 0;
    }

    private static void Forget(Call call, int last, int week)
    {
        var player = call.Player;
        var cleared = new HashSet<long>();
        foreach (var progress in player.abysses)
        {
            (progress.isChallenging, progress.isSectionStarted, progress.clearedSectionQuestNumber) = (false, false, 0);
            (progress.cursorMasterQuestChapterId, progress.maxMasterQuestChapterId) = (0, 0);
            (progress.bossDamage, progress.questStage) = (0, 1);
            var episode = call.Master.Abyss.Find(progress.masterAbyssId)?.MasterQuestEpisodeId ?? 0;
            var floors = call.Master.QuestChapter.MasterQuestEpisodeIdIndexer[episode]
                .Select(floor => floor.MasterQuestChapterId).ToHashSet();
            foreach (var floor in player.questChapters.Where(row => floors.Contains(row.masterQuestChapterId)))
            {
                if (floor.clearCount > 0) cleared.Add(floor.masterQuestChapterId);
                floor.clearCount =
                    player.abyssClears.GetValueOrDefault(week)?.Contains(floor.masterQuestChapterId) == true ? 1 : 0;
            }
            if (player.openQuest?.masterQuestEpisodeId == episode) player.openQuest = null;
        }
        if (cleared.Count > 0) player.abyssClears[last] = cleared;
    }

    public void RequireMayFight(Quest quest, IEnumerable<Character> party)
    {
        if (!_call.Releases.IsOpen(Rules.ReleaseLabel) || !IsDue(quest))
            throw new Refused(ErrorCode.Abyss, "This isn't the next floor of a section that is begun");
        if (party.Any(IsSpent)) throw new Refused(ErrorCode.AbyssCharacterUseCountMax, "One of them has to rest");
    }

    public QuestFinishAbyss Finish(Quest quest, Request.Quest.Finish report, IEnumerable<Character> party)
    {
        foreach (var member in party) UseOf(member).useCount++;
        if (IsDue(quest) && report.isCleared) Pass(quest);
        else if (IsDue(quest)) KeepWounds(quest, report);
        return new() { abyss = Progress, abyssCharacters = Uses };
    }

    public void GiveUp()
    {
        var landing = Floors.LastOrDefault(floor => floor.SectionNum <= Progress.clearedSectionQuestNumber);
        Progress.isChallenging = Progress.isSectionStarted = false;
        StandOn(landing?.MasterQuestChapterId ?? 0);
        foreach (var use in Uses) use.useCount = 0;
        if (_call.Player.openQuest?.masterQuestEpisodeId == Rules.MasterQuestEpisodeId) _call.Player.openQuest = null;
    }

    private bool IsDue(Quest quest) => Progress.isSectionStarted && NextFloor?.MasterQuestChapterId == quest.Id;

    private void StandOn(long floorId) =>
        (Progress.cursorMasterQuestChapterId, Progress.bossDamage, Progress.questStage) = (floorId, 0, 1);

    private void Pass(Quest quest)
    {
        StandOn(quest.Id);
        if (quest.Progress.clearCount == 1) Progress.maxMasterQuestChapterId = quest.Id;
        if (NextFloor?.SectionNum == quest.Chapter.SectionNum) return;
        (Progress.clearedSectionQuestNumber, Progress.isSectionStarted) = (quest.Chapter.SectionNum, false);
        if (NextFloor is null) _call.Missions.Count(MissionType.ReachAbyssTopFloor, 1, Rules.MasterAbyssId);
    }

    /// <summary>All that the boss lacks is kept: the client takes off what it heals.</summary>
    private void KeepWounds(Quest quest, Request.Quest.Finish report)
    {
        var stages =
            _call.Master.QuestStage.MasterQuestStageGroupIdIndexer[quest.Chapter.MasterQuestStageGroupId].Count();
        Progress.questStage = Math.Min(Math.Max(report.questStage, Progress.questStage), stages);
        Progress.bossDamage = quest.Placements.Zip(report.enemies!)
            .Where(enemy => _call.Master.Enemy.Require(enemy.First.enemyId).Boss)
            .Select(enemy => Math.Clamp(enemy.Second?.damage ?? 0, 0, enemy.First.Hp(_call.Master) - 1))
            .DefaultIfEmpty().Max();
    }

    /// <summary>Of several copies of a character, only one may go down.</summary>
    private bool IsSpent(Character member)
    {
        var more = _call.Master.AbyssEffective.DataList.FirstOrDefault(row =>
            row.MasterAbyssId == Rules.MasterAbyssId && row.MasterCharacterId == member.masterCharacterId);
        return Uses.Any(use => use.characterId == member.characterId
            ? use.useCount >= Rules.DefaultCharacterUseCount + (more?.DifferenceValue ?? 0)
            : use.masterCharacterId == member.masterCharacterId && use.useCount > 0);
    }

    private AbyssCharacter UseOf(Character member)
    {
        var uses = _call.Player.abyssCharacters;
        var use = uses.Find(row => row.characterId == member.characterId);
        if (use is null) uses.Add(use = new() { characterId = member.characterId });
        // The client keeps one row a character, so that of an earlier abyss makes way.
        if (use.masterAbyssId != Rules.MasterAbyssId) (use.masterAbyssId, use.useCount) = (Rules.MasterAbyssId, 0);
        use.masterCharacterId = member.masterCharacterId;
        return use;
    }
}
