using static Tarnel.RaiseEventSender.RaiseEventType;
using MemberType = Tarnel.Battle.BattleTeamData.MemberType;

namespace Tarnel.Battle;

/// <summary>
/// Carries out in the fight what the other players' games report, and keeps it going when one of them leaves. A message
/// that its sender has no business to send is dropped.
/// </summary>
public sealed class BattleRoomState : VkoStateBehaviourRoomCallbacks
{
    private const float MostSeconds = 24 * 60 * 60, MostComboSeconds = 60;

    [Inject] private readonly QuestInfo _quest = null!;
    [Inject] private readonly UIInfo _screens = null!;

    private readonly List<(int TeamId, BattleTeamData.ActiveType Target)> _switches = [];
    private readonly FrameBudget _budget = new();
    private bool _isAlone;

    private BattleMainPlayingState Playing => field ??= Get<BattleMainPlayingState>()!;
    private Queue<RoomEvent> EarlyNews => field ??= Object.GetAbove<BattleMainState>()!.EarlyNews;
    private static BattleManager? Battle => BattleManager.Instance;
    private bool IsMulti => _quest.gameMode == UIBattleConstant.GameMode.MULTI;

    /// <summary>He stays in the room for its next quest, but his game no longer runs this one.</summary>
    private bool HasMasterGivenUp => IsMulti && Battle is { Heartbeat.IsMasterClientHeartbeatLost: true } battle
        && Roomnet.CurrentRoom is { } room && battle.FindBattleTeamDataByTeamId(room.MasterActorNumber)
            is { IsTeamDead: true, WaitContinue: false };

    public override void OnEvent(RoomEvent raised)
    {
        if (RaiseEventSender.IsTalk(raised.Code)) return;
        EarlyNews.Enqueue(raised);
        CarryOut();
    }

    public override void OnPlayerLeftRoom(RoomPlayer player)
    {
        BattleMessageEvent.TellNews("BattleMassage.Multi.Breakaway", player.ShownName.AsPlain());
        if (Battle?.FindBattleTeamDataByTeamId(player.ActorNumber) is { } team) team.WaitContinue = false;
    }

    /// <summary>The enemies and the teams without a player come to the new master by themselves.</summary>
    public override void OnMasterClientSwitched(RoomPlayer newMaster)
    {
        BattleMessageEvent.TellNews("BattleMassage.Multi.HostChange", newMaster.ShownName.AsPlain());
        Battle?.DisableBattleFinish = !Roomnet.IsMasterClient;
        Battle?.Heartbeat.ResetMasterClientHeartbeatReachedTime();
    }

    /// <summary>Removed by the master, or by its own wish.</summary>
    public override void OnLeftRoom() => Roomnet.Client.Disconnect();

