namespace Tarnel.Engine.Ui;

public enum SliderDirection { Right, Left, Up, Down }

/// <summary>A value that is set by dragging a handle.</summary>
public class Slider : Control, IDrag
{
    private float _value;
    private float _minimum;
    private float _maximum = 1;
    private bool _wholeNumbers;
    private SliderDirection _direction;
    private RectTransform? _fill;
    private RectTransform? _handle;
    private Vector2 _grip;

    // The value is kept as it was given, so that value and range can be written in any order.
    [Field]
    public float Value
    {
        get => Fit(_value);
        set
        {
            var before = Value;
            Set(ref _value, value);
            if (Value != before) Changed?.Invoke(Value);
        }
    }

    [Field] public float Minimum { get => _minimum; set => Set(ref _minimum, value); }
    [Field] public float Maximum { get => _maximum; set => Set(ref _maximum, value); }
    [Field] public bool WholeNumbers { get => _wholeNumbers; set => Set(ref _wholeNumbers, value); }

    /// <summary>Where the value grows.</summary>
    [Field] public SliderDirection Direction { get => _direction; set => Set(ref _direction, value); }

    /// <summary>Reaches, in its parent's rectangle, as far as the value.</summary>
    [Field] public RectTransform? Fill { get => _fill; set => Set(ref _fill, value); }

    /// <summary>Stands, in its parent's rectangle, at the value.</summary>
    [Field] public RectTransform? Handle { get => _handle; set => Set(ref _handle, value); }

    /// <summary>The value as a part of its range, from 0 to 1.</summary>
    public float Fraction
    {
        get => _maximum > _minimum ? (Value - _minimum) / (_maximum - _minimum) : 0;
        set => Value = _minimum + (_maximum - _minimum) * value;
    }

    public bool DragsAtOnce => true;

    public event Action<float>? Changed;

    /// <summary>Sets range and value without telling anyone.</summary>
    public void SetSilently(float value, float minimum, float maximum)
    {
        (_minimum, _maximum, _value) = (minimum, maximum, value);
        ShowValue();
    }

    public void SetSilently(float value) => SetSilently(value, _minimum, _maximum);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!CanOperate) return;
        _grip = default;
        if (_handle is not null && _handle.LocalRect.Contains(e.In(_handle)))
        {
            // Held where it was gripped, the handle doesn't jump.
            _grip = e.In(_handle) - _handle.LocalRect.Center;
            return;
        }
        Follow(e);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (CanOperate) Follow(e);
    }

    private void Follow(PointerEvent e)
    {
        if ((_handle ?? _fill)?.Object.Parent?.Transform is not RectTransform track) return;
        var axis = _direction is SliderDirection.Right or SliderDirection.Left ? 0 : 1;
        var rect = track.LocalRect;
        if (rect.Size[axis] <= 0) return;
        var fraction = Math.Clamp((e.In(track) - _grip - rect.Min)[axis] / rect.Size[axis], 0, 1);
        Fraction = _direction is SliderDirection.Left or SliderDirection.Down ? 1 - fraction : fraction;
    }

    private float Fit(float value)
    {
        if (_wholeNumbers) value = MathF.Round(value);
        return Math.Max(_minimum, Math.Min(_maximum, value));
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        ShowValue();
    }

    private void ShowValue()
    {
        var axis = _direction is SliderDirection.Right or SliderDirection.Left ? 0 : 1;
        var backwards = _direction is SliderDirection.Left or SliderDirection.Down;
        var at = backwards ? 1 - Fraction : Fraction;
        if (_fill is not null) Anchor(_fill, axis, backwards ? at : 0, backwards ? 1 : at);
        if (_handle is not null) Anchor(_handle, axis, at, at);
    }

    private static void Anchor(RectTransform rect, int axis, float from, float to)
    {
        var (min, max) = (rect.AnchorMin, rect.AnchorMax);
        (min[axis], max[axis]) = (from, to);
        (rect.AnchorMin, rect.AnchorMax) = (min, max);
    }
}
