using static Tarnel.RaiseEventSender;

namespace Tarnel.Battle;

/// <summary>
/// Here the players of a room wait for each other. Each says when it is ready; the master counts them and has all go on
/// at once. Who isn't ready in time leaves the room, so that the others can go on; but nobody has to hurry who reads.
/// Outside of a room nobody is waited for.
/// </summary>
public abstract class BattleMainMultiWaitingState : VkoStateBehaviourRoomCallbacks
{
    /// <summary>A player outlasts the master's patience by this, for a master who is stuck himself.</summary>
    private const float Grace = 5;

    [Field] private readonly StateLink _toNextState = null!;

    private float _elapsedTime, _elapsedTotalTime;
    private bool _hasSentEvent, _isOver;

    protected BattleMainState Main => field ??= Object.GetAbove<BattleMainState>()!;

    protected virtual float WaitTotalTime => NetworkDef.WaitTotalTime;

    /// <summary>What tells all to go on.</summary>
    protected abstract RaiseEventType Signal { get; }

    /// <summary>The property in which a player says that it is ready.</summary>
    protected abstract string Flag { get; }

    protected virtual bool IsReady => true;

    /// <summary>What the others see of one who waits here.</summary>
    protected virtual PlayerPace Pace => PlayerPace.Waiting;

    /// <summary>Whether time stands still for those who are late.</summary>
    protected virtual bool IsPatient => false;

    public override void OnEvent(RoomEvent raised)
    {
        // A slow game may hear in one frame that the fight begins and how it goes on.
        if (_isOver) Main.EarlyNews.Enqueue(raised);
        else if (raised.Code == (byte)Signal && raised.IsFromMaster) Next();
    }

    protected abstract void Send();

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        (_elapsedTime, _elapsedTotalTime, _hasSentEvent, _isOver) = (0, 0, false, false);
        if (IsReady) Check();
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (!IsPatient) _elapsedTotalTime += World.FrameTime;
        if ((_elapsedTime += World.FrameTime) <= NetworkDef.Interval) return;
        _elapsedTime = 0;
        Check();
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        RoomnetPropertiesUtils.SetPace(PlayerPace.None);
    }

    protected virtual void Next()
    {
        _isOver = true;
        Follow(_toNextState);
    }

    private void Check()
    {
        if (Roomnet.CurrentRoom is not { } room)
        {
            Next();
            return;
        }
        var isReady = RoomnetPropertiesUtils.Has(room.LocalPlayer, Flag);
        if (!isReady && IsReady)
        {
            room.SetLocalPlayerProperty(Flag, true);
            RoomnetPropertiesUtils.SetPace(Pace);
        }
        if (Roomnet.IsMasterClient && !_hasSentEvent)
        {
            var late = room.Players.Where(player => !RoomnetPropertiesUtils.Has(player, Flag)).ToArray();
            if (late.Length == 0)
            {
                _hasSentEvent = true;
                Send();
            }
            else if (isReady && _elapsedTotalTime > WaitTotalTime)
            {
                var actors = string.Join(", ", late.Select(player => player.ActorNumber));
                Log.Warning($"The players {actors} are too late for a battle");
                foreach (var player in late) room.CloseConnection(player);
            }
        }
        if (_elapsedTotalTime <= WaitTotalTime + Grace) return;
        Log.Warning("The room keeps this player waiting for too long");
        Roomnet.Disconnect();
    }
}

/// <summary>Until every player has the stage before it.</summary>
public sealed class BattleMainMultiWaitingSceneLoadState : BattleMainMultiWaitingState
{
    protected override RaiseEventType Signal => RaiseEventType.FinishSceneLoading;
    protected override string Flag => RoomnetPropertiesUtils.FinishLoadSceneFlag;

    /// <summary>Only here may somebody still read. Who has had enough of waiting is offered a way on.</summary>
    protected override bool IsPatient =>
        Roomnet.Players.Any(player => RoomnetPropertiesUtils.GetPace(player) == PlayerPace.Reading);

    /// <summary>One may still fetch the stage.</summary>
    protected override float WaitTotalTime => 15 * NetworkDef.WaitTotalTime;

    protected override void Send() => SendFinishSceneLoadingEvent();
}

/// <summary>Until every player sees all units joined to those of the others. The master joins them.</summary>
public sealed class BattleMainMultiWaitingNetworkObjectState : BattleMainMultiWaitingState
{
    protected override RaiseEventType Signal => RaiseEventType.FinishMultiSetup;
    protected override string Flag => RoomnetPropertiesUtils.FinishSetupNetworkObjectFlag;

    protected override bool IsReady => Main.BattleManager is { } battle
        && battle.Members.All(member => member.RemoteCtrl is { IsInitialized: true })
        && battle.Enemies.TrueForAll(enemy => enemy.RemoteCtrl is { IsInitialized: true });

    /// <summary>Who takes over in the middle of it makes what is missing.</summary>
    public override void OnMasterClientSwitched(RoomPlayer newMaster) => CreateNetworkObjects();

    protected override void Send() => SendFinishMultiSetupEvent();

    protected override void OnStateBegin()
    {
        // Those of the last stage have gone with their scene, but the room still knows them.
        if (Roomnet.IsMasterClient) Roomnet.CurrentRoom!.DestroyObjects();
        CreateNetworkObjects();
        base.OnStateBegin();
    }

    private void CreateNetworkObjects()
    {
        if (!Roomnet.IsMasterClient || Main.BattleManager is not { } battle) return;
        foreach (var team in battle.Party)
        {
            foreach (var (i, member) in team.Members.Index())
            {
                if (member is { IsValid: true, RemoteCtrl: null })
                    RemoteCharacterUnitController.Instantiate(team.TeamId, (BattleTeamData.MemberType)i);
            }
        }
        foreach (var (i, enemy) in battle.Enemies.Index())
        {
            if (enemy.RemoteCtrl is null) RemoteEnemyUnitController.Instantiate(i);
        }
    }
}

/// <summary>Until every player has seen the stage's title. Then the fight begins for all at once.</summary>
public sealed class BattleMainMultiStartState : BattleMainMultiWaitingState
{
    protected override RaiseEventType Signal => RaiseEventType.FinishMultiDemo;
    protected override string Flag => RoomnetPropertiesUtils.FinishDemoFlag;
    protected override PlayerPace Pace => PlayerPace.Ready;

    /// <summary>A slow machine shows the title long after a fast one.</summary>
    protected override float WaitTotalTime => 3 * NetworkDef.WaitTotalTime;

    protected override void Send() => SendFinishMultiDemoEvent();

    protected override void Next()
    {
        if (Roomnet.InRoom) Main.SetupMultiBattleSettings();
        else Main.SetupSingleBattleSettings();
        Object.GetAbove<RootState>()?.CloseLoading();
        base.Next();
    }
}
