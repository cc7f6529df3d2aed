namespace Tarnel.Repositories;

/// <summary>Limits, costs, counts and ids that designers set, by name.</summary>
public sealed class DefineValueRepository(MasterAssetLoader<MasterDefineValueContainer> table)
    : LocalRepository<string, MasterDefineValue, MasterDefineValue>
{
    public long GetLong(string defineName, long defaultValue = 0) =>
        GetSync(defineName) is { IsValid: true } row ? row.Value : defaultValue;

    public int GetInt(string defineName, int defaultValue = 0) => (int)GetLong(defineName, defaultValue);

    /// <summary>Of a value in ten-thousandths.</summary>
    [Spare] public float GetRatio(string defineName) => GetLong(defineName) / 10000f;

    /// <summary>"99+" for an amount above the named greatest one; without such a value, the amount.</summary>
    public string GetAmountDisplay(int amount, string defineName)
    {
        var max = GetInt(defineName, int.MaxValue);
        return amount <= max ? Wording.Culture.Number(amount) : Wording.Culture.Number(max) + "+";
    }

    /// <summary>From 0 to 1, of a value in per cent.</summary>
    public float GetVideoVolume(string defineName) => Math.Clamp(GetInt(defineName, 100) / 100f, 0, 1);

    public int GetMaxRecoveryCount(StaminaType staminaType) =>
        GetInt(staminaType == StaminaType.Event ? "EVENT_STAMINA_MAX_RECOVERY_COUNT" : "STAMINA_MAX_RECOVERY_COUNT");

    protected override Task<bool> PrepareAsync() => OpenAsync(table);
    protected override IEnumerable<MasterDefineValue> Rows() => table.asset!.DataList.DistinctBy(KeyOf);
    protected override MasterDefineValue Build(MasterDefineValue row) => row;
    protected override string KeyOf(MasterDefineValue model) => model.DefineName ?? "";
}
