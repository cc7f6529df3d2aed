namespace VkoUI;

/// <summary>
/// Eight cells on an ellipse that turns in steps of 45 degrees; the one that passes behind gets the next record.
/// Position 0 is at the left, 2 at the front. Scale and order of the cells are left to its owner.
/// </summary>
public abstract partial class UIDynamicCircularCarousel<TData, TItem> : XIUIData, INeedsParts, IHasButtons, IPlainList
    where TItem : Component
{
    public const int MAX_ITEM = 8;
    public const int CENTER_NUMBER = 2;
    public const float perAngle = 45;

    private const float TurnSeconds = 0.5f;
    private const float LongTurnSeconds = 1;

    [Field(Owns = true)] private readonly TItem _item = null!;

    /// <summary>The parent of the cells, as large as the ellipse; its own object where there is none.</summary>
    [Field(Owns = true)] private readonly RectTransform? _contents = null;

    private readonly CellPool<TData, TItem> _pool;
    private Tween _turn;
    private Action? _onUpdateItems;
    private Action<bool>? _onCompleted;

    protected UIDynamicCircularCarousel() =>
        _pool = new CellPool<TData, TItem>((entry, data) => onUpdate?.Invoke(entry, data, entry.dataIndex));

    /// <summary>The position of the focused record.</summary>
    [Field] public int padding { get; set; } = CENTER_NUMBER;

    /// <summary>Hands a record and its index to a cell. What replaces it must set the cell itself.</summary>
    public Action<ListItem<TItem>, TData, int>? onUpdate { get; set; } =
        static (entry, data, _) => Cells.Set(entry.item, data);

    public TItem Item => _item;
    public IReadOnlyList<ListItem<TItem>> listItems => _pool.Items;

    /// <summary>The record that it rests on or turns to.</summary>
    public int focusedIndex { get; set; }

    /// <summary>At rest, a step for each record before position 0.</summary>
    public float rotationAngle { get; private set; }

    public int rotationIndex => (int)MathF.Round(rotationAngle / perAngle);

    /// <summary>Of each cell, counter-clockwise from the right.</summary>
    public float[] angles { get; } = new float[MAX_ITEM];

    public int[] positionIndex { get; } = new int[MAX_ITEM];

    public bool isPlayingTween => _turn.IsRunning;

    Type IPlainList.CellType => typeof(TItem);
    string IPlainList.PlainPiece => "parts/Plain/Ring";

    private RectTransform Contents => _contents ?? Object.Rect;
    private float FirstAngle => AngleOf(0);
    private float LastAngle => AngleOf(_pool.Data.Count - 1);

    public void Initialize(IEnumerable<TData>? data)
    {
        if (listItems.Count == 0) ListenToGestures();
        _pool.Grow(MAX_ITEM, _item, Contents.Object);
        _pool.SetData(data);
        ImmediateRotateEnd(focusedIndex);
    }

    [Spare] public void Rebuild(IEnumerable<TData>? data)
    {
        if (listItems.Count > 0) Initialize(data);
    }

    /// <summary>For the next records.</summary>
    [Spare] public void SetFocusIndex(int index) => focusedIndex = index;

    public void ImmediateRotateEnd(int index)
    {
        _turn.End();
        focusedIndex = Existing(index);
        _pool.Invalidate();
        Place(AngleOf(index));
    }

    /// <summary>Follows something else: so many degrees from the first record.</summary>
    public void OnRotate(float amount)
    {
        _turn.End();
        Rotate(Math.Clamp(FirstAngle + amount, FirstAngle, LastAngle));
    }

    public void OnRotateEnd(int endIndex)
    {
        _turn.End();
        focusedIndex = Existing(endIndex);
        var way = Math.Abs(AngleOf(endIndex) - rotationAngle);
        if (way < 0.001f)
        {
            Place(AngleOf(endIndex));
            _onCompleted?.Invoke(false);
            return;
        }
        var seconds = way < (MAX_ITEM - 1) * perAngle ? TurnSeconds : LongTurnSeconds;
        _turn = World.Tweens.Run(this, rotationAngle, AngleOf(endIndex), seconds, static (ring, to) => ring.Rotate(to))
            .With(Ease.QuadOut).Then(() => _onCompleted?.Invoke(true));
    }

    public void OnRotateEndByPrevIndex(int prevIndex, int endIndex)
    {
        Place(perAngle * (prevIndex - padding));
        OnRotateEnd(endIndex);
    }

    /// <summary>For after each movement of the cells.</summary>
    public void SetOnUpdateItems(Action? action) => _onUpdateItems = action;

    /// <summary>For the end of each turn; it is told whether there was a way to go.</summary>
    [Spare] public void SetOnCompletedRotateItems(Action<bool>? action) => _onCompleted = action;

    public virtual List<XIUIButton> GetButtons() => _pool.GetButtons();

    protected override void OnCreate() => _item.SetActive(false);

    private int Existing(int index) => Math.Clamp(index, 0, Math.Max(0, _pool.Data.Count - 1));

    private float AngleOf(int index) => perAngle * (Existing(index) - padding);

    private void Rotate(float angle)
    {
        Place(angle);
        _onUpdateItems?.Invoke();
    }

    private void Place(float angle)
    {
        rotationAngle = angle;
        _pool.Show(rotationIndex);
        for (var i = 0; i < listItems.Count; i++)
        {
            positionIndex[i] = Cells.Wrap(i - rotationIndex, MAX_ITEM);
            angles[i] = (180 + (rotationIndex + positionIndex[i]) * perAngle - angle) % 360;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angles[i]));
            listItems[i].item.Object.Rect.AnchoredPosition = new Vector2(cos, sin) * Contents.Size / 2;
        }
    }
}

/// <summary>The part for such a ring. Each Set lays it out anew at its focus.</summary>
public abstract class XIUIDynamicCircularCarousel<TData, TItem>
    : UIDynamicCircularCarousel<TData, TItem>, IPart<TData[]?> where TItem : Component
{
    public virtual void Set(TData[]? data) => Initialize(data);
}
