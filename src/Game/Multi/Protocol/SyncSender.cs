namespace Tarnel;

/// <summary>Names a unit in a way that every machine of the room understands.</summary>
public struct SyncSender
{
    private bool _isCharacter, _isEnemy;
    private int _id;

    /// <summary>A bullet stands for the one who fired it.</summary>
    public SyncSender(UnitController? unit)
    {
        if (unit is null || BattleManager.Instance is null) return;
        var source = unit.OwnerOrSelf;
        (_isCharacter, _isEnemy, _id) = (source.IsCharacter, source.IsEnemy, source.SenderId);
    }

    public readonly bool IsCharacter => _isCharacter;
    public readonly bool IsEnemy => _isEnemy;
    public readonly int Id => _id;

    /// <summary>A team answers with the member that is on the field here, which may be another by now.</summary>
    public readonly UnitController? Find() =>
        _isCharacter ? BattleManager.Instance?.FindSender(UnitController.UnitType.UNIT_CHARACTER, _id)
        : _isEnemy ? BattleManager.Instance?.FindSender(UnitController.UnitType.UNIT_ENEMY, _id)
        : null;

    internal void PassKind(RecordFields fields)
    {
        fields.Flag(ref _isCharacter);
        fields.Flag(ref _isEnemy);
    }

    internal void PassId(RecordFields fields) => fields.Number(ref _id);
}
