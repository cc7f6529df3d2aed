/*
 * Answers questions about the end of a stage from the current state of enemies and party, and
 * changes nothing itself. The stage's clear condition selects the test for a win, while a loss
 * depends on the party alone. Both can therefore hold at once, and the caller has to choose which
 * to ask first.
 */
namespace Tarnel.Battle;

/// <summary>Whether the stage is won or lost as things stand. <see cref="StageEnding"/> decides by it.</summary>
public static class BattleVerdict
{
    extension(BattleManager battle)
    {
        // An empty enemy list satisfies the conditions that ask for nobody left alive, but not the
        // one that asks for any fallen boss. Without current player data the player's health
        // condition is not met, and a condition not listed here counts as won.
        public bool IsWin => battle.StageClearCondition switch
        {
            StageClearCondition.Invalid => false,
            StageClearCondition.KillAllEnemy => !battle.Enemies.Exists(static enemy => enemy.CurrentHp > 0),
            StageClearCondition.PlayerCharacterHpRatio =>
                battle.CurrentPlayerData is { } player && player.CurrentHp <= battle.Threshold(player.OriginHp),
            StageClearCondition.BossHpRatio => battle.AreBossesWornDown(),
            StageClearCondition.KillBossEnemy =>
                !battle.Enemies.Exists(static enemy => enemy.Data.Boss && enemy.CurrentHp > 0),
            StageClearCondition.KillAnyBossEnemy => battle.Enemies.Exists(static enemy =>
                enemy is { Data.Boss: true, StageEnemyData.IsAppeared: true, CurrentHp: < 1 }),
            _ => true,
        };

        // A team that still waits for a continue holds off the defeat, even when all its members
        // are down.
        public bool IsLose => battle.Party.TrueForAll(static team => team is { IsTeamDead: true, WaitContinue: false });

        /// <summary>Such a battle is broken off by the story: nobody has been beaten.</summary>
        public bool IsSkipWinAction => battle.StageClearCondition
            is StageClearCondition.PlayerCharacterHpRatio or StageClearCondition.BossHpRatio;

        /// <summary>Whether no character is in the middle of something.</summary>
        public bool CanFinish => battle.Party.TrueForAll(team => team.ActiveMember.Ctrl is not { IsDead: false } unit
            || unit.IsIdle || unit.UnitState is UnitState.Move or UnitState.Turn
            || (battle.IsLastWave && unit.UnitState
                is UnitState.Stun or UnitState.Sleep or UnitState.Blackout or UnitState.Stone or UnitState.Snowman));

        /// <summary>Whether an enemy's death is still being played.</summary>
        public bool HasDefeatingEnemy => battle.Enemies.Exists(static enemy =>
            enemy is { IsActive: true, CurrentHp: < 1, StageEnemyData: { IsAppeared: true, IsDefeated: false } });

        // The condition's value is in hundredths of a percent: 3000 becomes 30, then 0.3, so a
        // unit with 1000 full health has its threshold at 300.
        private float Threshold(int fullHp) => battle.StageClearConditionValue / 100 / 100f * fullHp;

        private bool AreBossesWornDown()
        {
            foreach (var enemy in battle.Enemies)
            {
                // Each boss is measured against its own full health, and one still above its
                // threshold is enough to say no. Standing exactly on it counts as worn down.
                if (enemy.Data.Boss && enemy.CurrentHp > battle.Threshold(enemy.OriginHp)) return false;
            }
            return true;
        }
    }
}
