/*
 * Carries an attack as the attacker's identity, the attack's id and its attribute, since the unit
 * itself can't travel. The receiver starts from an empty record, fills it through Pass, and then
 * looks up its own copy of the attacker to set up a trigger there.
 */
namespace Tarnel;

/// <summary>An attack that hits without touching, as it travels to the other players.</summary>
public sealed class SyncAttackTrigger
{
    private SyncSender _sender;
    private long _masterAttackId;
    private AttributeType _attributeType;

    public SyncAttackTrigger(UnitController? unit, long masterAttackId, AttributeType attributeType) =>
        (_sender, _masterAttackId, _attributeType) = (new(unit), masterAttackId, attributeType);

    /// <summary>
    /// For RoomnetCustomType, which fills it from the stream at once.
    /// </summary>
    internal SyncAttackTrigger()
    {
    }

    [Spare] public bool CharacterSender => _sender.IsCharacter;
    [Spare] public bool EnemySender => _sender.IsEnemy;
    [Spare] public int SenderId => _sender.Id;
    public long MasterAttackId => _masterAttackId;
    public AttributeType AttributeType => _attributeType;

    public UnitController? GetSender() => _sender.Find();

    /// <summary>None where the attacker isn't there.</summary>
    public AttackTrigger? CreateAttackTrigger()
    {
        if (GetSender() is not { } unit) return null;
        // The unit's "ForceAttack" object and its trigger are reused, so a later attack overwrites
        // the values of the one before.
        var trigger = (unit.Object.Find("ForceAttack") ?? new SceneObject("ForceAttack", unit.Object))
            .GetOrAdd<AttackTrigger>();
        (trigger.MasterAttackId, trigger.AttributeType) = (_masterAttackId, _attributeType);
        return trigger;
    }

    internal SyncAttackTrigger Pass(RecordFields fields)
    {
        // The id and the attribute take 8 + 4 of the record's 20 bytes, which leaves 8 for the
        // sender.
        _sender.PassKind(fields);
        _sender.PassId(fields);
        fields.Id(ref _masterAttackId);
        fields.Choice(ref _attributeType);
        return this;
    }
}
