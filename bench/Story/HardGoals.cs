/*
 * Measures whether a good player can reach the goals of hard quests, and whether auto meets them
 * with every win. Run has StoryFights play each chapter with several party sizes; its local
 * function Tries lists the fights and on the way fills the goals and ranks that later steps look
 * up. Chapters with an unsettled goal are fought again in further rounds, and then the goals are
 * reported and counted.
 */
using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Bench.Story;

/// <summary>
/// The goals of hard quests are within reach of a good player of the suggested power, who takes along whom they want, and
/// don't come by themselves.
/// </summary>
internal static class HardGoals
{
    /// <summary>Each is tried: fewer are hit less, and more last longer.</summary>
    private static readonly int[] PartySizes = [.. (Environment.GetEnvironmentVariable("BATTLE_PARTIES") ?? "1,3,6")
        .Split(',').Select(size => int.Parse(size, CultureInfo.InvariantCulture))];

    /// <summary>
    /// Where every win on auto so far has brought a goal, or no good player has reached it, so many more are looked at
    /// before that counts.
    /// </summary>
    private const int EnoughWins = 20, MostRounds = 5;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // Both are filled by Tries while StoryFights draws up its list, on a worker thread but
        // under a lock, and are read only once that call has returned. StoryChapter is a record,
        // so a chapter found anew in a later round matches the same key.
        var goals = new Dictionary<StoryChapter, List<MasterQuestMission>>();
        var ranks = new Dictionary<StoryChapter, MasterQuestTimeRank>();
        var fights = StoryFights.OfHardQuests((masters, chapter) => Tries(masters, chapter, 0, Hands.Good, Hands.Auto)).ToList();
        // With five seeds a round, each party size and player gets at most 5 + 5 * 5 = 30 tries;
        // then the verdict stands on what there is.
        for (var round = 1; round <= MostRounds; round++)
        {
            var doubtful = fights.GroupBy(fight => fight.Chapter).ToDictionary(tries => tries.Key, FindDoubtful);
            if (doubtful.Values.All(hands => hands is [])) break;
            var again = round;
            fights.AddRange(StoryFights.OfHardQuests((masters, chapter) =>
                Tries(masters, chapter, again, doubtful.GetValueOrDefault(chapter, []))));
        }
        var (all, missed, given) = (0, 0, 0);
        foreach (var tries in fights.GroupBy(fight => fight.Chapter))
        {
            foreach (var goal in goals[tries.Key].Where(IsWonByFighting))
            {
                var parties = tries
                    .GroupBy(fight => (fight.Hands, fight.PartySize), fight => IsMet(goal, fight, ranks[tries.Key]))
                    .OrderBy(party => party.Key).Select(party =>
                        $"{party.Count(isMet => isMet)} of {party.Count()} {party.Key.Hands} by {party.Key.PartySize}");
                Console.Error.WriteLine(
                    $"{tries.Key.Name} {goal.MissionType} {goal.RequiredValue}: {string.Join(", ", parties)}");
                all++;
                if (IsMissed(goal, tries)) missed++;
                if (IsGiven(goal, tries)) given++;
            }
        }
        return
        [
            ($"of {all} goals of hard quests, those that a good player never reaches", missed, 0),
            ("those that come with every win on auto", given, 0),
        ];

        // Seeds go on where the round before stopped: with five a round, round 0 has 1 to 5 and
        // round 1 has 6 to 10, so no try is repeated.
        IEnumerable<StoryFight> Tries(Masters masters, StoryChapter chapter, int round, params Hands[] players)
        {
            var row = masters.QuestChapter.Require(chapter.Id);
            var own = goals[chapter] =
                [.. masters.QuestMission.MasterQuestMissionGroupIdIndexer[row.MasterQuestMissionGroupId]];
            ranks[chapter] = masters.QuestTimeRank.Require(row.MasterQuestTimeRankId);
            var companion = own.Find(goal => goal.MissionType == QuestMissionType.CharacterInParty)?.RequiredValue ?? 0;
            var savesIt = own.Exists(goal => goal.MissionType == QuestMissionType.DefeatBossWithElementAttack);
            return
                from size in PartySizes
                from hands in players
                from seed in Enumerable.Range(1 + round * StoryFights.SeedsForGoals, StoryFights.SeedsForGoals)
                select new StoryFight(
                    chapter, hands, seed, PartySize: size, Companion: companion, SavesElementAttack: savesIt);
        }

        // By default a chapter has 3 sizes * 5 seeds = 15 tries on auto, so even 15 wins that all
        // bring the goal are short of 20 and call for another round. One win without it ends that
        // doubt.
        Hands[] FindDoubtful(IGrouping<StoryChapter, StoryFight> tries) =>
        [
            .. goals[tries.Key].Exists(goal => IsWonByFighting(goal) && IsMissed(goal, tries)) ? [Hands.Good] : (Hands[])[],
            .. tries.Count(IsWonOnAuto) < EnoughWins && goals[tries.Key].Exists(goal => IsGiven(goal, tries))
                ? [Hands.Auto]
                : (Hands[])[],
        ];

        // Party sizes count together: a single good win with any of them is enough.
        bool IsMissed(MasterQuestMission goal, IGrouping<StoryChapter, StoryFight> tries) =>
            !tries.Any(fight => fight.Hands == Hands.Good && IsMet(goal, fight, ranks[tries.Key]));

        // One win says nothing of every win.
        bool IsGiven(MasterQuestMission goal, IGrouping<StoryChapter, StoryFight> tries) => IsWonByFighting(goal)
            && tries.Where(IsWonOnAuto).ToList() is [_, _, ..] wins
            && wins.TrueForAll(fight => IsMet(goal, fight, ranks[tries.Key]));
    }

    private static bool IsWonOnAuto(StoryFight fight) => fight is { Hands: Hands.Auto, IsWon: true };

    /// <summary>The others are a choice before the fight, or come with any good end of it.</summary>
    private static bool IsWonByFighting(MasterQuestMission goal) => goal.MissionType is QuestMissionType.MaxCombo
        or QuestMissionType.DeadCharacter or QuestMissionType.DefeatBossWithElementAttack or QuestMissionType.NoDamage
        or QuestMissionType.NotAbnormalStatus or QuestMissionType.ClearRank;

    /// <summary>
    /// A lost fight meets no goal, whatever its numbers. Callers pass only goals that
    /// IsWonByFighting lets through, for any other type would end in the last arm and be judged as
    /// the element attack.
    /// </summary>
    private static bool IsMet(MasterQuestMission goal, StoryFight fight, MasterQuestTimeRank ranks)
    {
        var (result, value) = (fight.Result, goal.RequiredValue);
        // Rank and combo are lower limits; falls, damage and ailments are upper ones, summed over
        // the party, so a required 0 means none at all.
        return fight.IsWon && goal.MissionType switch
        {
            QuestMissionType.ClearRank => (int)ranks.RankOf(result.ClearTime) >= value,
            QuestMissionType.MaxCombo => result.ComboMaxCount >= value,
            QuestMissionType.DeadCharacter => result.Characters.Sum(log => log.deadCount) <= value,
            QuestMissionType.NoDamage => result.Characters.Sum(log => log.consumeTotalHp) <= value,
            QuestMissionType.NotAbnormalStatus => result.Characters.Sum(log => log.abnormalStatusCount) <= value,
            _ => result.IsDefeatBossWithElementAttack,
        };
    }
}
