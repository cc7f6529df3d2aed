/*
 * Keeps an enemy's unit in step across the games of a room, with the master's as owner. A hit is
 * handled where it lands: OnHitHere shows it to the others, sends it to the master if this game
 * isn't his, and reports achievements. The owner alone tells of direction, AI mode, target and
 * break gauge, and the mirrors repeat these in room calls that IsToldByOwner guards. Update also
 * checks whether a mirror has lost the master's heartbeat, and makes it invincible for as long.
 */
using static Tarnel.RoomReceivers;
using MemberType = Tarnel.Battle.BattleTeamData.MemberType;

namespace Tarnel;

/// <summary>
/// One for each enemy. All live in the game of the room's master. Their mirrors can hit and be hit: whose character is
/// struck works that out himself, and who strikes sees it at once, while the master reckons it.
/// </summary>
public sealed class RemoteEnemyUnitController : RemoteUnitController
{
    public const string Template = "Prefab/RemoteEnemyUnitController";

    private BattleEnemyData? _enemy;
    private AIMode.Mode _toldMode;

    public EnemyUnitController? EnemyUnitController => UnitController as EnemyUnitController;

    /// <summary>Only the room's master can.</summary>
    public static void Instantiate(int enemyId) => Roomnet.CurrentRoom?.Instantiate(Template, enemyId);

    public override void OnRoomInstantiate(RoomView view)
    {
        // On a mismatch Begin isn't reached and IsInitialized stays false, so Update and ownership
        // transfers pass this object over.
        if (view.InstantiationData is not [int enemyId] || EnemyHolder.Instance is not { } holder
            || BattleManager.Instance?.FindEnemy(enemyId) is not { Ctrl: { } unit } enemy)
        {
            DefaultLogger.LogWarning($"There is no enemy {string.Join(',', view.InstantiationData)}");
            return;
        }
        _enemy = enemy;
        Bind(unit, enemy.AICtrl, holder.Object, $"_{enemyId}_{enemy.Data.Name}");
        Begin(isOwn: Roomnet.IsMasterClient);
        enemy.RemoteCtrl = this;
    }

    public override void SetRemoteControlledMode(bool active)
    {
        base.SetRemoteControlledMode(active);
        if (EnemyUnitController is not { } enemy || !enemy.Exists()) return;
        // The base call has just switched both off for a mirror. Here mirrors strike and are
        // struck, so this must come after it.
        enemy.DisableAttack = enemy.DisableDamage = false;
        enemy.DisableBreak = active;
        AiController?.DisableCheckTarget = active;
        // Checked here as well as in Update, so that an enemy that stops being a mirror loses this
        // invincibility at once.
        CheckInvincibility(enemy);
    }

    protected override void TakeOver(BattleManager battle)
    {
        if (_enemy is { StageEnemyData.IsAppeared: true }) _enemy.WakeUpAi();
    }

    protected override void OnUpdate() => CheckInvincibility(EnemyUnitController!);

    protected override void Observe(UnitController unit)
    {
        base.Observe(unit);
        // Only the owner gets here, from LateUpdate. The field starts at the enum's zero value, so
        // that mode isn't told until another has been.
        if (AiController is not { } ai || ai.CurrentAIMode == _toldMode) return;
        _toldMode = ai.CurrentAIMode;
        View.Call(nameof(SetAIMode), Others, (int)_toldMode);
    }

    protected override void SendTarget(UnitController? target)
    {
        if (target is not CharacterUnitController character || PlayerHolder.Instance is not { } holder) return;
        holder.GetMemberType(character, out var memberType);
        // Each game has its own unit objects, so the target travels as team and member numbers,
        // which SetEnemyTarget looks up again in PlayerHolder.
        View.Call(nameof(SetEnemyTarget), Others, holder.GetTeamId(character), (int)memberType);
    }

    protected override void Listen(UnitController unit, bool isOwn)
    {
        base.Listen(unit, isOwn);
        unit.OnDamage = OnHitHere;
        unit.OnRecoveryHp = SendShowRecoveryHp;
        // Sent as an offset, because a mirror may stand a little elsewhere. A place of (5, 2, 0)
        // over a unit at (4, 0, 0) goes out as (1, 2, 0), and a mirror at (4.2, 0, 0) shows the
        // number at (5.2, 2, 0).
        unit.OnDamageTotal = (total, place) => SendShowTotalDamage(total, place - unit.Position);
        if (!isOwn) return;
        var enemy = (EnemyUnitController)unit;
        unit.OnDirectionUpdated = SendDirection;
        enemy.OnBreakParamChargeActionBegin = hpMax => View.Call(nameof(SetBreakParamChargeActionBegin), Others, hpMax);
        enemy.OnBreakParamChargeActionEnd = () => View.Call(nameof(SetBreakParamChargeActionEnd), Others);
        enemy.OnBreakParamDamage = gauge => View.Call(nameof(SetBreakParamDamage), Others, gauge);
    }

