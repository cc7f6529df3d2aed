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
        var water = isCurrentStatus ? GetCurrentStatusWaterValue(statusType) : GetBeforeStatusWaterValue(statusType);
        if (IsAwakening || IsBeforeAwakening) return water + GetAwakingStatus(statusType);
        return water + Growth.StatusAt(level, statusType) + GetAumraBoardStatusParam(statusType, isCurrentStatus);
    }

    public int GetBaseStatusParam(int level, StatusType statusType) => Growth.BaseStatus(level, statusType);
    public int GetAddStatusValueByLimitBreak(int level, StatusType type) => Growth.LimitBreakStatus(level, type);
    public int GetAwakingStatus(StatusType statusType) => AwakingMax[statusType];

    /// <summary>What it could reach at a cap, with every panel unlocked that the level allows.</summary>
    public int GetMaxStatusParamValueForLimitBreakResult(int maxLevel, StatusType statusType) =>
        Growth.StatusAt(maxLevel, statusType)
        + GetAumraBoardTotalRewardValueUnderLevel(maxLevel, statusType)
        + GetCurrentStatusWaterValue(statusType);

    public int GetStatusWaterMax(StatusType statusType) => StatusWaterMax[statusType];
    public int GetCurrentStatusWaterValue(StatusType type) => GetStatusWaterValue(type, CurrentStatusWaterItems);
    public int GetBeforeStatusWaterValue(StatusType type) => GetStatusWaterValue(type, BeforeStatusWaterItems);

    public int GetRequiredValueToStatusWaterMax(StatusType statusType) =>
        GetStatusWaterMax(statusType) - GetCurrentStatusWaterValue(statusType);

    public int GetCurrentStatusWaterQuantity(long masterItemId) =>
        CurrentStatusWaterItems.FirstOrDefault(used => used.masterItemId == masterItemId)?.quantity ?? 0;

    public int GetStatusWaterValue(StatusType statusType, IEnumerable<Struct.CharacterStatusItem> items) =>
        items.Sum(used => Growth.WaterStatus(used.masterItemId, used.quantity, statusType));
}
