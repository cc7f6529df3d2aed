namespace Tarnel.Battle;

/// <summary>One contact of an attack with a damage box. The other file of this class has the formula.</summary>
/// <param name="attacker">Whose attack box it is; for a bullet, <paramref name="attackSource"/> is its owner.</param>
/// <param name="comboCount">The count that this hit brings about; 0 for one that doesn't count.</param>
public sealed partial class Damage(
    MasterAttack masterAttack, MasterDamage masterDamage, UnitController attacker, UnitController attackSource,
    UnitController target, AttributeType attributeType, HitEffectType hitEffectType, Vector3 hitPosition, bool critical,
    Direction direction, int comboCount) : IDamage
{
    private const long PlainHitEffectId = 10500000000001, FlashId = 10600000000001;

    // With so much damage to its steadiness, a victim is thrown after some blows, or after few.
    private const int MiddlingDownDamage = 12, HeavyDownDamage = 25;

    // Only what ends a combination shakes the picture so much.
    private const float HeavyShake = 0.3f;

    // Shares of the victim's whole life.
    private const float MiddlingHarm = 0.09f, HeavyHarm = 0.14f;

    private const int OtherHand = 3;

    private static readonly string[]
        Blows = Cues("DAMAGE"), Magics = Cues("MAGIC_HIT"), Shots = Cues("SHOT_HIT"), Slashes = Cues("SLASH_HIT"),
        Chops = Cues("CHOP_HIT"), Stabs = Cues("STAB_HIT"), Thrusts = Cues("THRUST_HIT"), Arrows = Cues("ARROW_HIT"),
        Punches = Cues("PUNCH_HIT"), Strikes = Cues("STRIKE_HIT");

    public MasterAttack MasterAttack => masterAttack;
    public UnitController Attacker => attacker;
    public UnitController AttackSource => attackSource;
    public UnitController Target => target;
    public bool Critical => critical;
    public Vector3 HitPosition => hitPosition;
    public Direction Direction => direction;

    public ImpactType ImpactType => masterAttack.ImpactType;
    public int KnockBackDamage => masterAttack.KnockBackDamage;
    public int KnockBackImpactX => masterAttack.KnockBackImpactX;
    public int DownDamage => masterAttack.DownDamage;
    public int DownImpactX => masterAttack.DownImpactX;
    public int DownImpactY => masterAttack.DownImpactY;
    public long EfficacyGroupId => masterAttack.MasterEfficacyGroupId;
    public AttackGroup AttackGroup => masterAttack.AttackGroup;
    public AttackCategory AttackCategory => masterAttack.AttackCategory;
    public WeaponType WeaponType => masterAttack.WeaponType;
    public long AdditionalHitEffectId => masterAttack.HitEffectId;
    public bool IgnoreSuperArmor => masterAttack.IgnoreSuperArmor;
    public int HateRatio => masterAttack.HateRatio;
    public float ImpulseGain => masterAttack.ImpulseGain;

    /// <summary>It also hits one who lies on the ground.</summary>
    public bool Stomping => masterAttack.Stomping;

    public long MasterDamageId => masterDamage.MasterDamageId;
    public bool Guard => DamageRatio < 0;

    public Vector3 Position => attacker.Position;
    public Vector3 AttackerPosition => attackSource.Position;
    public Direction AttackerDirection => attackSource.Direction;
    [Spare] public ImpulseSource? AttackerImpulseSource => attackSource.ImpulseSource;
    public int AttackerTeamId => Character?.BattleTeamData?.TeamId ?? 0;
    public int SenderId => attackSource.SenderId;
    public UnitController.UnitType SenderUnitType => attackSource.Parameters.Type;
    public bool IsAttackSourceDisableAttack =>
        attackSource is { DisableAttack: true } or EnemyUnitController { HasGivenIn: true };
    public bool IsAttackSourceControlled => Character is { IsControlled: true };
    public bool IsAttackSourceBoss => attackSource.IsBoss;

    public long UnitMaterialEffectId => FlashId;
    [Spare] public bool PlayDamageVoice => true;
    public bool IsAilment => false;
    public bool IgnoreInvincible => false;

    /// <summary>It has no number: a companion has dealt it to an enemy whom he only holds for the player.</summary>
    public bool IsHideDamage { get; private set; }

    /// <summary>What is shown as its element; the formula takes that of the attack box.</summary>
    public AttributeType AttributeType => (Character, AttackGroup) switch
    {
        ({ } character, AttackGroup.Skill) => character.SkillAttributeType,
        ({ } character, AttackGroup.Special) => character.SpecialAttributeType,
        ({ } character, AttackGroup.MagicSpecial) => character.MagicSpecialAttribute,
        _ => attributeType,
    };

    /// <summary>It is seen and heard to do little, or nothing.</summary>
    private bool Glances => Guard || Enemy is { IsHeld: true };

    public long HitEffectId => Settings is not { } settings ? PlainHitEffectId
        : Glances ? settings.GuardHitEffectId
        : settings.HitEffectId(attributeType, hitEffectType);

    /// <summary>How heavily it is heard to land: light, middling or heavy.</summary>
    public HitEffectType Weight
    {
        get
        {
            var weight = attackSource.IsEnemy ? Harm : Force;
            return critical && weight < HitEffectType.LARGE ? weight + 1 : weight;
        }
    }

    /// <summary>
    /// Nearly every blow of an enemy shows where it will land, shakes and throws. So only those that the message bar has
    /// announced are heavy whatever they do, and what the others take tells one from the other.
    /// </summary>
    private HitEffectType Harm =>
        attacker == attackSource && attacker.TimelineAnimator?.CurrentAnimation is { IsAnnounced: true }
            ? HitEffectType.LARGE
            : StepOf((float)DamageValue / target.Parameters.MaxHp, MiddlingHarm, HeavyHarm);

    private HitEffectType Force =>
        ImpulseGain >= HeavyShake ? HitEffectType.LARGE : StepOf(DownDamage, MiddlingDownDamage, HeavyDownDamage);

    /// <summary>Empty for none. What was struck adds its own sound.</summary>
    public string HitSeCueName => attacker switch
    {
        BulletController { HasHitSe: false } => "",
        EnemyUnitController { Parameters.Origin.Id: 4, TimelineAnimator.CurrentAnimation.Id: "Battle_Attack1" } =>
            "ENEMY_0004_ATTACK02_HIT",
        _ when AttackCategory == AttackCategory.Magic => Magics[Stroke],
        BulletController when attackSource.IsEnemy => Shots[(int)Weight],
        EnemyUnitController => Blows[(int)Weight],
        _ when Glances => "BTL_GUARD_HIT",
        _ => attackSource.Parameters.Origin.WeaponType switch
        {
            WeaponType.Sword or WeaponType.Boomerang => Slashes[Stroke],
            WeaponType.Axe => Chops[Stroke],
            WeaponType.Knife => Stabs[Stroke],
            WeaponType.Lance or WeaponType.Javelin => Thrusts[Stroke],
            WeaponType.Bow => Arrows[Stroke],
            WeaponType.Glove => Punches[Stroke],
            WeaponType.Flail or WeaponType.Staff or WeaponType.Whip => Strikes[Stroke],
            _ => "",
        },
    };

    /// <summary>
    /// There are so many light blows that every other chain begins as if with the other hand, which also has every other
    /// blow of a chain, and every other hit of a blow.
    /// </summary>
    private int Stroke => Weight == HitEffectType.NORMAL
        && (masterAttack.MasterAttackId + attacker.HitCount + (Character?.ChainCount ?? 0)) % 2 == 0
            ? OtherHand
            : (int)Weight;

    private static HitEffectType StepOf(float strength, float middling, float heavy) =>
        strength >= heavy ? HitEffectType.LARGE : strength >= middling ? HitEffectType.MIDDLE : HitEffectType.NORMAL;

    private static string[] Cues(string kind) =>
        [.. Enumerable.Range(1, OtherHand + 1).Select(i => $"BTL_{kind}{i:00}")];

    private static BattleSettings? Settings => BattleManager.Instance?.BattleSettings;
    private CharacterUnitController? Character => attackSource as CharacterUnitController;
    private EnemyUnitController? Enemy => target as EnemyUnitController;
}
