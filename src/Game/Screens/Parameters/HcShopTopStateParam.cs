namespace Tarnel;

/// <summary>How the gem shop is opened.</summary>
public sealed class HcShopTopStateParam
{
    public ProductType DefaultTab { get; set; }
    public Action? OnUpdateGem { get; set; }
    public Action? OnClose { get; set; }
}
