/*
 * Runs a member of the party: loads its data, plays its animations, decides what it may do next
 * and takes its blows. OnUnitInitialize fills CharacterData; until then the properties that read
 * it fall back to 0, None or null. In UpdateStateCommands a kept command comes back once the unit
 * is idle, the base class handles the list, and the resulting command is offered to the buffer. A
 * blow passes AddDamage, which may refuse it, while ApplyDamage and Die tell the battle what it
 * cost. PassivesFrame is shared by the callers of the passive update, so that it runs once a
 * frame.
 */
namespace Tarnel.Battle;

/// <summary>A character of the party. The other files of this class hold its input, targets and techniques.</summary>
public sealed partial class CharacterUnitController : Fighter
{
    /// <summary>
    /// An id below the first bound has its data looked up under the second; see OnUnitInitialize.
    /// </summary>
    private const long FirstCharacterId = 600000000001, StandInCharacterId = 600211101001;

    /// <summary>
    /// A type that isn't listed here has no unarmed form, so PlayAnimation falls back to the battle
    /// animation and shows the weapon.
    /// </summary>
    private static readonly Dictionary<AnimationType, string> NormalAnimationInfo = new()
    {
        [AnimationType.Idle] = AnimationName.Normal_QtrFront_Idle,
        [AnimationType.IdleAction] = AnimationName.Normal_IdleAction,
        [AnimationType.Run] = AnimationName.Normal_Run,
        [AnimationType.Turn] = AnimationName.Normal_Turn,
        [AnimationType.PreMoveBackward] = AnimationName.Normal_PreMoveBackward,
        [AnimationType.PreMoveForward] = AnimationName.Normal_PreMoveForward,
    };

    /// <summary>
    /// Starts at -1, which no frame has, so that the first request counts even in frame 0.
    /// </summary>
    internal long PassivesFrame = -1;

    /// <summary>Outside battles it carries no weapon and has other animations.</summary>
    public enum Mode { Battle, Normal }

    public enum PlayerMode { MANUAL, SEMI_AUTO, AUTO }

    /// <summary>
    /// Must be set before initialization where the battle has no record of this object, for it then
    /// chooses the data. Afterwards it holds the id of the data that was really loaded.
    /// </summary>
    [Field] public long CharacterId { get; set; }

    /// <summary>
    /// The camera follows a fighter as suits his weapon. This one takes its place, as for a lance that is thrown.
    /// </summary>
    [Field] public WeaponType SeenAs { get; set; }

    public CharacterData? CharacterData { get; private set; }
    /// <summary>
    /// Stays empty where the battle has no record of this object; the damage and death events then
    /// carry the empty id.
    /// </summary>
    public string CharacterUniqueId { get; private set; } = "";
    public long IdentityId => CharacterData?.IdentityId ?? 0;
    public long SoundId => CharacterData?.SoundId ?? 0;
    [Spare] public long DefaultWeaponId => CharacterData?.DefaultWeaponId ?? 0;
    [Spare] public long AttachmentWeaponId { get; set; }
    public StatusType RecoveryStatusType => CharacterData?.RecoveryStatusType ?? StatusType.None;
    public WeaponType WeaponType => CharacterData?.UnitData.WeaponType ?? WeaponType.None;
    public override AttributeType AttributeType => CharacterData?.AttributeType ?? AttributeType.None;
    /// <summary>
    /// Looked up anew at each call, and null without a battle, so callers test it before use.
    /// </summary>
    public BattleTeamData? BattleTeamData => BattleManager.Instance?.FindBattleTeamData(Object);

    /// <summary>
    /// Made on first use and then kept. Merely reading this property can therefore add the
    /// component to the object.
    /// </summary>
    public PlayerInputClient PlayerInputClient => field ??= Object.GetOrAdd<PlayerInputClient>();
    /// <summary>
    /// Unlike the controllers that are added on demand, this one is only searched for. Where none
    /// is found the result stays null, and the next read searches again.
    /// </summary>
    public EquipmentController? EquipmentController =>
        field ??= Object.GetBelow<EquipmentController>().FirstOrDefault();
    public PassiveSkillController PassiveSkillController => field ??= Object.GetOrAdd<PassiveSkillController>();
    public BufferedCommandController BufferedCommandController =>
        field ??= Object.GetOrAdd<BufferedCommandController>();

    public Mode CurrentMode { get; set; }

