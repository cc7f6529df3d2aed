namespace Tarnel.Battle;

// By what the stage is decided, and what has come of it.
public sealed partial class BattleManager
{
    [Inject] private readonly UserInfo _userInfo = null!;

    /// <summary>The longest wait for a boss's death to be played.</summary>
    [Field] public float BattleEndWaitTime { get; set; } = 6;

    /// <summary>Only its whole seconds count.</summary>
    [Field] public float BattleFailWaitTime { get; set; } = 2;

    public StageClearCondition StageClearCondition { get; set; }

    /// <summary>In ten-thousandths, of which whole percents count.</summary>
    public int StageClearConditionValue { get; set; }

    /// <summary>In a room only the master decides.</summary>
    public bool DisableBattleFinish { get; set; }

    /// <summary>In co-op play it tells the room the verdict, in place of finishing here.</summary>
    public Action<bool>? OnFinishBattle { get; set; }

    public bool IsBattleFinished { get; internal set => CutinManager.DisableCutinManager = field = value; }

    /// <summary>The verdict was a win, and holds.</summary>
    public bool IsWon { get; private set; }

    /// <inheritdoc cref="StageEnding.IsCelebrating"/>
    public bool IsCelebrating => Ending.IsCelebrating;

    /// <inheritdoc cref="StageEnding.PriorityExit"/>
    public StageClearCollisionGimmick? PriorityClearGimmick => Ending.PriorityExit;

    /// <summary>
    /// Who is only worn down is left to the scene that follows. Without one this is a win like any other.
    /// </summary>
    public bool IsLeftToStory => this.IsSkipWinAction
        && (StageClearCondition != StageClearCondition.BossHpRatio || _userInfo.EndsWithScene);

    public bool IsWaitTutorialMessage { get; set; }

    private StageEnding Ending => field ??= new(this);

    public void FinishBattle(bool isWin)
    {
        (IsBattleFinished, IsWon) = (true, isWin);
        Ending.Begin(isWin);
    }

    /// <summary>After a continue, or when more enemies come to a stage that was won.</summary>
    public void ContinueBattle()
    {
        Ending.Cancel();
        (IsBattleFinished, IsWon) = (false, false);
        GiveControlBack();
        foreach (var ai in CompanionAis()) ai.ForceEndState();
        ShowRevived();
    }

    /// <summary>Bosses stay, unless one of them was enough.</summary>
    public void SendFollowersAway()
    {
        var bossesStay = StageClearCondition != StageClearCondition.KillAnyBossEnemy;
        foreach (var enemy in Enemies.Where(enemy => enemy.CurrentHp > 0 && !(enemy.Data.Boss && bossesStay)))
        {
            enemy.AICtrl?.Pause();
            if (enemy.Ctrl!.UnitState == UnitState.Appear) enemy.Ctrl.Object.ActiveSelf = false;
            else if (!enemy.Ctrl.IsEscaped) enemy.Ctrl.Escape();
        }
    }

    public void ShowRevived()
    {
        Raise(new BattleChangePartyInfo());
        ResetFollowTargetCam();
    }

    /// <summary>The room is lost. A verdict that it hasn't confirmed is given again.</summary>
    public void DecideAlone()
    {
        (OnFinishBattle, DisableBattleFinish) = (null, false);
        if (!Ending.IsRunning) IsBattleFinished = false;
    }

    public void DeactivateClearGimmicks()
    {
        Ending.CloseExits();
        foreach (var exit in World.Scenes.All<StageClearCollisionGimmick>().ToArray())
        {
            BattleLogger.Log($"出口コライダー無効化: {exit}");
            exit.DeactivateGimmick();
        }
    }

    internal void GiveControlBack()
    {
        SetPlayerControllable(true);
        CharacterAiPauseAll(false);
    }
}
