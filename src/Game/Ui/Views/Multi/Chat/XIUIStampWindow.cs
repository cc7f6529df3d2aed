namespace VkoUI;

/// <summary>What can be said in a room: a page of stamps and one of set phrases. One choice closes it.</summary>
public sealed partial class XIUIStampWindow : XIUICustomBase, IStampWindow, IBackKeyTarget
{
    public const int STAMP_CELLS_MAX_NUMBER = 10, PHRASES_CELL_MAX_NUMBER = 8;

    private const float Seconds = 1 / 6f;

    private static readonly Vector2 Below = new(0, -10);

    [Part] public readonly XIUITabButton stampButton, fixedPhrasesButton;

    [Field] private readonly XIUIStampWindowStampTableCarouselRect _stampTables;
    [Field] private readonly XIUIStampWindowFixedPhraseTableCarouselRect _phraseTables;
    [Field] private readonly SceneObject _emptyMessage;
    [Field] private readonly CanvasGroup _container;
    [Field] private readonly VkoUIButton _touchCover;

    private Vector2 _restPosition;
    private bool _showsPhrases;

    public bool IsShow { get; private set; }

    /// <summary>The page that is open stays open.</summary>
    public override void OnSet()
    {
        _stampTables.Rebuild(Tables(entity.stamps, STAMP_CELLS_MAX_NUMBER)
            .Select(cells => new XIUIStampWindowStampTable.Entity { cells = cells }));
        _phraseTables.Rebuild(Tables(entity.fixedPhrases, PHRASES_CELL_MAX_NUMBER)
            .Select(cells => new XIUIStampWindowFixedPhraseTable.Entity { cells = cells }));
        ShowPage(_showsPhrases);
    }

    public override void In()
    {
        IsShow = true;
        _touchCover.SetActive(true);
        Glide(1, Ease.QuadOut).Then(() => SetTouchEnable(true));
    }

    public void Out()
    {
        IsShow = false;
        _touchCover.SetActive(false);
        SetTouchEnable(false);
        Glide(0, Ease.QuadIn);
    }

    public void Toggle()
    {
        if (IsShow) Out();
        else In();
    }

    public void SetTouchEnable(bool isEnabled) => _container.BlocksTouches = isEnabled;

    bool IBackKeyTarget.TryPress()
    {
        if (!IsShow) return false;
        Out();
        return true;
    }

    protected override void OnFirstSet()
    {
        _restPosition = _container.Object.Rect.AnchoredPosition;
        Show(0);
        SetTouchEnable(false);
        _touchCover.SetActive(false);
        _touchCover.onClick += Out;
        stampButton.onFastClickCallback = () => ShowPage(phrases: false);
        fixedPhrasesButton.onFastClickCallback = () => ShowPage(phrases: true);
        Sound(_stampTables);
        Sound(_phraseTables);
    }

    private void ShowPage(bool phrases)
    {
        _showsPhrases = phrases;
        stampButton.SetSelected(!phrases);
        fixedPhrasesButton.SetSelected(phrases);
        _stampTables.SetActive(!phrases);
        _phraseTables.SetActive(phrases);
        _emptyMessage.ActiveSelf = phrases ? entity.fixedPhrases.Length == 0 : entity.stamps.Length == 0;
    }

    private Tween Glide(float to, Ease ease) =>
        this.Stopped().Run(this, _container.Alpha, to, Seconds, static (window, share) => window.Show(share)).With(ease);

    private void Show(float share)
    {
        _container.Alpha = share;
        _container.Object.Rect.AnchoredPosition = _restPosition + Below * (1 - share);
    }

    private static IEnumerable<T[]> Tables<T>(T[] cells, int most) => cells.Length == 0 ? [[]] : cells.Chunk(most);

    private static void Sound(CarouselRectBase tables)
    {
        tables.OnChangePage += () => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
        tables.LeftVkoUIButton?.onClick += Decide;
        tables.RightVkoUIButton?.onClick += Decide;

        static void Decide() => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
    }

    public partial class Entity
    {
        public XIUIStampWindowStampCell.Entity[] stamps = [];
        public XIUIStampWindowFixedPhraseCell.Entity[] fixedPhrases = [];
    }
}

public sealed class XIUIStampWindowStampTableCarouselRect
    : XIUICarouselRect<XIUIStampWindowStampTable.Entity, XIUIStampWindowStampTable>;

public sealed class XIUIStampWindowFixedPhraseTableCarouselRect
    : XIUICarouselRect<XIUIStampWindowFixedPhraseTable.Entity, XIUIStampWindowFixedPhraseTable>;

public sealed partial class XIUIStampWindowStampTable : XIUICustomBase
{
    [Part] public readonly XIUIStampWindowStampCellList cells;
}

public sealed partial class XIUIStampWindowFixedPhraseTable : XIUICustomBase
{
    [Part] public readonly XIUIStampWindowFixedPhraseCellList cells;
}

public sealed class XIUIStampWindowStampCellList
    : XIUIDataListBase<XIUIStampWindowStampCell, XIUIStampWindowStampCell.Entity>;

public sealed class XIUIStampWindowFixedPhraseCellList
    : XIUIDataListBase<XIUIStampWindowFixedPhraseCell, XIUIStampWindowFixedPhraseCell.Entity>;

public sealed partial class XIUIStampWindowStampCell : StampWindowCell
{
    [Part] public readonly XIUILoadAssetImage stamp;

    protected override Action? Choice => entity.onClick;

    public partial class Entity
    {
        public Action? onClick;
        [Spare] public long stampId;
    }
}

public sealed partial class XIUIStampWindowFixedPhraseCell : StampWindowCell
{
    [Part] public readonly XIUIText fixedPhrase;
    [Field] private readonly XIUIText _index;

    protected override Action? Choice => entity.onClick;
    protected override string Clip => "SelectFixedPhrases";

    public override void OnSet() => _index.Set($"{entity.index:00}");

    public partial class Entity
    {
        /// <summary>Counted from 1.</summary>
        public int index;

        public Action? onClick;
        public long masterMultiPhraseId;
    }
}
