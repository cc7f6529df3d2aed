namespace Tarnel.Battle;

public enum GoalState { Open, Reached, Lost }

/// <summary>How one of the quest's missions stands while it is being fought.</summary>
/// <param name="Wanted">0 where nothing is counted.</param>
public readonly record struct GoalStanding(GoalState State, long Count = 0, long Wanted = 0)
{
    public static GoalStanding Of(
        MasterQuestMission goal, UserQuestChapter chapter, BattleManager battle, QuestInfo quest,
        PartyInfo party, Masters masters)
    {
        var (result, value) = (battle.BattleResultData, goal.RequiredValue);
        var lent = party.questFriendSupporterInfo.questFriendSupporter?.characters?.FirstOrDefault();
        // Of those who fight together only the player's own count, also where he leads another's by now.
        var members = party.teams
            .Where(team => quest.gameMode != UIBattleConstant.GameMode.MULTI || team.IsMultiMyParty)
            .SelectMany(team => team.ValidMembers).ToArray();
        return goal.MissionType switch
        {
            QuestMissionType.MaxCombo => UpTo(result.ComboMaxCount, value),
            QuestMissionType.SpecialAttackCount => UpTo(result.SpecialAttacks.Sum(log => log.count), value),
            QuestMissionType.ElementAttackCount => UpTo(result.ElementAttacks.Sum(log => log.count), value),
            QuestMissionType.DeadCharacter => AtMost(result.Characters.Sum(log => (long)log.deadCount), value),
            QuestMissionType.NoDamage => AtMost(result.Characters.Sum(log => (long)log.consumeTotalHp), value),
            QuestMissionType.NotAbnormalStatus =>
                AtMost(result.Characters.Sum(log => (long)log.abnormalStatusCount), value),
            QuestMissionType.CompleteTreasureChest => UpTo(
                result.TreasureChestIds.Union(chapter.questChapter.masterTreasureChestIds ?? []).Count(),
                masters.TreasureChest.MasterQuestChapterIdIndexer[chapter.MasterQuestChapterId].Count()),
            QuestMissionType.DefeatBossWithElementAttack =>
                new(result.IsDefeatBossWithElementAttack ? GoalState.Reached : GoalState.Open),
            QuestMissionType.ClearRank =>
                Kept((int)(chapter.masterQuestTimeRank?.RankOf(result.ClearTime) ?? default) >= value),
            QuestMissionType.NotContinue => Kept(chapter.masterChapter.CanContinue != 1
                || quest.continuableNumber >= chapter.masterChapter.MaxContinueCount),
            QuestMissionType.DontUseItem =>
                Kept(battle.GetConsumeBattleItems(isWin: true).TrueForAll(item => item.quantity == 0)),
            // The others were settled when the party was chosen.
            QuestMissionType.NoneSupport => Settled(lent is null),
            QuestMissionType.CharacterCountInParty => Settled(members.Length <= value),
            QuestMissionType.CharacterInParty => Settled(Has(kind => kind.MasterIdentityId % 100_000 == value)),
            QuestMissionType.AttributeInParty => Settled(Has(kind => (int)kind.Attribute == value)),
            QuestMissionType.WeaponTypeInParty => Settled(Has(kind => (int)kind.WeaponType == value)),
            _ => default,
        };

        bool Has(Predicate<MasterCharacter> isWanted) => members.Any(member =>
            member.UniqueCharacterId != lent?.characterId
            && isWanted(masters.Character.Require(member.CharacterId)));
    }

    private static GoalStanding UpTo(long count, long wanted) =>
        new(count >= wanted ? GoalState.Reached : GoalState.Open, count, wanted);

    private static GoalStanding AtMost(long count, long forgiven) =>
        new(count > forgiven ? GoalState.Lost : GoalState.Open, count, forgiven);

    private static GoalStanding Kept(bool isIt) => new(isIt ? GoalState.Open : GoalState.Lost);
    private static GoalStanding Settled(bool isMet) => new(isMet ? GoalState.Reached : GoalState.Lost);
}
