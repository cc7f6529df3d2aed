namespace Tarnel.Battle;

// Whether the stage is won or lost.
public sealed partial class BattleManager
{
    /// <summary>The longest that a decided battle waits for its characters to come to rest.</summary>
    private const float MostSecondsToRest = 8;

    /// <summary>Seconds since the battle was decided; null while it isn't.</summary>
    private float? _sinceDecided;

    public StageClearCondition StageClearCondition { get; set; }

    /// <summary>In ten-thousandths, of which whole percents count.</summary>
    public int StageClearConditionValue { get; set; }

    /// <summary>In a room only the master decides.</summary>
    public bool DisableBattleFinish { get; set; }

    /// <summary>In co-op play it tells the room the verdict, in place of finishing here.</summary>
    public Action<bool>? OnFinishBattle { get; set; }

    public bool IsWin => StageClearCondition switch
    {
        StageClearCondition.Invalid => false,
        StageClearCondition.KillAllEnemy => !Enemies.Exists(static enemy => enemy.CurrentHp > 0),
        StageClearCondition.PlayerCharacterHpRatio =>
            CurrentPlayerData is { } player && player.CurrentHp <= Threshold(player.OriginHp),
        StageClearCondition.BossHpRatio => AreBossesWornDown(),
        StageClearCondition.KillBossEnemy => !Enemies.Exists(static enemy => enemy.Data.Boss && enemy.CurrentHp > 0),
        StageClearCondition.KillAnyBossEnemy =>
            Enemies.Exists(static enemy =>
                enemy is { Data.Boss: true, StageEnemyData.IsAppeared: true, CurrentHp: < 1 }),
        _ => true,
    };

    public bool IsLose => Party.TrueForAll(static team => team is { IsTeamDead: true, WaitContinue: false });

    /// <summary>Such a battle is broken off by the story: nobody has been beaten.</summary>
    public bool IsSkipWinAction =>
        StageClearCondition is StageClearCondition.PlayerCharacterHpRatio or StageClearCondition.BossHpRatio;

    /// <summary>Whether no character is in the middle of something.</summary>
    public bool CanFinish => Party.TrueForAll(team => team.ActiveMember.Ctrl is not { IsDead: false } unit
        || unit.IsIdle || unit.UnitState is UnitState.Move or UnitState.Turn
        || (IsLastWave && unit.UnitState
            is UnitState.Stun or UnitState.Sleep or UnitState.Blackout or UnitState.Stone or UnitState.Snowman));

    /// <summary>The room is lost. A verdict that it hasn't confirmed is given again.</summary>
    public void DecideAlone()
    {
        (OnFinishBattle, DisableBattleFinish) = (null, false);
        if (!Ending.IsRunning) IsBattleFinished = false;
    }

    private float Threshold(int fullHp) => StageClearConditionValue / 100 / 100f * fullHp;

    private bool AreBossesWornDown()
    {
        foreach (var enemy in Enemies)
        {
            if (enemy.Data.Boss && enemy.CurrentHp > Threshold(enemy.OriginHp)) return false;
        }
        return true;
    }

    private void CheckBattleEnd()
    {
        if (IsLotteryTrialBattle || DisableBattleFinish) return;
        if (IsBattleFinished)
        {
            // What comes of that is decided on the next stage.
            if (Ending.AreExitsOpen && !Party.Exists(WalksToExit)) Ending.OnStageEnd(isWin: true);
            return;
        }
        if (!IsWin && !IsLose)
        {
            if (_sinceDecided is not null) GiveControlBack();
            _sinceDecided = null;
            return;
        }
        HoldParty();
        _sinceDecided = (_sinceDecided ?? 0) + BattleClocks.Root.Delta;
        if (CanFinish || _sinceDecided > MostSecondsToRest) Decide(IsWin);
    }

    /// <summary>In a room, a team whose player has left only follows the others.</summary>
    private static bool WalksToExit(BattleTeamData team) =>
        !team.IsTeamDead && (!Roomnet.InRoom || Roomnet.HasPlayer(team.TeamId));

    private void HoldParty()
    {
        SetPlayerControllable(false);
        CharacterAiPauseAll(true);
        if (!IsRankingBattle || !IsLastWave || BattleResultData.ClearTimeForRanking > 0) return;
        BattleResultData.ClearTimeForRanking = ElapsedTime;
        RaiseTimerEvent();
    }

    internal void GiveControlBack()
    {
        SetPlayerControllable(true);
        CharacterAiPauseAll(false);
    }

    private void Decide(bool isWin)
    {
        (IsBattleFinished, _sinceDecided) = (true, null);
        foreach (var member in Members)
        {
            if (isWin) member.Ctrl?.AilmentEfficacyController.RemoveEfficacyByType(EfficacyAilmentType.Poison);
        }
        (OnFinishBattle ?? FinishBattle)(isWin);
    }
}
