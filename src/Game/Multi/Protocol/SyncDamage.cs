namespace Tarnel;

/// <summary>A hit as it travels. What only decides about the push of a blow stays behind.</summary>
public sealed class SyncDamage : IDamage
{
    private int _damage, _knockBackDamage, _downDamage, _attackerTeamId, _hateRatio, _senderId;
    private Vector3 _hitLocalPosition;
    private long _hitEffectId, _additionalHitEffectId, _unitMaterialEffectId, _masterDamageId, _efficacyGroupId;
    private bool _isAbsorb, _isCritical, _isHideDamage;
    private float _damageLabelRate, _damageColorLabelRate;
    private UnitController.UnitType _senderUnitType;

    /// <param name="unitPosition">Where the unit stands that was hit.</param>
    public SyncDamage(IDamage damage, Vector3 unitPosition)
    {
        (_damage, _knockBackDamage, _downDamage) = (damage.DamageValue, damage.KnockBackDamage, damage.DownDamage);
        _hitLocalPosition = damage.HitPosition - unitPosition;
        (_hitEffectId, _additionalHitEffectId) = (damage.HitEffectId, damage.AdditionalHitEffectId);
        (_unitMaterialEffectId, _masterDamageId) = (damage.UnitMaterialEffectId, damage.MasterDamageId);
        (_attackerTeamId, _hateRatio) = (damage.AttackerTeamId, damage.HateRatio);
        (_isAbsorb, _isCritical, _isHideDamage) = (damage.IsAbsorb, damage.Critical, damage.IsHideDamage);
        (_damageLabelRate, _damageColorLabelRate) = (damage.DamageLabelRate, damage.DamageColorLabelRate);
        _efficacyGroupId = damage.EfficacyGroupId;
        (_senderId, _senderUnitType) = (damage.SenderId, damage.SenderUnitType);
    }

    internal SyncDamage()
    {
    }

    /// <summary>Where the unit stands here, which may be a little beside where it was hit.</summary>
    public Vector3 RootPosition { get; set; }

    public int DamageValue => _damage;
    public int KnockBackDamage => _knockBackDamage;
    public int DownDamage => _downDamage;
    [Spare] public Vector3 HitLocalPosition => _hitLocalPosition;
    public Vector3 HitPosition => RootPosition + _hitLocalPosition;
    public Vector3 Position => RootPosition;
    public long HitEffectId => _hitEffectId;
    public long AdditionalHitEffectId => _additionalHitEffectId;
    public long UnitMaterialEffectId => _unitMaterialEffectId;
    public int AttackerTeamId => _attackerTeamId;
    public int HateRatio => _hateRatio;
    public long MasterDamageId => _masterDamageId;
    public bool IsAbsorb => _isAbsorb;
    public bool Critical => _isCritical;
    public float DamageLabelRate => _damageLabelRate;
    public float DamageColorLabelRate => _damageColorLabelRate;
    public long EfficacyGroupId => _efficacyGroupId;
    public int SenderId => _senderId;
    public UnitController.UnitType SenderUnitType => _senderUnitType;
    public bool IsHideDamage => _isHideDamage;

    internal SyncDamage Pass(RecordFields fields)
    {
        fields.Number(ref _damage);
        fields.Number(ref _knockBackDamage);
        fields.Number(ref _downDamage);
        fields.Vector(ref _hitLocalPosition);
        fields.Id(ref _hitEffectId);
        fields.Id(ref _additionalHitEffectId);
        fields.Id(ref _unitMaterialEffectId);
        fields.Number(ref _attackerTeamId);
        fields.Number(ref _hateRatio);
        fields.Id(ref _masterDamageId);
        fields.Flag(ref _isAbsorb);
        fields.Flag(ref _isCritical);
        fields.Fraction(ref _damageLabelRate);
        fields.Fraction(ref _damageColorLabelRate);
        fields.Id(ref _efficacyGroupId);
        fields.Number(ref _senderId);
        fields.Choice(ref _senderUnitType);
        fields.Flag(ref _isHideDamage);
        return this;
    }
}
