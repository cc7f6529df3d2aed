namespace VkoUI;

/// <summary>A table of the statuses and where each of them comes from.</summary>
public sealed partial class UICharacterStatusDetailsModal : UIModalBase
{
    [Part] public readonly XIUICharacterStatusDetailsCellVirtualScrollView cells;
}

public sealed partial class XIUICharacterStatusDetailsCell : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value, characterValue, memGemValue, equipmentValue;
    [Part<int>] public readonly XIUIText passiveSkillValue, weaponValue, statusWaterValue;

    /// <summary>The name of the water that raises this status.</summary>
    [Part] public readonly XIUIText statisWaterLabel;

    [Field] private readonly UIStatusParameter _statusParameter;

    public override void OnSet() => _statusParameter.SetStatus(entity.type);

    public partial class Entity
    {
        public UIConstant.StatusType type;
    }
}

public sealed class XIUICharacterStatusDetailsCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterStatusDetailsCell.Entity, XIUICharacterStatusDetailsCell>;
