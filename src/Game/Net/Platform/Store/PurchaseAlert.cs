using System.Text.Json.Nodes;

namespace PelkKestLib;

/// <summary>Whether the player wants to be warned, and whether this purchase is one to warn of.</summary>
public sealed class PurchaseAlert(JsonObject data) : PluginObjectBase(data)
{
    public bool AlertPurchase => optBool("purchaseAlert", false);
    public bool DisplayAlert => optBool("displayAlert", false);
}

public sealed class PurchaseAlertSetting(JsonObject? data = null) : PluginObjectBase(data ?? [])
{
    public bool AlertPurchase
    {
        get => optBool("purchaseAlert", false);
        set => mJsonData!["purchaseAlert"] = value;
    }

    public double ThresholdAmount
    {
        get => optDouble("thresholdAmount", 0);
        set => mJsonData!["thresholdAmount"] = value;
    }
}