    /// <summary>
    /// Turned on by initialization. While it is off, UpdatePrevPosition neither pushes this unit
    /// away from others nor makes it give way.
    /// </summary>
    public bool UseCollision { get; set; }

    /// <summary>A charge goes on without a press: another player is holding it.</summary>
    public bool ForceCharge { get; set; }

    public bool EnableNormalIdleAction { get; set; } = true;

    /// <summary>Whether it has begun its victor's pose, which is struck once a stage.</summary>
    public bool HasCheered { get; set; }

    public override bool IsCharacter => true;
    public override bool IsPlayerCharacter => BattleManager.Instance?.CurrentPlayer == this;
    public bool IsActiveInput => PlayerInputClient.activeInput;
    /// <summary>
    /// A dead character counts as controlled whether or not it has the input.
    /// </summary>
    public bool IsControlled => IsActiveInput || this.IsDead;
    public bool HasBufferedCommand => BufferedCommandController.HasCommand();

    /// <summary>
    /// Also true when no command is waiting at all, since TrueForAll holds for an empty list. A
    /// single attack or step among the commands makes it false, unless the action is forced.
    /// </summary>
    private bool AsksForNoMoreThanAWalk =>
        this.IsForceAction || this.StateCommands.TrueForAll(static command => command.State == UnitState.Move);

    protected override string?[] CueSheets => [CharacterData?.VoiceCueSheet, CharacterData?.SeCueSheet];

    public override long GetUnitId() => CharacterId;
    public void SetMode(Mode mode) => CurrentMode = mode;
    [Spare] public bool HasNormalAnimation(AnimationType type) => NormalAnimationInfo.ContainsKey(type);
    public string? GetNormalAnimationName(AnimationType type) => NormalAnimationInfo.GetValueOrDefault(type);

    /// <summary>
    /// The weapon is shown exactly when no unarmed animation is found. In Normal mode Run hides it
    /// and plays the unarmed run; Attack, which the table lacks, shows it and plays the battle
    /// animation.
    /// </summary>
    public override void PlayAnimation(AnimationType type, int startClipIndex = 0, float motionSpeed = 1)
    {
        var unarmed = CurrentMode == Mode.Normal ? GetNormalAnimationName(type) : null;
        ShowEquipment(unarmed is null);
        PlayAnimation(unarmed ?? AnimationInfo.GetAnimationName(type), startClipIndex, motionSpeed);
    }

    public void ShowEquipment(bool flag) => EquipmentController?.Show(flag);
    /// <summary>
    /// The weapon follows the part that the bullet sets aside for it, or the bullet itself where
    /// there is none.
    /// </summary>
    public void EquipmentFollowBullet(BulletController bullet) =>
        EquipmentController?.FollowTarget((bullet.EquipmentTransformObject ?? bullet.Object).Transform);
    public void EquipmentUnFollowBullet() => EquipmentController?.UnFollowTarget();

    /// <summary>
    /// Its own step, a hit's formula and the battle all ask for this; only the first of a frame counts.
    /// </summary>
    public void UpdatePassiveSkillsOncePerFrame()
    {
        // The frame is noted before the work, so a request that the passives themselves cause in
        // the same frame returns here instead of recurring.
        if (PassivesFrame == World.Frame) return;
        PassivesFrame = World.Frame;
        PassiveSkillController.CheckConditionAndUpdate();
        this.ClearDefeatUnit();
    }

    /// <summary>
    /// Asks with Get and not through the property, which would add a passive controller merely to
    /// switch it off.
    /// </summary>
    public override void ClearEfficacyGroup()
    {
        base.ClearEfficacyGroup();
        Get<PassiveSkillController>()?.DeactivateAll();
    }

    /// <summary>
    /// The present state goes along with the command, and the buffer answers whether it took it.
    /// </summary>
    public bool TryRegisterBufferedCommand(StateCommand command) =>
        BufferedCommandController.TryRegister(command, UnitState);

