namespace Tarnel.Battle;

/// <summary>What goes into the result, and what lessons hear of it.</summary>
public sealed class PlayingRecords(BattleMainPlayingState fight) : PlayingPart(fight)
{
    private BattleResultData Result => Fight.Result;

    public void ListenForResult()
    {
        Listeners.Add<BattleComboEvent>(e => Result.ComboMaxCount =
            Math.Max(Result.ComboMaxCount, Combo(e.ComboCount)));
        Listeners.Add<BattleComboEndEvent>(e => Result.ComboTotalCount += Combo(e.ComboCount));
        Listeners.Add<BattleEnemyDamageEvent>(e => Result.AddCharacterDamage(e.CharacterUniqueId, e.Damage));
        Listeners.Add<BattleDamageEvent>(e => Result.AddCharacterTakenDamage(e.CharacterUniqueId, e.Damage));
        Listeners.Add<BattleUseMpEvent>(e => Result.AddCharacterUseMp(e.CharacterUniqueId, e.UseMp));
        Listeners.Add<BattleCharacterDeadEvent>(e => Result.AddCharacterDeadCount(e.CharacterUniqueId));
        Listeners.Add<BattleCharacterAbnormalStatusEvent>(e =>
            Result.AddCharacterAbnormalStatusCount(e.CharacterUniqueId));
        Listeners.Add<BattleUseSkillEvent>(e => Result.AddSkillCount(e.SkillId, e.CharacterUniqueId));
        Listeners.Add<BattleUseSpecialAttackEvent>(e =>
            Result.AddSpecialAttackCount(e.SpecialAttackId, e.CharacterUniqueId));
        Listeners.Add<BattleUseElementAttackEvent>(e => Result.AddElementAttackCount(e.ElementAttackId));
        Listeners.Add<BattleDefeatBossWithElementAttackEvent>(_ => Result.IsDefeatBossWithElementAttack = true);
        Listeners.Add<BattleRankingPlayerTakenDamageEvent>(OnRankingPlayerTakenDamage);
        Listeners.Add<BattleRankingPlayerDealtDamageEvent>(OnRankingPlayerDealtDamage);

        // One hit is no combo.
        static int Combo(int hits) => hits > 1 ? hits : 0;
    }

    public void ListenForLessons()
    {
        Listeners.Add<BattleEnemyDamageEvent>(_ => Lessons.Tell(BattleMoment.EnemyHit));
        Listeners.Add<BattleDamageEvent>(_ => Lessons.Tell(BattleMoment.PlayerHit));
        Listeners.Add<BattleUseSpecialAttackEvent>(_ => Lessons.Tell(BattleMoment.SpecialUsed));
        Listeners.Add<BattleUseElementAttackEvent>(_ => Lessons.Tell(BattleMoment.ElementAttackUsed));
        Listeners.Add<BattleDefeatAllEnemy>(_ => Lessons.Tell(BattleMoment.AllDefeated));
        Listeners.Add<BattleUseSkillEvent>(use =>
        {
            if (use.IsControlled) Lessons.Tell(BattleMoment.SkillUsed);
        });
        Listeners.Add<BattleBeginDeadEnemy>(_ =>
        {
            if (Tutorial is { } tutorial)
                tutorial.IsDisableInput = tutorial.IsButtonDisable = tutorial.IsAttackButtonDisable = false;
            Lessons.Tell(BattleMoment.EnemyFalling);
        });
    }

    private void OnRankingPlayerTakenDamage(BattleRankingPlayerTakenDamageEvent hit)
    {
        if (Battle.Ranking.IsRankingScoreBossOnly && !hit.IsBossAttack) return;
        Battle.Ranking.AddTotalPlayerTakenDamage(hit.Damage);
        Status.entity.rankingScore.takenDamage = Battle.Ranking.CalcPlayerTakenDamage(hit.Damage);
        Status.entity.rankingScore.totalScore = Battle.Ranking.GetRankingScore();
        Status.rankingScore.SetTakenDamageScore();
    }

    private void OnRankingPlayerDealtDamage(BattleRankingPlayerDealtDamageEvent hit)
    {
        if (Battle.Ranking.IsRankingScoreBossOnly && !hit.IsTargetBoss) return;
        Battle.Ranking.AddTotalPlayerDealtDamage(hit.Damage);
        Status.entity.rankingScore.dealtDamage = Battle.Ranking.CalcPlayerDealtDamage(hit.Damage);
        Status.entity.rankingScore.totalScore = Battle.Ranking.GetRankingScore();
        Status.rankingScore.SetDealtDamageScore();
    }
}
