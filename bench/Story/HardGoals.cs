using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Bench.Story;

/// <summary>
/// The goals of hard quests are within reach of a good player of the suggested power, who takes along whom they want.
/// </summary>
internal static class HardGoals
{
    /// <summary>Each is tried: fewer are hit less, and more last longer.</summary>
    private static readonly int[] PartySizes = [.. (Environment.GetEnvironmentVariable("BATTLE_PARTIES") ?? "1,3,6")
        .Split(',').Select(size => int.Parse(size, CultureInfo.InvariantCulture))];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var goals = new Dictionary<StoryChapter, List<MasterQuestMission>>();
        var fights = StoryFights.OfHardQuests((masters, chapter) =>
        {
            var group = masters.QuestChapter.Require(chapter.Id).MasterQuestMissionGroupId;
            var own = goals[chapter] = [.. masters.QuestMission.MasterQuestMissionGroupIdIndexer[group]];
            var companion = own.Find(goal => goal.MissionType == QuestMissionType.CharacterInParty)?.RequiredValue ?? 0;
            var savesIt = own.Exists(goal => goal.MissionType == QuestMissionType.DefeatBossWithElementAttack);
            return
                from size in PartySizes
                from seed in Enumerable.Range(1, StoryFights.Seeds)
                select new StoryFight(
                    chapter, Hands.Good, seed, PartySize: size, Companion: companion, SavesElementAttack: savesIt);
        });
        var (all, missed) = (0, 0);
        foreach (var tries in fights.GroupBy(fight => fight.Chapter))
        {
            foreach (var goal in goals[tries.Key].Where(IsWonByFighting))
            {
                var parties = tries.GroupBy(fight => fight.PartySize, fight => IsMet(goal, fight))
                    .OrderBy(party => party.Key)
                    .Select(party => $"{party.Count(isMet => isMet)} of {party.Count()} by a party of {party.Key}");
                Console.Error.WriteLine(
                    $"{tries.Key.Name} {goal.MissionType} {goal.RequiredValue}: {string.Join(", ", parties)}");
                all++;
                if (!tries.Any(fight => IsMet(goal, fight))) missed++;
            }
        }
        return [($"of {all} goals of hard quests, those that a good player never reaches", missed, 0)];
    }

    /// <summary>The others are a choice before the fight, or come with any good end of it.</summary>
    private static bool IsWonByFighting(MasterQuestMission goal) => goal.MissionType is QuestMissionType.MaxCombo
        or QuestMissionType.DeadCharacter or QuestMissionType.DefeatBossWithElementAttack or QuestMissionType.NoDamage
        or QuestMissionType.NotAbnormalStatus;

    private static bool IsMet(MasterQuestMission goal, StoryFight fight)
    {
        var (result, value) = (fight.Result, goal.RequiredValue);
        return fight.IsWon && goal.MissionType switch
        {
            QuestMissionType.MaxCombo => result.ComboMaxCount >= value,
            QuestMissionType.DeadCharacter => result.Characters.Sum(log => log.deadCount) <= value,
            QuestMissionType.NoDamage => result.Characters.Sum(log => log.consumeTotalHp) <= value,
            QuestMissionType.NotAbnormalStatus => result.Characters.Sum(log => log.abnormalStatusCount) <= value,
            _ => result.IsDefeatBossWithElementAttack,
        };
    }
}
