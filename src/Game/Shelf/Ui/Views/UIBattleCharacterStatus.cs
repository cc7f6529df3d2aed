namespace VkoUI;

public sealed partial class UIBattleCharacterStatus : BattleHudView
{
    [Field] public readonly BattlePCCursor pcCursor;
}