    public override void UpdateStateCommands()
    {
        // The pop comes last in the condition, so a kept command leaves the buffer only when it
        // can be used now: the unit is idle, and nothing but movement competes with it.
        if (IsIdleState && AsksForNoMoreThanAWalk && BufferedCommandController.TryPopCommand(out var kept))
        {
            this.AddStateCommand(kept);
        }
        // A chain that goes on by itself must not cost the player the step that he has just asked for.
        if (this.StateCommands.Exists(static command => command.State == UnitState.Step))
            this.StateCommands.RemoveAll(static command => command is { State: UnitState.Attack, IntValue: > 1 });
        // The list must be complete and cleared of chained attacks before this call, because the
        // current command is read right after it.
        base.UpdateStateCommands();
        if (this.CurrentStateCommand is not { } command) return;
        UnitLogger.Log($"{World.Frame}:{Object.Name}:{command.State}:{UnitState}");
        // A held direction is a command in every frame, and must not cost the player what he pressed before.
        if (command.State != UnitState.Move || CanExecuteStateCommand()) TryRegisterBufferedCommand(command);
    }

    /// <summary>The first line that fits decides.</summary>
    public override bool CanExecuteStateCommand() => this.CurrentStateCommand is { } command && (command.IsForceChange
        || (command.State, UnitState) switch
        {
            (UnitState.Invalid, _) => true,
            (_, UnitState.Invalid) => false,
            (UnitState.Dead, _) => true,
            (_, UnitState.Stone or UnitState.Dead) => false,
            (var asked, UnitState.Change) => asked == UnitState.Down,
            (_, UnitState.Wait) when !IsIdleState => false,
            (UnitState.Down or UnitState.Stone, _) => true,
            (_, var own) when own == UnitState.Down || this.IsDown => false,
            (UnitState.KnockBack, _) => true,
            (_, var own) when own == UnitState.KnockBack || this.IsKnockBack => false,
            (UnitState.Stun or UnitState.Sleep or UnitState.Blackout, _) => true,
            (_, UnitState.Step or UnitState.UseItem or UnitState.UseSkill or UnitState.UseMagicSpecial
                or UnitState.Special or UnitState.Charge or UnitState.Stun or UnitState.Sleep or UnitState.Appear
                or UnitState.Appeal or UnitState.Blackout) => false,
            (UnitState.Step or UnitState.UseItem or UnitState.UseSkill or UnitState.UseMagicSpecial
                or UnitState.Special, _) => true,
            (_, UnitState.Attack) => false,
            (var asked, _) => asked is UnitState.Move or UnitState.Attack or UnitState.Charge or UnitState.Appear
                or UnitState.Appeal or UnitState.EquipWeapon or UnitState.SheatheWeapon or UnitState.Turn,
        });

    /// <summary>
    /// False means that the blow was refused. The tests run from the general to the particular:
    /// invincibility, which some damage ignores, then a switch of members, then lying down, which
    /// stops only a Damage without Stomping. Other kinds of damage skip that last test.
    /// </summary>
    public override bool AddDamage(IDamage damage)
    {
        if (IsInvincible && !damage.IgnoreInvincible) return false;
        if (BattleTeamData is { } team && (team.IsLeaveSwitching(this) || team.IsInvincibleSwitching))
        {
            DamageLogger.Log("[AddDamage] is switching no damage.");
            return false;
        }
        if (damage is Damage hit)
        {
            if (this.IsLyingDown && !hit.Stomping) return false;
            // Raised before the base class decides, so the gain doesn't depend on its answer.
            if (IsControlled) EventDispatcher.I.RaiseEvent(new BattleImpulseEvent { ImpulseGain = hit.ImpulseGain });
        }
        return base.AddDamage(damage);
    }

    public override void ApplyDamage(int damage)
    {
        // Must be read before the base class lowers the health. A blow of 500 against 120 health
        // is reported as 120, so the event never counts more than there was to lose.
        var taken = Math.Min(damage, Parameters.CurrentHp);
        base.ApplyDamage(damage);
        if (BattleTeamData is not { } team) return;
        EventDispatcher.I.RaiseEvent(
            new BattleDamageEvent { SlotId = team.SlotId, Damage = taken, CharacterUniqueId = CharacterUniqueId });
    }

    /// <summary>
    /// The cap is the health at the time of the call, so this has to come before ApplyDamage takes
    /// the same blow off.
    /// </summary>
    public override void ApplyRankingScore(int damage, bool isBoss) => EventDispatcher.I.RaiseEvent(
        new BattleRankingPlayerTakenDamageEvent
        {
            Damage = Math.Min(damage, Parameters.CurrentHp), IsBossAttack = isBoss,
        });

