namespace VkoUI;

public static partial class UIBattleConstant
{
    public enum GameMode { SINGLE, MULTI, LOTTERY_TRIAL }

    /// <summary>What the ring of commands offers.</summary>
    public enum CommandType { NONE, SKILL, ITEM }

    /// <summary>One team of three, as in co-op, or three teams of two.</summary>
    public enum PartyFormation { TRIO, SEXTET }

    public enum DamageType { NONE, CRITICAL, RESIST, WEAK, TOTAL, RECOVERY_HP, RECOVERY_MP, DEFAULT, DAMAGE_TAKEN,
        DRAIN }

    public enum MessageType { NONE, INFORMATION, RECOVER, SKILL, ENEMY_SKILL }

    public enum AttackCategory { BLOW, SLASH, THRUST, MAGIC }
}

public static class BattleDesignConstant
{
    public static readonly Color TEXT_COLOR_BASIC = Color.White;
    public static readonly Color TEXT_COLOR_DISABLED = Color.FromBytes(170, 170, 170);
    public static readonly Color TEXT_COLOR_DEFICIENCY = Color.FromBytes(174, 0, 0);
}
