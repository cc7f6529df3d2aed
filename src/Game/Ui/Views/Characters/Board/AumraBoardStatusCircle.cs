/*
 * Turns a ring of status icons so that the chosen one stands in the first slot. Init hooks up the
 * clicks and places the icons; after that the arrows and the icons all go through Focus, which
 * keeps the new index and direction, reports the status and starts the turn in MoveTo. An item's
 * own degree is the fixed angle of its slot, while its icon's degree is where the icon stands now.
 */
namespace VkoUI;

/// <summary>Places icons on the circle that fills its rectangle, and turns one of them to the first slot.</summary>
public sealed class AumraBoardStatusCircle : Component, INeedsParts
{
    /// <summary>As the icons come to the focus: clockwise, the next one does, and their angles shrink.</summary>
    public enum Direction { CLOCKWISE, COUNTER_CLOCKWISE }

    private const float TurnSeconds = 0.5f;

    [Field] private readonly List<CircleItem> _items = [];
    [Field] private readonly VkoUIButton _nextButton = null!, _prevButton = null!;

    /// <summary>The lines between the icons, which turn with them.</summary>
    [Field] private readonly RectTransform _figure = null!;

    private Tween _turn;
    private Direction _direction;
    /// <summary>
    /// Index of the item in the first slot, from 0 to the item count less one.
    /// </summary>
    private int _moveCount;

    public Action<UIConstant.StatusType>? onFocus { get; set; }

    public void Init()
    {
        SetEvent();
        SetLayout();
    }

    public void SetEvent()
    {
        _prevButton.onClick += ToPrev;
        _nextButton.onClick += ToNext;
        foreach (var (index, item) in _items.Index())
        {
            // Takes the shorter way round. With seven items and item 0 in front, item 3 is three
            // steps on (6 > 7 is false) and turns clockwise; item 5 is five steps on (10 > 7) and
            // turns counter-clockwise.
            item.icon.onClickCallback = _ =>
                Focus(index, Cells.Wrap(index - _moveCount, _items.Count) * 2 > _items.Count
                    ? Direction.COUNTER_CLOCKWISE
                    : Direction.CLOCKWISE);
        }
    }

    public void SetLayout() => _items.ForEach(item => Place(item.icon, item.degree));

    public void ToPrev() => Focus(Cells.Wrap(_moveCount - 1, _items.Count), Direction.COUNTER_CLOCKWISE);
    public void ToNext() => Focus(Cells.Wrap(_moveCount + 1, _items.Count), Direction.CLOCKWISE);

    public void MoveTo(int moveIndex)
    {
        // ToArray fixes the starting angles before the tween runs, since Place overwrites
        // icon.degree in each step.
        var ways = _items.Select((item, index) =>
        {
            var (from, to) = (item.icon.degree, _items[Cells.Wrap(index - moveIndex, _items.Count)].degree);
            // A full turn is added or taken off so that the lerp keeps its direction past the top:
            // clockwise from 0 to 300 runs 360 to 300, counter-clockwise from 300 to 0 runs -60 to
            // 0.
            if (_direction == Direction.COUNTER_CLOCKWISE && from > to) from -= 360;
            if (_direction == Direction.CLOCKWISE && from < to) from += 360;
            return (item.icon, from, to);
        }).ToArray();
        _turn = World.Tweens.Run(this, 0f, 1f, TurnSeconds, (_, part) =>
        {
            foreach (var (icon, from, to) in ways) Place(icon, float.Lerp(from, to, part));
        }).With(Ease.CubicOut);
    }

    public Vector2 GetDegreeToPosition(float degree)
    {
        // Sine gives X and cosine Y, so 0 is the top and 90 the right: in a rectangle 400 wide, 90
        // gives (200, 0).
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degree));
        return new Vector2(sin, cos) * Object.Rect.Size.X / 2;
    }

    protected override void OnDisable() => _turn.End(TweenEnd.Complete);

    private void Focus(int index, Direction direction)
    {
        // A request during a turn is dropped whole, without onFocus, so each turn starts with the
        // icons in their slots.
        if (_turn.IsRunning) return;
        (_moveCount, _direction) = (index, direction);
        onFocus?.Invoke(_items[index].icon.statusType);
        MoveTo(index);
    }

    private void Place(XIUIAumraBoardStatusIcon icon, float degree)
    {
        icon.rectTransform.AnchoredPosition = GetDegreeToPosition(icon.degree = degree);
        if (icon == _items[0].icon) _figure.LocalRotation = Angles.ToRotation(new Vector3(0, 0, -degree));
    }

    public sealed class CircleItem
    {
        [Field] public XIUIAumraBoardStatusIcon icon { get; set; } = null!;

        /// <summary>Of its slot, clockwise from the top.</summary>
        [Field] public float degree { get; set; }
    }
}
