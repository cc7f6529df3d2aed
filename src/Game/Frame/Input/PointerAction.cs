namespace Tarnel;

/// <summary>One thing that can be pressed, moved and let go.</summary>
public sealed class PointerAction(InputDeviceType device)
{
    private int _presses;

    /// <summary>Raised at the press, before <see cref="Performed"/>.</summary>
    public event Action<PointerInput>? Started;

    /// <summary>Raised at the press and at each movement after it.</summary>
    public event Action<PointerInput>? Performed;

    /// <summary>Raised at the release.</summary>
    public event Action<PointerInput>? Canceled;

    public bool IsPressed => Holder is not null;

    /// <summary>The pointer that presses it.</summary>
    internal int? Holder { get; set; }

    internal void Press(int holder, Vector2 position)
    {
        Holder = holder;
        _presses++;
        Started?.Invoke(Reading(position));
        Move(position);
    }

    internal void Move(Vector2 position)
    {
        if (IsPressed) Performed?.Invoke(Reading(position));
    }

    internal void Release(Vector2 position)
    {
        if (!IsPressed) return;
        Holder = null;
        Canceled?.Invoke(Reading(position));
    }

    private PointerInput Reading(Vector2 position) => new(IsPressed, device, _presses, position);
}
