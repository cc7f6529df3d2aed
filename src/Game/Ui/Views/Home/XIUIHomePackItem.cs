namespace VkoUI;

/// <summary>An offer on the home screen.</summary>
public sealed partial class XIUIHomePackItem : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] private readonly XIUILoadAssetImage icon;
    [Part] private readonly XIUIText label, expired;
    [Part] private readonly XIUIBadge badge;

    [Field] private readonly SceneObject _labelBg, _expiredBg;

    public override void OnSet()
    {
        _labelBg.ActiveSelf = !string.IsNullOrEmpty(entity.label);
        _expiredBg.ActiveSelf = !string.IsNullOrEmpty(entity.expired);
    }

    public partial class Entity
    {
        [Spare] public int packItemId;
    }
}

public sealed class XIUIHomePackItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIHomePackItem.Entity, XIUIHomePackItem>;
