/*
 * Gathers the statuses, motion and durability of a unit, each in a record with its own copy
 * method. Copying the unit copies all three, so a battle can change one unit's numbers without
 * touching the source. Ailment pools are read and written by type through one private lookup,
 * which both directions share.
 */
namespace Tarnel.Battle;

/// <summary>What characters and enemies have alike.</summary>
public sealed class UnitData
{
    public long Id;
    public WeaponType WeaponType;
    public UnitStatusData StatusData = new();
    public UnitMotionData MotionData = new();
    public UnitDurabilityData DurabilityData = new();

    public UnitData Clone() => new()
    {
        Id = Id, WeaponType = WeaponType,
        StatusData = StatusData.Clone(), MotionData = MotionData.Clone(), DurabilityData = DurabilityData.Clone(),
    };
}

public sealed class UnitStatusData
{
    public int Hp, Mp, PhyAtk, PhyDef, MagAtk, MagDef, Luck, SpiritMagicLevel;

    /// <summary>
    /// Builds a Statuses from the current fields at each call, so the result follows later changes
    /// to them. The spirit magic level isn't among them and has to be read from its field.
    /// </summary>
    public int Value(StatusType statusType) =>
        new Statuses(Hp, Mp, PhyAtk, PhyDef, MagAtk, MagDef, Luck)[statusType];

    /// <summary>
    /// A shallow copy is enough while the fields are plain numbers; a field of a reference type
    /// would be shared between the copies.
    /// </summary>
    public UnitStatusData Clone() => (UnitStatusData)MemberwiseClone();
}

public sealed class UnitMotionData
{
    public long Id;

    /// <summary>Speeds are thousandths of a metre a frame.</summary>
    public int AttackSpeed = 10, RunSpeed = 20, WalkSpeed = 10, StepForwardSpeed = 18, StepBackwardSpeed = 15;

    public int ImpactRatio = 100;
    public float Scale = 1;

    /// <summary>Milliseconds.</summary>
    public int DownTime = 1000;

    public UnitMotionData Clone() => (UnitMotionData)MemberwiseClone();
}

/// <summary>How much a unit takes before it staggers, falls or catches an ailment.</summary>
public sealed class UnitDurabilityData
{
    public long Id;
    public int Guard = 100, Knockback = 100, Stun = 100, Down = 100, Poison = 100, Slow = 100, Sleep = 100;
    public int Blackout = 100, Confusion = 100, Silence = 100, Petrifaction = 100, Snowman = 100, Small = 100;
    public int Burn = 100;

    /// <summary>Only these five: the pools of the other ailments stay as they are.</summary>
    public void Set(UnitDurabilityData other) =>
        (Guard, Knockback, Stun, Down, Poison) = (other.Guard, other.Knockback, other.Stun, other.Down, other.Poison);

    [Spare] public void SetGuard(int value) => Guard = value;
    [Spare] public void SetKnockback(int value) => Knockback = value;
    [Spare] public void SetDown(int value) => Down = value;

    /// <summary>
    /// Replaces the pool's value, it doesn't add to it. For an ailment without a pool the write
    /// lands in the local and is lost, so callers needn't check first.
    /// </summary>
    public void Set(EfficacyAilmentType ailmentType, int value)
    {
        var none = 0;
        Pool(ailmentType, ref none) = value;
    }

    /// <summary>0 for an ailment that has no pool.</summary>
    public int Get(EfficacyAilmentType ailmentType)
    {
        var none = 0;
        return Pool(ailmentType, ref none);
    }

    public UnitDurabilityData Clone() => (UnitDurabilityData)MemberwiseClone();

    /// <summary>
    /// Returns the field itself, not its value, so that one switch serves reading and writing. The
    /// fallback comes from the caller because a reference to a local of this method couldn't
    /// outlive it. A new ailment needs its field and a case here; until then it reads as 0 and
    /// ignores writes. Guard, Knockback and Down aren't reached this way.
    /// </summary>
    private ref int Pool(EfficacyAilmentType ailmentType, ref int none)
    {
        switch (ailmentType)
        {
            case EfficacyAilmentType.Slow: return ref Slow;
            case EfficacyAilmentType.Poison: return ref Poison;
            case EfficacyAilmentType.Sleep: return ref Sleep;
            case EfficacyAilmentType.Stun: return ref Stun;
            case EfficacyAilmentType.Blackout: return ref Blackout;
            case EfficacyAilmentType.Confusion: return ref Confusion;
            case EfficacyAilmentType.Silence: return ref Silence;
            case EfficacyAilmentType.Petrifaction: return ref Petrifaction;
            case EfficacyAilmentType.Snowman: return ref Snowman;
            case EfficacyAilmentType.Small: return ref Small;
            case EfficacyAilmentType.Burn: return ref Burn;
            default: return ref none;
        }
    }
}
