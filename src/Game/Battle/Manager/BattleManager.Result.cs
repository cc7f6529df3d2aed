/*
 * Fills the battle's result record from the enemies, the ranking totals and the party's current
 * parameters once the verdict is known.
 */
namespace Tarnel.Battle;

public sealed partial class BattleManager
{
    /// <summary>Completes the record with how things stand now, and hands it to the quest.</summary>
    public BattleResultData AggregateBattleResultData(QuestInfo quest, bool isWin)
    {
        // Quest and manager share this one record, so what is written below reaches both.
        var result = quest.BattleResultData = BattleResultData;
        result.Enemies = [.. quest.GetQuestAllEnemies(WoundsOfBoss)];
        (result.IsCleared, result.ConsumeBattleItems) = (isWin, GetConsumeBattleItems(isWin));
        if (IsRankingBattle)
        {
            var detail = result.RankingScoreDetail;
            (detail.enemyTotalDamage, detail.characterTotalDamage) = (TotalPlayerDealtDamage, TotalPlayerTakenDamage);
            detail.scorePoint = GetRankingScore();
        }
        foreach (var member in Members)
        {
            // Members who wait are recorded too; one without parameters is left out.
            if (member.Ctrl is { HasParameters: true } unit)
                result.SetCharacterParameter(member.UniqueCharacterId, unit.Parameters.Current.StatusData);
        }
        return result;
    }

    /// <summary>
    /// Damage left on a boss: 5000 HP at first and 1200 now give 3800. Followers and places without
    /// an enemy count 0.
    /// </summary>
    private int WoundsOfBoss(StageEnemyData place) =>
        Enemies.Find(enemy => enemy.StageEnemyData == place) is { Data.Boss: true } boss
            ? boss.OriginHp - boss.CurrentHp
            : 0;
}
