namespace VkoUI;

/// <summary>
/// A page of the chat's settings. Above stand the favourites in the player's order, some to a page of a carousel; below
/// all that he has, in theirs.
/// </summary>
public sealed partial class XIUIMultiChatSettingContents : XIUICustomBase
{
    [Part] public readonly XIUIMultiChatSettingFavoriteCellCarouselList favoriteSets;
    [Part] public readonly XIUIMultiChatSettingCellVirtualScrollView owned;
    [Part] public readonly XIUISwitchSelector switchDisplay;

    [Field] private readonly SceneObject _emptyMessage;

    public CanvasGroup canvasGroup => field ??= Object.GetOrAdd<CanvasGroup>();

    public override void OnSet() => _emptyMessage.ActiveSelf = entity.owned is null or [];

    /// <summary>Shows what has changed within the records.</summary>
    public void UpdateItems()
    {
        favoriteSets.Refresh();
        owned.Refresh();
    }
}

public sealed class XIUIMultiChatSettingFavoriteCellCarouselList
    : XIUICarouselList<XIUIMultiChatSettingFavoriteCell.Entity, XIUIMultiChatSettingFavoriteCell>;

public sealed class XIUIMultiChatSettingCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMultiChatSettingCell.Entity, XIUIMultiChatSettingCell>;

public sealed class XIUIMultiChatSettingCellList
    : XIUIDataListBase<XIUIMultiChatSettingCell, XIUIMultiChatSettingCell.Entity>;

public sealed partial class XIUIMultiChatSettingFavoriteCell : XIUICustomBase
{
    [Part] public readonly XIUIMultiChatSettingCellList cells;
}

/// <summary>A stamp or a phrase, or a place without one.</summary>
public sealed partial class XIUIMultiChatSettingCell : XIUICustomBase
{
    public enum State { ENABLE, DISABLE }

    [Part] public readonly XIUILoadAssetImage? image;
    [Part] public readonly XIUIText? message;

    /// <summary>A phrase's place among all, whatever the player's order.</summary>
    [Part<int>] public readonly XIUIText? idLabel;

    [Part] public readonly XIUIButtonExtends button;
    [Part<int>] public readonly XIUIText badgeLabel;

    [Field] private readonly SceneObject _cursorFrame, _badge, _filled, _empty;

    public override void OnSet()
    {
        (_filled.ActiveSelf, _empty.ActiveSelf) = (entity.state == State.ENABLE, entity.state == State.DISABLE);
        _cursorFrame.ActiveSelf = entity.isSelected;
        _badge.ActiveSelf = entity.badgeLabel > 0;
    }

    public partial class Entity
    {
        public State state;
        public bool isSelected;
    }
}
