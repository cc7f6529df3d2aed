namespace Tarnel.Battle;

/// <summary>All that a battle knows of one enemy, at one level.</summary>
public sealed class EnemyData
{
    public long Id;
    public string Name = "";
    public EnemyType EnemyType;
    public StatusType RecoveryStatusType;
    public UnitData UnitData = new();
    public float UnitRadius;
    public string AssetPath = "", AiAssetPath = "", VoiceCueSheet = "", SeCueSheet = "";
    public bool Boss;
    public int WeakPointDamageId;
    public EnemyDamageRateData? DamageRateData;
    public bool IgnoreKnockbackImpact, IgnoreDownImpact;
    public long IdentityId;
    [Spare] public int BossPriority;
    public EnemyTimelineData TimelineData = new(0);
    public bool ChangeAIBossFlag;

    public EnemyData Clone()
    {
        var copy = (EnemyData)MemberwiseClone();
        copy.UnitData = UnitData.Clone();
        copy.DamageRateData = DamageRateData?.Clone();
        copy.TimelineData = TimelineData.Clone();
        return copy;
    }
}
