/*
 * Ties a team member's unit to its mirrors in the other games. Instantiate sends a team and a
 * member number through the room, and OnRoomInstantiate turns them back into the unit that
 * PlayerHolder keeps, binds it and begins as owner or mirror. The base class drives the rest: it
 * hooks the unit through Ignore and Listen, reports new targets through SendTarget and calls
 * TakeOver when the unit comes here during a quest.
 */
using MemberType = Tarnel.Battle.BattleTeamData.MemberType;

namespace Tarnel;

/// <summary>
/// One for each member of each team. It lives in its player's game, and in the master's once that player has left.
/// </summary>
public sealed class RemoteCharacterUnitController : RemoteUnitController
{
    public const string Template = "Prefab/RemoteCharacterUnitController";

    private BattleCharacterData? _member;
    /// <summary>
    /// Falls with the first damage that an owned unit reports, so NoDamage is sent at most once
    /// from here.
    /// </summary>
    private bool _noDamage = true;

    public int TeamId { get; private set; }
    public MemberType MemberType { get; private set; }
    public CharacterUnitController? CharacterUnitController => UnitController as CharacterUnitController;

    /// <summary>Only the room's master can.</summary>
    public static void Instantiate(int teamId, MemberType memberType) =>
        Roomnet.CurrentRoom?.Instantiate(Template, teamId, (int)memberType);

    public override void OnRoomInstantiate(RoomView view)
    {
        if (view.InstantiationData is not [int teamId, int memberType]
            || PlayerHolder.Instance is not { } holder
            || holder.GetCharacterData(teamId, (MemberType)memberType) is not { Ctrl: { } unit } member)
        {
            DefaultLogger.LogWarning($"There is no character for {string.Join(',', view.InstantiationData)}");
            return;
        }
        (TeamId, MemberType, _member) = (teamId, (MemberType)memberType, member);
        Bind(unit, member.AICtrl, holder.Object, $"_Team{teamId}-{MemberType}_{member.Data.Name}");
        // Team numbers are compared with actor numbers. With actors 1, the master, and 2 in the
        // room, team 2 lives with actor 2, and team 3, which has no player, with the master. Bind
        // must come first, as Control does nothing without a unit.
        Begin(isOwn: Roomnet.HasPlayer(teamId) ? teamId == Roomnet.ActorNumber : Roomnet.IsMasterClient);
        member.RemoteCtrl = this;
    }

    public override void SetRemoteControlledMode(bool active)
    {
        base.SetRemoteControlledMode(active);
        CharacterUnitController?.UseCollision = !active;
        CharacterUnitController?.ForceCharge = active;
        AiController?.DisableCheckTarget = active;
        AiController?.DisableAutoResumeForSwitch = active;
    }

    protected override void TakeOver(BattleManager battle)
    {
        if (battle.FindBattleTeamDataByTeamId(TeamId) is { IsMultiMyParty: false } team && team.ActiveMember == _member)
            AiController?.WakeUp();
    }

    protected override void SendTarget(UnitController? target)
    {
        // A target without an index in EnemyHolder isn't sent, so the mirrors keep the last one
        // they were told.
        if (target is EnemyUnitController && EnemyHolder.Instance?.GetEnemyIndex(target.Object) is >= 0 and var index)
            View.Call(nameof(SetCharacterTarget), RoomReceivers.Others, index);
    }

    protected override void Listen(UnitController unit, bool isOwn)
    {
        base.Listen(unit, isOwn);
        if (!isOwn) return;
        // The blows of a chain are one state, of which only the first would be told.
        unit.OnChain = SendUnitState;
        unit.OnRecoveryHp = SendShowRecoveryHp;
        unit.OnDamage = damage =>
        {
            SendShowDamage(new SyncDamage(damage, unit.Position));
            if (_noDamage) RaiseEventSender.SendAchievementEvent(TeamId, Achievement.NoDamage, 1);
            _noDamage = false;
        };
    }

    protected override void Ignore(UnitController unit)
    {
        // This clears the other hooks that Listen sets, which leaves OnChain.
        base.Ignore(unit);
        unit.OnChain = null;
    }

    [RoomCall]
    private void SetCharacterTarget(int enemyIndex)
    {
        if (IsToldByOwner && BattleManager.Instance?.FindEnemy(enemyIndex)?.Ctrl is { } enemy)
            UnitController?.SetTargetObject(enemy);
    }
}
