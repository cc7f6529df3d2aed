using CommandType = VkoUI.UIBattleConstant.CommandType;

namespace VkoUI;

/// <summary>The commands as a list of rows, for a cockpit that has no room for the ring.</summary>
public sealed partial class XIUIBattleCockpitCommandMenu : XIUICustomBase
{
    [Part] public readonly XIUIBattleCockpitActionCommand command1, command2, command3;
    [Part<XIUIButton.Entity>] public readonly XIUIButton attackButton, switchButton;

    public partial class Entity : BattleCommandsEntity;
}

public sealed partial class XIUIBattleCockpitActionCommand : XIUICustomBase
{
    [Part] public readonly XIUIText name, description, stateLabel;
    [Part] public readonly XIUILoadAssetImage thumbImage;
    [Part] public readonly XIUIText consumingPoint;
    [Part<XIUIButton.Entity>] public readonly XIUIButton button;

    public partial class Entity
    {
        public XIUIBattleCockpitCommandSlot.State state;
        public Action<CommandType>? onExecuteActionCommand, onTapCommandDetails, onLongTapCommandDetails;
    }
}
