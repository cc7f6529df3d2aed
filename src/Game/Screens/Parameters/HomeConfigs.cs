namespace Tarnel;

public sealed class HomeLoginAnnouncementModalConfig
{
    public Action? RemoveModal { get; set; }

    /// <summary>A banner was tapped: the kind and the id of what it leads to.</summary>
    public Action<HomePackTransition, long>? NextState { get; set; }
}

public sealed class ShopConfig
{
    public enum TransitionType { ShopTop, Exchange }

    public TransitionType Type { get; set; }
}

public sealed class LotteryBonusItemReceiveModalConfig
{
    public IReadOnlyList<RewardInfo>? RewardInfoList { get; set; }
    public Action? CallbackOnClose { get; set; }
}
