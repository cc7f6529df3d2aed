namespace VkoUI;

/// <summary>For the host of a room: the other players, each of whom can be sent away.</summary>
public sealed partial class UIBattleGuestListModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIBattleGuestCellList cells;
    [Field] private readonly SceneObject _emptyMessage;

    public override void OnSet() => _emptyMessage.ActiveSelf = entity.cells is not { Length: > 0 };
}

public sealed class XIUIBattleGuestCellList : XIUIDataListBase<XIUIBattleGuestCell, XIUIBattleGuestCell.Entity>;

public sealed partial class XIUIBattleGuestCell : XIUICustomBase
{
    [Part] public readonly XIUIBattleCockpitMultiPlayerParty party;
    [Part] public readonly XIUIButtonExtends kickButton;
}
