/*
 * Finishes a battle's record for the quest from the state the battle is in when it is called. The
 * call fills in enemies, outcome and used items, then ranking scores where they apply, and last
 * the status of the characters.
 */
namespace Tarnel.Battle;

public static class BattleResults
{
    extension(BattleManager battle)
    {
        /// <summary>Completes the record with how things stand now, and hands it to the quest.</summary>
        public BattleResultData AggregateBattleResultData(QuestInfo quest, bool isWin)
        {
            var (result, ranking) = (battle.BattleResultData, battle.Ranking);
            quest.Keep(result);
            result.Enemies = [.. quest.GetQuestAllEnemies(battle.WoundsOfBoss)];
            (result.IsCleared, result.ConsumeBattleItems) = (isWin, battle.GetConsumeBattleItems(isWin));
            if (ranking.IsRankingBattle)
            {
                var detail = result.RankingScoreDetail;
                detail.enemyTotalDamage = ranking.TotalPlayerDealtDamage;
                detail.characterTotalDamage = ranking.TotalPlayerTakenDamage;
                detail.scorePoint = ranking.GetRankingScore();
            }
            foreach (var member in battle.Members)
            {
                // A member whose unit is missing or has no parameters is skipped, so nothing is
                // written for it here.
                if (member.Ctrl is { HasParameters: true } unit)
                    result.SetCharacterParameter(member.UniqueCharacterId, unit.Parameters.Current.StatusData);
            }
            return result;
        }

        // Health lost by the boss placed there: 1000 at first and 300 now gives 700. A place
        // without an enemy, or with an ordinary one, gives 0.
        private int WoundsOfBoss(StageEnemyData place) =>
            battle.Enemies.Find(enemy => enemy.StageEnemyData == place) is { Data.Boss: true } boss
                ? boss.OriginHp - boss.CurrentHp
                : 0;
    }
}
