/*
 * Holds the pages of stamps and animates their window. In fades the window in and slides it to its
 * place, which OnFirstSet has to have noted before. Out tells its listener and hides the window at
 * once, without an animation of its own. Each cell offers the click from its entity as its Choice.
 */
namespace VkoUI;

/// <summary>Pages of the stamps that the player may send.</summary>
public sealed partial class XIUIBattleCockpitStampWindow : BattleWidget, IStampWindow
{
    private const float InSeconds = 7 / 60f;

    [Field] public readonly XIUIBattleCockpitStampTableCarouselRect carouselRect;
    [Field] private readonly CanvasGroup _container;
    private Action? _onOutAnimationCallback;
    private Vector2 _initializePosition;

    /// <summary>It keeps the first stamps that it is given, and so the page that is open.</summary>
    public override void OnSet()
    {
        // An empty list isn't taken, so stamps that come with a later set still get in.
        if (carouselRect.DataList.Count == 0 && entity.tables.Length > 0) carouselRect.Set(entity.tables);
    }

    public void SetOnOutAnimationCallback(Action? callback) => _onOutAnimationCallback = callback;

    public void SetTouchEnable(bool isEnabled) => _container.BlocksTouches = isEnabled;

    public override void In()
    {
        SetTouchEnable(true);
        _container.FadeTo(1, InSeconds, Ease.QuadOut);
        // Starts 10 units below the noted place and not from the current one, so opening it
        // repeatedly can't make it drift.
        this.Move(_initializePosition - new Vector2(0, 10), _initializePosition, InSeconds, Ease.QuadOut);
    }

    public void Out()
    {
        // Called before the window is hidden, so the listener runs while it is still showing.
        _onOutAnimationCallback?.Invoke();
        _container.Show(false);
    }

    protected override void OnFirstSet()
    {
        // Must be read before In moves the window, or the wrong place would be taken for its
        // resting one.
        _initializePosition = rectTransform.AnchoredPosition;
        carouselRect.OnChangePage = () => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
    }

    public partial class Entity
    {
        public XIUIBattleCockpitStampTable.Entity[] tables = [];
    }
}

public sealed class XIUIBattleCockpitStampTableCarouselRect
    : XIUICarouselRect<XIUIBattleCockpitStampTable.Entity, XIUIBattleCockpitStampTable>;

public sealed partial class XIUIBattleCockpitStampTable : XIUICustomBase
{
    [Part] public readonly XIUIBattleCockpitStampCellList cells;
}

public sealed class XIUIBattleCockpitStampCellList
    : XIUIDataListBase<XIUIBattleCockpitStampCell, XIUIBattleCockpitStampCell.Entity>;

public sealed partial class XIUIBattleCockpitStampCell : StampWindowCell
{
    [Part] public readonly XIUILoadAssetImage stamp;

    /// <summary>
    /// Read from the entity when asked for, so a refilled cell uses its new click.
    /// </summary>
    protected override Action? Choice => entity.onClick;

    public partial class Entity
    {
        public Action? onClick;
    }
}
