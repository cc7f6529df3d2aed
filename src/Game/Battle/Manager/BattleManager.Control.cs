namespace Tarnel.Battle;

// How much the player steers, and what the camera follows.
public sealed partial class BattleManager
{
    /// <summary>How long companions answer the player's special attack with theirs.</summary>
    private const float SecondsOfSign = 4;

    private float _ledAt = float.NegativeInfinity, _gaveBestAt = float.NegativeInfinity;

    public bool AttackByTapScreen { get; set; } = true;
    public bool CanAutoPlay { get; set; } = true;
    public bool IsAutoRepeatPlay { get; set; }

    public bool AutoModeEnabled
    {
        get;
        set
        {
            var changes = field != value;
            field = value;
            if (changes) CurrentPlayerData?.SetupAiMode();
            Raise(new BattleAutoModeChanged());
            SetAutoSleepTimeout(value);
        }
    }

    public bool MoveAssistEnabled
    {
        get;
        set
        {
            field = value;
            Raise(new BattleAutoModeChanged());
        }
    }

    /// <summary>The two switches as the cockpit's button shows them.</summary>
    public BattleAutoMode AutoMode
    {
        get => AutoModeEnabled ? BattleAutoMode.AUTO
            : MoveAssistEnabled ? BattleAutoMode.SEMI_AUTO
            : BattleAutoMode.MANUAL;
        set
        {
            AutoModeEnabled = value == BattleAutoMode.AUTO;
            MoveAssistEnabled = value == BattleAutoMode.SEMI_AUTO;
            var log = BattleResultData.Operation;
            log.playMode = (int)value + 1;
            log.isUseFullAuto |= AutoModeEnabled;
            log.isUseSemiAuto |= MoveAssistEnabled;
        }
    }

    /// <summary>
    /// Who steers by hand leads: the companions give all that they can with him, and less without. On auto
    /// nobody waits for anybody, and in a room each team has a leader of its own.
    /// </summary>
    public bool IsLed =>
        !IsPartyHis
        || (HpLeftByStage == 0 && ElapsedTime - _ledAt < BattleSettings.SecondsOfLead);

    /// <summary>Whether somebody steers by hand whose companions are all his own.</summary>
    private bool IsPartyHis => !AutoModeEnabled && !Roomnet.InRoom;

    /// <summary>What this stage asks companions to leave of each enemy, even to one who leads.</summary>
    public float HpLeftByStage { get; set; }

    /// <summary>
    /// The share of an enemy's health that is the player's: companions hold it where it is worn down so far.
    /// </summary>
    public float HpLeftToPlayer => IsLed ? 0 : HpLeftByStage > 0 ? HpLeftByStage : BattleSettings.HpLeftToPlayer;

    /// <summary>
    /// The player stands back, and his companions leave him an enemy that they have worn down as far as they may.
    /// </summary>
    public bool IsWaitedFor => HpLeftToPlayer is > 0 and var left && !IsHeldByLesson
        && ElapsedTime - _ledAt > BattleSettings.SecondsOfLead
        && Enemies.Exists(enemy => enemy is { Data.Boss: false, CurrentHp: > 0, Ctrl.Object.IsActive: true }
            && enemy.CurrentHp <= (int)(enemy.Ctrl.Parameters.MaxHp * left));

    public void Lead() => _ledAt = ElapsedTime;

    /// <summary>The player gives what he has saved, and his companions follow.</summary>
    public void GiveBest() => _gaveBestAt = ElapsedTime;

    /// <summary>
    /// Companions keep their special attacks while an enemy asks for the best that all have, until the player gives
    /// his.
    /// </summary>
    public bool KeepsSpecials => IsPartyHis && ElapsedTime - _gaveBestAt > SecondsOfSign && Enemies.Exists(
        static enemy => enemy is { CurrentHp: > 0, Ctrl.AIController.ModeCache.Mode.AsksForTheBest: true });

    /// <summary>The player steps out of danger, and so do those who stand in it with him.</summary>
    public void CallAside(CharacterUnitController leader)
    {
        if (!IsPartyHis || leader.WayOutOfDanger is null) return;
        foreach (var team in Party)
        {
            if (team.ActiveMember is { IsDead: false, Ctrl: { IsPlayerCharacter: false } unit })
                unit.AIController?.StepAside();
        }
    }

    /// <summary>Which member then obeys is the team's affair.</summary>
    public void SetPlayerControllable(bool enabled)
    {
        foreach (var member in Members) member.Ctrl?.PlayerInputClient.Enabled = enabled;

        // No touch from before may carry over.
        if (enabled) InputController.ResetInputSystem();
    }

    public void ChangePlayerMode(CharacterUnitController.PlayerMode mode)
    {
        if (IsExplorationQuest) CurrentPlayer?.ChangePlayerMode(mode);
    }

    public void SetPlayerMode(CharacterUnitController.Mode mode)
    {
        foreach (var member in Members) member.Ctrl?.CurrentMode = mode;
    }

    public void SetAutoSleepTimeout(bool isNeverSleep) =>
        DeviceSetting.SetSleepTimeout(isNeverSleep || AutoModeEnabled || IsAutoRepeatPlay || Roomnet.InRoom);

    /// <summary>A player of a room whose team has fallen watches the next one that stands.</summary>
    public void ResetFollowTargetCam()
    {
        var followed = DisableAutoTeamChange
            ? Party.Where(team => !team.IsTeamDead).MinBy(team => team.SlotId)?.ActiveMember.Ctrl
            : CurrentPlayer;
        if (followed is null || VirtualCameraManager.Instance is not { } cameras) return;
        cameras.SetFollower(followed.Object);
        cameras.SetTarget(followed.GetTargetTransform());
    }

    public void LockFollowCamTarget(Transform? target) => VirtualCameraManager.Instance?.SetTarget(target);
}
