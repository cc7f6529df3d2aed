namespace VkoUI;

public static partial class UIBattleConstant
{
    public enum GameMode { SINGLE, MULTI, LOTTERY_TRIAL }

    /// <summary>What the ring of commands offers.</summary>
    public enum CommandType { NONE, SKILL, ITEM }
}