    public override void OnDisconnected(DisconnectCause cause) => SetOffline();

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        _isAlone = false;
        _switches.Clear();
        if (!IsMulti || Battle is not { } battle) return;
        if (!Roomnet.InRoom)
        {
            SetOffline();
            return;
        }
        // Who had left before the last stage ended has been told of.
        foreach (var team in battle.Party.Where(team => team.WaitContinue && !Roomnet.HasPlayer(team.TeamId)))
        {
            BattleMessageEvent.TellNews("BattleMassage.Multi.Breakaway", team.Name.AsPlain());
            team.WaitContinue = false;
        }
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        CarryOut();
        if (HasMasterGivenUp) Roomnet.Disconnect();
        if (Battle is { } battle) Switch(battle);
    }

    /// <summary>A switch that is still being shown here may be over there already. No team waits for another.</summary>
    private void Switch(BattleManager battle)
    {
        var next = _switches.FindIndex(
            one => battle.FindBattleTeamDataByTeamId(one.TeamId) is not { IsSwitching: true });
        if (next < 0) return;
        var (teamId, target) = _switches[next];
        _switches.RemoveAt(next);
        if (battle.SwitchMemberByTeamId(teamId, target)) EventDispatcher.I.RaiseEvent(new BattleChangePartyInfo());
    }

    /// <summary>All that has come, in its order, once the fight has begun.</summary>
    private void CarryOut()
    {
        while (Playing.IsLive && Battle is { } battle && EarlyNews.Count > 0 && _budget.Take())
        {
            var raised = EarlyNews.Dequeue();
            if (!RaiseEventSender.IsTalk(raised.Code) && !Obey(battle, raised))
            {
                var type = (RaiseEventSender.RaiseEventType)raised.Code;
                Log.Warning($"{type} from player {raised.Sender} is malformed or not his");
            }
        }
    }

    private bool Obey(BattleManager battle, RoomEvent raised)
    {
        var isMaster = raised.IsFromMaster;
        switch ((RaiseEventSender.RaiseEventType)raised.Code, raised.Data)
        {
            case (BattleFinish, int[] and [var won, >= 0 and var seconds]) when isMaster:
                battle.BattleResultData.ClearTime = seconds;
                battle.FinishBattle(won != 0);
                return true;

            // Any player may be the first to reach an exit of a stage that the master calls won.
            case (StageFinish, int[] and [var won, var timeover])
                when isMaster || (won != 0 && timeover == 0 && battle.IsBattleFinished):
                Playing.FinishStage(won != 0, timeover != 0);
                return true;
            case (SwitchMember, int[] and [var team, (1 or 2) and var target]) when Plays(raised, team):
                _switches.Add((team, (BattleTeamData.ActiveType)target));
                return true;
            case (Retire, int[] and [var team]) when Plays(raised, team):
                battle.FindBattleTeamDataByTeamId(team)?.WaitContinue = false;
                return true;
            // BattleAchievement hears that itself.
            case (RaiseEventSender.RaiseEventType.Achievement, int[] and [var team, _, > 0])
                when isMaster || team == raised.Sender:
                return true;
            case (Recover, int[] and [var team]) when Plays(raised, team):
                Revive(battle, team);
                return true;
            case (BattleTime, float and >= 0 and < MostSeconds and var time) when isMaster:
                battle.ElapsedTime = time;
                battle.Heartbeat.ResetMasterClientHeartbeatReachedTime();
                return true;
            case (BattleChangeElement,
                int[] and
                    [var team, >= 0 and < (int)MemberType.Max and var member, var reset, var level, var id, var to])
                when isMaster && Enum.IsDefined((AttributeType)to):
                EventDispatcher.I.RaiseEvent(new BattleChangeElementAttackEvent
                {
                    TeamId = team, MemberType = (MemberType)member, Reset = reset == 1, DebugLevel = level,
                    MagicSpecialId = id, TargetAttribute = (AttributeType)to, IsRemote = true,
                });
                return true;
            case (ComboCountUp, float and >= 0 and < MostComboSeconds and var time):
                battle.Combo.DoCombo(time, isLocal: false);
                return true;
            case (ComboEnd, _):
                battle.Combo.EndCombo(isLocal: false);
                return true;
            case (SummonEnemy, string[] and [var enemyId]) when isMaster:
                battle.Enemies.Find(enemy => enemy.UniqueId == enemyId)?.AppearAsync().Forget("A summoned enemy");
                return true;
            case (BattleReserveMagicSpecial, int[] and [var team, var id]) when team == raised.Sender:
                Reserve(battle, team, id);
                return true;
            case (BattleFireMagicSpecial, int[] and [var team, var id]) when isMaster:
                battle.ElementAttack.ReserveMagicSpecial(team, id);
                return true;
            case (BattleForceAttack, SyncAttackTrigger attack) when isMaster:
                Strike(battle, attack);
                return true;
            default:
                return false;
        }
    }

    /// <summary>The master also plays the teams whose players have left.</summary>
    private static bool Plays(RoomEvent raised, int teamId) =>
        teamId == raised.Sender || (raised.IsFromMaster && !Roomnet.HasPlayer(teamId));

    private static void Revive(BattleManager battle, int teamId)
    {
        if (battle.FindBattleTeamDataByTeamId(teamId) is not { } team) return;
        for (var member = MemberType.Main; member < MemberType.Max; member++) battle.RecoverMember(teamId, member);
        team.WaitContinue = true;
    }

    /// <summary>Of several teams that want the element attack, the first to ask gets it.</summary>
    private static void Reserve(BattleManager battle, int teamId, int magicSpecialId)
    {
        if (!Roomnet.IsMasterClient || battle.GetActiveMemberFromTeamId(teamId)?.CanUseMagicSpecial() != true) return;
        if (!battle.ElementAttack.CanReserveMagicSpecial(magicSpecialId)) return;
        battle.ElementAttack.ReserveMagicSpecial(teamId, magicSpecialId);
        RaiseEventSender.SendBattleFireMagicSpacialEvent(teamId, magicSpecialId);
    }

    /// <summary>Each game reckons what becomes of the characters that live in it.</summary>
    private static void Strike(BattleManager battle, SyncAttackTrigger attack)
    {
        if (attack.CreateAttackTrigger() is not { } trigger) return;
        foreach (var team in battle.Party)
        {
            if (team.ActiveMember.Ctrl is { IsAlive: true, DisableParametersUpdate: false } member)
                battle.ForceAttackAddDamage(trigger, member);
        }
    }

    private void SetOffline()
    {
        if (_isAlone || !IsMulti || Battle is not { } battle) return;
        _isAlone = true;
        // Each stage begins alone anew.
        if (battle.Party.Exists(team => team.WaitContinue)) BattleMessageEvent.TellNews("BattleMassage.Multi.SingleMode");
        (battle.OnSwitchMember, battle.DisableAutoTeamChange) = (null, false);
        battle.DecideAlone();
        foreach (var team in battle.Party) team.WaitContinue = false;
        battle.EnemyAiWakeUpAll();
        battle.CharacterAiWakeUpAll();
        battle.SetAutoSleepTimeout(false);
        _screens.GoAfterBattle(UIIndex.MultiTop);
        Playing.OnRoomLost();
    }
}
