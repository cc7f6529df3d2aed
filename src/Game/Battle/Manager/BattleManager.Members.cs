using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

// Who is on the field, and which team the player steers.
public sealed partial class BattleManager
{
    [Field] private readonly List<UnitState> _ignoreSwitchUnitStateList = [], _ignoreChangePlayerUnitStateList = [];

    /// <summary>In co-op play it tells the room: the team's id and who came in.</summary>
    public Action<int, ActiveType>? OnSwitchMember { get; set; }

    public Action? OnPlayerChanged { get; set; }

    /// <summary>In co-op play a player whose team has fallen gets no other.</summary>
    public bool DisableAutoTeamChange { get; set; }

    public BattleCharacterData? CurrentPlayerData => FindBattleTeamData(1)?.ActiveMember;
    public CharacterUnitController? CurrentPlayer => CurrentPlayerData?.Ctrl;

    public bool IsIgnoreSwitchUnitState(UnitState state) =>
        state != UnitState.Invalid && _ignoreSwitchUnitStateList.Contains(state);

    public bool IsIgnoreChangePlayerState(UnitState state) => _ignoreChangePlayerUnitStateList.Contains(state);

    public bool IsActiveMember(CharacterUnitController controller) =>
        FindTeam(controller)?.ActiveMember.Ctrl == controller;

    /// <param name="activeType">The first of those waiting who can come in.</param>
    public bool CheckCanMemberSwitch(int slotId, out ActiveType activeType)
    {
        activeType = CheckCanMemberSwitch(slotId, ActiveType.InActive1) ? ActiveType.InActive1
            : CheckCanMemberSwitch(slotId, ActiveType.InActive2) ? ActiveType.InActive2
            : ActiveType.Active;
        return activeType != ActiveType.Active;
    }

    public bool CheckCanMemberSwitch(int slotId, ActiveType targetType) =>
        targetType != ActiveType.Active
        && FindBattleTeamData(slotId) is { IsSwitching: false, ActiveMember.Ctrl: { } active } team
        && !IsIgnoreSwitchUnitState(active.UnitState) && !team.GetByActiveType(targetType).IsDead;

    public bool SwitchMember(int slotId, ActiveType targetType, bool isInvincible = false, float invincibleTime = 0) =>
        FindBattleTeamData(slotId) is { } team
        && SwitchMemberByTeamId(team.TeamId, targetType, isInvincible, invincibleTime);

    public bool SwitchMemberByTeamId(
        int teamId, ActiveType targetType, bool isInvincible = false, float invincibleTime = 0)
    {
        if (FindBattleTeamDataByTeamId(teamId) is not { } team) return false;
        if (!team.SwitchMember(targetType, isInvincible, invincibleTime)) return false;
        OnSwitchMember?.Invoke(teamId, targetType);
        ResetFollowTargetCam();
        TakeTheField(team.ActiveMember);
        OnPlayerChanged?.Invoke();
        if (team.PrevActiveMember is { IsDead: false, Ctrl: { } left })
        {
            UIBattleController.Instance?.StopDamage(left.Object);
            left.Effect?.StopAll();
        }
        return true;
    }

    public bool CanChangePlayer(int slotId)
    {
        if (CurrentPlayer is not { } player || FindBattleTeamData(slotId) is not { } team) return false;
        var isBusy = IsIgnoreChangePlayerState(player.UnitState);
        if (isBusy) BattleLogger.LogFormat("[CanChangePlayer] player cant change. {0}.", player.UnitState);
        else if (team.IsTeamDead) BattleLogger.LogFormat("[CanChangePlayer] SLOT({0}) is team dead.", slotId);
        return !isBusy && !team.IsTeamDead;
    }

    /// <summary>The team in slot 2 or 3 changes places with the player's.</summary>
    public void ChangePlayer(int slotId)
    {
        if (slotId is not (2 or 3) || FindBattleTeamData(1) is not { } before) return;
        if (FindBattleTeamData(slotId) is not { } chosen) return;
        BattleLogger.LogFormat("[changePlayer] SLOT({0}) -> SLOT({1})", slotId, 1);
        (before.SlotId, chosen.SlotId) = (slotId, 1);
        foreach (var team in Party)
        {
            team.ResetInput();
            // Those who wait too: one who was led comes back under the team's own AI.
            foreach (var member in team.ValidMembers) member.SetupAiMode();
        }
        TakeTheField(chosen.ActiveMember);
        chosen.ActiveMember.Ctrl?.ClearTargetObject();
        ResetFollowTargetCam();
        Raise(new BattleSwitchHateDownEvent
        {
            HateEventType = AIData.HateEventType.DOWN_TEAM, HateAmount = BattleSettings.HateDownAmount,
            TeamId = before.TeamId,
        });
    }

    /// <summary>Gives the player the first team that still stands.</summary>
    public void ForceChangePlayer()
    {
        if (DisableAutoTeamChange) return;
        foreach (var team in Party)
        {
            if (!CanChangePlayer(team.SlotId)) continue;
            ChangePlayer(team.SlotId);
            return;
        }
    }

    /// <summary>Sends in the next member for one who has fallen. Another player's team does so in its own game.</summary>
    public bool CheckForceMemberSwitch(BattleTeamData team) =>
        team.ActiveMember is { IsDead: true, Ctrl: not { DisableParametersUpdate: true } } && CheckCanMemberSwitch(team.SlotId, out var next)
        && SwitchMember(team.SlotId, next, isInvincible: true, BattleSettings.CharaInvincibleTimeAfterDead);

    /// <summary>After a member's death.</summary>
    public void CheckPartyStatus(BattleTeamData team)
    {
        var hasSwitched = CheckForceMemberSwitch(team);
        if (hasSwitched) Raise(new BattleForceBuddySwitch { SlotId = team.SlotId });
        if (team.IsTeamDead)
        {
            if (team.SlotId == 1) ForceChangePlayer();
            Raise(new BattleTeamDead { Team = team });
        }
        if (hasSwitched || team.IsTeamDead) Raise(new BattleChangePartyInfo());
    }

    private static void TakeTheField(BattleCharacterData member)
    {
        SoundManager.Instance.PlayBuddySwitchVoice(member.Data.SoundId);
        member.Ctrl?.ApplyDefaultCameraSetting(true);
    }

    /// <summary>
    /// What a death couldn't bring about at once, because a switch was under way, is made up for here.
    /// </summary>
    private void CheckPlayer()
    {
        foreach (var team in Party)
        {
            if (team is { IsTeamDead: false, ActiveMember: { IsDead: true, Ctrl.Object.ActiveSelf: false } })
                CheckPartyStatus(team);
        }
        if (FindBattleTeamData(1) is not { IsTeamDead: true } fallen) return;
        ForceChangePlayer();
        if (fallen.SlotId != 1) Raise(new BattleChangePartyInfo());
    }
}