    protected override void Ignore(UnitController unit)
    {
        base.Ignore(unit);
        var enemy = (EnemyUnitController)unit;
        (unit.OnDamageTotal, unit.OnDirectionUpdated, enemy.OnBreakParamDamage) = (null, null, null);
        (enemy.OnBreakParamChargeActionBegin, enemy.OnBreakParamChargeActionEnd) = (null, null);
    }

    private void OnHitHere(IDamage damage)
    {
        var hit = new SyncDamage(damage, UnitController!.Position);
        SendShowDamage(hit);
        if (!Roomnet.IsMasterClient) SendAddDamage(hit);
        if (IsRemoteControlledMode) Credit(damage);

        // Others tell of their own hits.
        if (damage.DamageValue < 1) return;
        if (BattleManager.Instance?.FindBattleTeamDataByTeamId(damage.AttackerTeamId) is not { SlotId: 1 } team) return;
        RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.BestAttacker, damage.DamageValue);
        // This comes on top of the report above: a hit of 300 with a rate above zero sends 300 for
        // each of the two achievements.
        if (damage is Damage { TargetAttributeTypeDamageRate: > 0 })
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.WeakPointSniper, damage.DamageValue);
    }

    /// <summary>The master can't know which of a player's characters has struck, so each player keeps his own count.
    /// </summary>
    private void Credit(IDamage damage)
    {
        // A hit whose source isn't a character is credited to nobody. The amount stops at the
        // health that is left: 500 against a CurrentHp of 120 counts as 120.
        if (damage is not Damage { AttackSource: CharacterUnitController character }) return;
        EventDispatcher.I.RaiseEvent(new BattleEnemyDamageEvent
        {
            Damage = Math.Clamp(damage.DamageValue, 0, UnitController!.Parameters.CurrentHp),
            CharacterUniqueId = character.CharacterUniqueId,
        });
    }

    /// <summary>While the master is silent nobody reckons its wounds, so it takes none.</summary>
    private void CheckInvincibility(EnemyUnitController enemy)
    {
        var isOutOfReach =
            IsRemoteControlledMode && BattleManager.Instance is { Heartbeat.IsMasterClientHeartbeatLost: true };
        // Acts only on a change, so SetInvincible isn't repeated in each frame of a long silence.
        if (isOutOfReach == enemy.IsInvincible) return;
        if (isOutOfReach) enemy.SetInvincible(-1);
        else enemy.ResetInvincible();
    }

    /// <summary>The team 0 stands for none.</summary>
    [RoomCall]
    private void SetEnemyTarget(int teamId, MemberType memberType)
    {
        if (!IsToldByOwner || PlayerHolder.Instance is not { } holder) return;
        if (teamId == 0) UnitController!.ClearTargetObject();
        else if (holder.GetCharacterData(teamId, memberType)?.Ctrl is { } member)
            UnitController!.SetTargetObject(member);
    }

    /// <summary>Kept for the day on which this game becomes the master.</summary>
    [RoomCall]
    private void SetAIMode(AIMode.Mode mode)
    {
        if (IsToldByOwner && Enum.IsDefined(mode)) UnitController!.SetLatestAIMode(mode);
    }

    /// <summary>
    /// Mirrors run with DisableBreak set, and their gauge follows the owner's through this call and
    /// the two below.
    /// </summary>
    [RoomCall]
    private void SetBreakParamChargeActionBegin(int hpMax)
    {
        if (IsToldByOwner) EnemyUnitController!.BreakParam.BeginChargeAction(hpMax);
    }

    [RoomCall]
    private void SetBreakParamChargeActionEnd()
    {
        if (IsToldByOwner) EnemyUnitController!.BreakParam.EndChargeAction();
    }

    [RoomCall]
    private void SetBreakParamDamage(BreakParam gauge)
    {
        if (IsToldByOwner) EnemyUnitController!.BreakParam.Damage(gauge);
    }
}
