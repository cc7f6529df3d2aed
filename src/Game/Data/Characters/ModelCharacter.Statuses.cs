namespace Tarnel.Models;

// Its own statuses: level, limit breaks, board and status water. What it wears adds to these.
public sealed partial class ModelCharacter
{
    /// <summary>In place of level, limit breaks and board, once it is awakened.</summary>
    public Statuses AwakingMax { get; }

    public Statuses StatusWaterMax { get; }
    public bool CanUsedStatusWater { get; }
    public Struct.CharacterStatusItem[] CurrentStatusWaterItems => _userData.statusItems ?? [];
    public Struct.CharacterStatusItem[] BeforeStatusWaterItems { get; set; } = [];

    public override int GetCurrentStatusParamValue(StatusType statusType) =>
        GetCharacterStatusParam(CurrentLevel, statusType, isCurrentStatus: true);

    public int GetBeforeStatusParamValue(StatusType statusType) =>
        GetCharacterStatusParam(BeforeLevel, statusType, isCurrentStatus: false);

    /// <summary>What a list in that order shows: the status, or else the level.</summary>
    public int GetParameterValue(UIConstant.SortKey sortKey) =>
        sortKey.SortedStatus() is { } type ? GetCurrentStatusParamValue(type) : CurrentLevel;

    public int GetCharacterStatusParam(int level, StatusType statusType, bool isCurrentStatus)
    {
        var water = isCurrentStatus ? this.GetCurrentStatusWaterValue(statusType) : this.GetBeforeStatusWaterValue(statusType);
        if (IsAwakening || IsBeforeAwakening) return water + GetAwakingStatus(statusType);
        return water + Growth.StatusAt(level, statusType) + this.GetAumraBoardStatusParam(statusType, isCurrentStatus);
    }

    public int GetBaseStatusParam(int level, StatusType statusType) => Growth.BaseStatus(level, statusType);
    public int GetAddStatusValueByLimitBreak(int level, StatusType type) => Growth.LimitBreakStatus(level, type);
    public int GetAwakingStatus(StatusType statusType) => AwakingMax[statusType];

    /// <summary>What it could reach at a cap, with every panel unlocked that the level allows.</summary>
    public int GetMaxStatusParamValueForLimitBreakResult(int maxLevel, StatusType statusType) =>
        Growth.StatusAt(maxLevel, statusType)
        + this.GetAumraBoardTotalRewardValueUnderLevel(maxLevel, statusType)
        + this.GetCurrentStatusWaterValue(statusType);
}
