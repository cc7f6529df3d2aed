namespace Tarnel;

/// <summary>What the two records about efficacies share.</summary>
public abstract class SyncEfficacy
{
    private protected SyncSender _sender;

    public bool CharacterSender => _sender.IsCharacter;
    [Spare] public bool EnemySender => _sender.IsEnemy;
    public int SenderId => _sender.Id;

    public UnitController? GetSender() => _sender.Find();
}

/// <summary>An efficacy that a unit has got.</summary>
public sealed class SyncAddedEfficacy : SyncEfficacy
{
    private EfficacyCategory _category;
    private long _id;
    private bool _enableEffect, _enableSound, _enableIcon, _owner;

    public SyncAddedEfficacy(EfficacyCategory category, long id, bool enableEffect, bool enableSound, bool enableIcon,
        bool owner, UnitController? sender)
    {
        (_category, _id, _owner, _sender) = (category, id, owner, new(sender));
        (_enableEffect, _enableSound, _enableIcon) = (enableEffect, enableSound, enableIcon);
    }

    internal SyncAddedEfficacy()
    {
    }

    public EfficacyCategory Category => _category;
    public long Id => _id;
    public bool EnableEffect => _enableEffect;
    public bool EnableSound => _enableSound;
    public bool EnableIcon => _enableIcon;

    /// <summary>It hasn't been applied yet: only the unit's owner can.</summary>
    public bool Owner => _owner;

    internal SyncAddedEfficacy Pass(RecordFields fields)
    {
        fields.Choice(ref _category);
        fields.Id(ref _id);
        fields.Flag(ref _enableEffect);
        fields.Flag(ref _enableSound);
        fields.Flag(ref _enableIcon);
        fields.Flag(ref _owner);
        _sender.PassKind(fields);
        _sender.PassId(fields);
        return this;
    }
}

/// <summary>What an efficacy has just done, such as the amount of a recovery.</summary>
public sealed class SyncUpdatedEfficacy : SyncEfficacy
{
    private EfficacyCategory _category;
    private EfficacyCommonType _type;
    private int _value;
    private bool _enableEffect, _enableSound, _enableNumber;

    public SyncUpdatedEfficacy(EfficacyCategory category, EfficacyCommonType type, int value, bool enableEffect,
        bool enableSound, bool enableNumber, UnitController? sender)
    {
        (_category, _type, _value, _sender) = (category, type, value, new(sender));
        (_enableEffect, _enableSound, _enableNumber) = (enableEffect, enableSound, enableNumber);
    }

    internal SyncUpdatedEfficacy()
    {
    }

    public EfficacyCategory Category => _category;
    public EfficacyCommonType Type => _type;
    public int Value => _value;
    public bool EnableEffect => _enableEffect;
    public bool EnableSound => _enableSound;
    public bool EnableNumber => _enableNumber;

    internal SyncUpdatedEfficacy Pass(RecordFields fields)
    {
        fields.Choice(ref _category);
        fields.Choice(ref _type);
        fields.Number(ref _value);
        fields.Flag(ref _enableEffect);
        fields.Flag(ref _enableSound);
        fields.Flag(ref _enableNumber);
        _sender.PassKind(fields);
        _sender.PassId(fields);
        return this;
    }
}