    /// <summary>
    /// Outside a battle only the base class acts. In one, the party is checked and the event raised
    /// before the base class runs.
    /// </summary>
    public override void Die()
    {
        if (BattleManager.Instance is { } battle)
        {
            if (BattleTeamData is { } team) battle.CheckPartyStatus(team);
            EventDispatcher.I.RaiseEvent(new BattleCharacterDeadEvent { CharacterUniqueId = CharacterUniqueId });
        }
        base.Die();
    }

    /// <summary>Begins to sum what it deals to each living enemy.</summary>
    public void CreateDamageTotalizers()
    {
        // A list that has entries is left alone, so a second call can't count the same enemy
        // twice. Enemies that appear later get no totalizer until the list has been emptied and
        // this is called again.
        if (DamageTotalizers.Count > 0 || BattleManager.Instance is not { } battle) return;
        foreach (var enemy in battle.Enemies)
        {
            if (enemy.Ctrl is { IsAlive: true } unit) DamageTotalizers.Add(new DamageTotalizer(this, unit));
        }
    }

    public override void UpdatePrevPosition()
    {
        for (var i = 0; UseCollision && i < CollisionCollection.Count; i++)
        {
            // A body may outlive its unit or have no controller, and both are passed over.
            if (CollisionCollection[i] is not { IsDestroyed: false, UnitController: { } other } body) continue;
            // Nobody gets into a boss who falls: all look at him, and the last blows of a chain would lead there.
            if (other is { IsAlive: false, IsBoss: false }) continue;
            // Anyone but a character pushes this unit out of his collider. Between two characters
            // GivesWayTo decides whether this one moves.
            if (other is not CharacterUnitController friend) this.PushOutOf(other, body.Collider);
            else if (this.GivesWayTo(friend)) MakeRoomFor(friend);
        }
        // In a room the player's own character gives way, too, but not out of the row of victors.
        var mayYield = !IsActiveInput
            || (Roomnet.InRoom && BattleManager.Instance is not { IsBattleFinished: true, IsLastWave: true });
        // Others always may yield. The one with the input may do so only in a room, and there not
        // once the last wave is finished; without a battle manager the room alone decides.
        if (UseCollision && mayYield) this.GiveWay();
        base.UpdatePrevPosition();
    }

    /// <summary>
    /// The order matters: data first, then what is derived from it. SetUnitData, the attack
    /// attributes and the passives all read CharacterData, which would be null or give None any
    /// earlier.
    /// </summary>
    protected override void OnUnitInitialize()
    {
        base.OnUnitInitialize();
        (CurrentMode, UseCollision) = (Mode.Battle, true);
        // The battle's own record comes first, as it also brings the unique id.
        if (BattleManager.Instance?.FindBattleCharacterData(Object) is { } record)
        {
            (CharacterData, CharacterUniqueId) = (record.Data, record.UniqueCharacterId);
        }
        // Reached only without a record. If the table has no such row either, initialization stops
        // with an exception, so the code below can rely on the data.
        CharacterData ??=
            BattleMaster.Instance.GetCharacterData(CharacterId < FirstCharacterId ? StandInCharacterId : CharacterId)
            ?? throw new MissingRowException(nameof(MasterCharacter), CharacterId);
        (CharacterId, UnitRadius) = (CharacterData.Id, CharacterData.UnitRadius);
        SetUnitData(UnitType.UNIT_CHARACTER, CharacterData.UnitData, isBoss: false, isIgnoreDown: false);
        this.SetAttackAttributeTypes(AttributeType);
        CreateBehaviourTrees();
        ListenToInput();
        foreach (var skill in CharacterData.PassiveSkills) PassiveSkillController.Add(skill);
        this.EnableEquipmentEfficacies();
    }

    /// <summary>
    /// Passives are brought up to date before the hits and parameters of the frame are worked out.
    /// If a hit's formula has already asked for them in this frame, the call does nothing here.
    /// </summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        ExecReceiverActions();
        UpdatePassiveSkillsOncePerFrame();
        this.UpdateHitDamageCollection();
        this.UpdateParameters();
        if (GetCrisis) SoundManager.Instance.PlayCrisisVoice(SoundId);
        // The voice depends on flags read after UpdateParameters, so the two sound checks belong
        // behind it.
        if (GetDown) SoundManager.Instance.PlayDamageVoice(SoundId, GetBigDamage, GetSoundVolume(false));
        this.UpdateEfficacy();
        UpdateTarget();
    }
}
