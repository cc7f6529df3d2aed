namespace Tarnel.Battle;

/// <summary>What battles are tuned with. Nothing changes it while one runs.</summary>
public sealed class BattleSettings
{
    private const long BuffEffectId = 10500000000052, BuffMaterialId = 10600000000003;

    public sealed record ComboDamageRatio(int Count, float Ratio);
    public sealed record ComboCountSpeedRate(int ComboCount, float MotionSpeedRate);
    public sealed record ChargeStep(float Seconds, float Ratio, string EffectTrigger, string CueName);
    public sealed record CameraSetting(WeaponType WeaponType, float DefaultZoom, bool UseFramingCamera = false);
    public sealed record DamageHitEffectSetting(AttributeType AttributeType, long LargeEffectId, long NormalEffectId);

    public sealed record StatusEfficacyEffectSetting(
        EfficacyStatusType EfficacyStatusType, EfficacyBufType EfficacyBufType, long EffectId, long UnitMaterialId);

    /// <summary>Seconds that a combo outlives its last hit.</summary>
    [Field] public float ComboTimer { get; set; } = 2;
    [Field] public List<ComboDamageRatio> ComboDamageRatios { get; set; } = [];

    /// <summary>Only gloves get faster.</summary>
    [Field] public List<ComboCountSpeedRate> ComboCountSpeedRates { get; set; } = [];

    [Field] public float HitEffectPositionRangeMinX { get; set; }
    [Field] public float HitEffectPositionRangeMaxX { get; set; }
    [Field] public float HitEffectPositionRangeMinY { get; set; }
    [Field] public float HitEffectPositionRangeMaxY { get; set; }
    [Field] public float PlayDamagePositionOffsetX { get; set; }
    [Field] public float PlayDamagePositionOffsetY { get; set; }
    [Field] public List<StatusEfficacyEffectSetting> StatusEfficacyEffectSettings { get; set; } = [];
    [Field] public List<DamageHitEffectSetting> DamageHitEffectSettings { get; set; } = [];
    [Field] public long GuardHitEffectId { get; set; }
    [Field] public float CriticalDamageRatio { get; set; } = 1.25f;

    /// <summary>What each level adds to an element attack's damage, which has 15 at most.</summary>
    [Field] public float ElementAttackRatioPerLevel { get; set; } = 0.06f;

    /// <summary>What a unit's inertia changes by in a frame, in the air and on the ground.</summary>
    [Field] public float Gravity { get; set; } = -0.02f;
    [Field] public float Friction { get; set; } = 0.01f;

    /// <summary>Shares of a unit's full health.</summary>
    [Field] public float CrisisAlertRange { get; set; } = 0.1f;
    [Field] public float BigDamageRange { get; set; } = 0.5f;

    [Field] public List<CameraSetting> CameraSettings { get; set; } = [];
    [Field] public float ZoomDuration { get; set; } = 0.5f;
    [Field] public Ease ZoomEaseType { get; set; } = Ease.QuartOut;
    [Field] public float HateDownAmount { get; set; } = 100;
    [Field] public int MinLimitDieImpactX { get; set; } = 100;
    [Field] public int MinLimitDieImpactY { get; set; } = 100;
    [Field] public int MaxChargePoint { get; set; } = 100;

    /// <summary>For which companions give all that they can after the player's last blow.</summary>
    [Field] public float SecondsOfLead { get; set; } = 5;

    /// <summary>Of each enemy's health, what they leave him otherwise.</summary>
    [Field] public float HpLeftToPlayer { get; set; } = 0.3f;

    /// <summary>Shares of its MP that an AI keeps back before the last stage, and besides from the weak.</summary>
    [Field] public float MpKeptForLastStage { get; set; } = 0.72f;
    [Field] public float MpKeptForTheStrong { get; set; } = 0.2f;

    /// <summary>So many times its own health makes an enemy strong for a character.</summary>
    [Field] public float StrongEnemyHpRatio { get; set; } = 4;

    /// <summary>Seconds of charging that fill an empty gauge.</summary>
    [Field] public float ChargeMaxTime { get; set; } = 10;

    /// <summary>What a blow that was held back is worth, by the seconds for which it was, and how one knows.</summary>
    [Field] public List<ChargeStep> ChargeSteps { get; set; } = [];

    [Field] public float WhipChargeAttackTime { get; set; } = 1;
    [Field] public float WhipStepOffset { get; set; } = 1;
    [Field] public int WhipStepMoveFrameCount { get; set; } = 19;
    [Field] public float NearTargetRange { get; set; } = 2;
    [Field] public float KeepTargetTime { get; set; } = 0.5f;
    [Field] public long StaffPassiveId { get; set; }
    [Field] public long FlailPassiveId { get; set; }
    [Field] public int RecoveryChargePointRatioInMulti { get; set; } = Ratios.Whole;
    [Field] public float OffScreenVolumeRate { get; set; } = 0.2f;
    [Field] public float CharaInvincibleTimeAfterDown { get; set; } = 2;
    [Field] public float CharaInvincibleTimeAfterDead { get; set; } = 4;
    [Field] public float AutoTargetRangeForTreasureChest { get; set; } = 5;

    public float GetComboDamageRatio(int comboCount) =>
        Step(ComboDamageRatios, comboCount, static step => step.Count)?.Ratio ?? 1;

    public float GetComboCountSpeedRate(int comboCount) =>
        Step(ComboCountSpeedRates, comboCount, static step => step.ComboCount)?.MotionSpeedRate ?? 1;

    public Vector3 HitEffectFluctuation() => new(
        float.Lerp(HitEffectPositionRangeMinX, HitEffectPositionRangeMaxX, World.Current.Chance.NextSingle()),
        float.Lerp(HitEffectPositionRangeMinY, HitEffectPositionRangeMaxY, World.Current.Chance.NextSingle()), 0);

    public Vector3 PlayDamagePositionOffset() => new(PlayDamagePositionOffsetX, PlayDamagePositionOffsetY, 0);

    public CameraSetting? GetCameraSetting(WeaponType weaponType) =>
        CameraSettings.Find(setting => setting.WeaponType == weaponType);

    /// <summary>0 for an element that has none.</summary>
    public long HitEffectId(AttributeType attributeType, HitEffectType hitEffectType)
    {
        foreach (var setting in DamageHitEffectSettings)
        {
            if (setting.AttributeType != attributeType) continue;
            return hitEffectType == HitEffectType.NORMAL ? setting.NormalEffectId : setting.LargeEffectId;
        }
        return 0;
    }

    public long StatusEffectId(EfficacyStatusType type, EfficacyBufType bufType) =>
        StatusSetting(type, bufType)?.EffectId ?? BuffEffectId + (bufType == EfficacyBufType.Buf ? 0 : 1);

    public long StatusUnitMaterialId(EfficacyStatusType type, EfficacyBufType bufType) =>
        StatusSetting(type, bufType)?.UnitMaterialId ?? BuffMaterialId + (bufType == EfficacyBufType.Buf ? 0 : 1);

    private StatusEfficacyEffectSetting? StatusSetting(EfficacyStatusType type, EfficacyBufType bufType) =>
        StatusEfficacyEffectSettings.Find(row => row.EfficacyStatusType == type && row.EfficacyBufType == bufType);

    /// <summary>The highest step that the count has reached, in whatever order they are written.</summary>
    private static T? Step<T>(List<T> steps, int count, Func<T, int> threshold) where T : class
    {
        T? reached = null;
        foreach (var step in steps)
        {
            if (threshold(step) <= count && (reached is null || threshold(step) > threshold(reached))) reached = step;
        }
        return reached;
    }
}
