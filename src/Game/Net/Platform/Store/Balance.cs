/*
 * Reads gem balances from the plug-in's JSON, each value when it is asked for: Balance gives
 * numbers, RefundBalance the same keys as texts that may be null, with a payback code.
 */
using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>The player's gems: paid ones, free ones, and all.</summary>
public sealed class Balance(JsonObject? data) : PluginObjectBase(data)
{
    /// <summary>
    /// Text that ParseObject can't read may give null, which the main constructor accepts.
    /// </summary>
    public Balance(string json) : this(ParseObject(json)) { }

    public int mCharge => readAsInt("balance_charge_gem");
    public int mFree => readAsInt("balance_free_gem");
    public int mTotal => readAsInt("balance_total_gem");
}

public sealed class RefundBalance(JsonObject data) : PluginObjectBase(data)
{
    public string? mCharge => TextOrNone("balance_charge_gem");
    public string? mFree => TextOrNone("balance_free_gem");
    public string? mTotal => TextOrNone("balance_total_gem");
    public string? mPaybackCode => TextOrNone("payback_code");
}
