namespace Tarnel;

/// <summary>
/// The keys for walking, as a finger that swipes from the middle of the screen. Like one, it begins only where the
/// user interface doesn't take the touch.
/// </summary>
internal sealed class KeySwipe(World world)
{
    /// <summary>As a part of the screen's height: far enough to run.</summary>
    private const float Length = 0.2f;

    /// <summary>It counts as held from the first, so that a short press is neither a tap nor a flick.</summary>
    private const float HeldSeconds = 0.5f;

    private readonly List<PointerHit> _hits = [];
    private TarnelInput? _held;
    private int _presses;

    /// <summary>The record of this frame; null while no key is held, and after its release.</summary>
    public TarnelInput? Read()
    {
        var (actions, middle) = (world.Input.Actions, world.Screen.Size / 2);
        var way = new Vector2(actions.Axis("MoveLeft", "MoveRight"), actions.Axis("MoveDown", "MoveUp")).Normalized();
        var isHeld = way != Vector2.Zero && world.Focus.Current is null && !IsCovered(middle);
        if (_held is null && !isHeld) return null;
        var input = _held ?? Begin(middle);
        var position = isHeld ? middle + way * world.Screen.Size.Y * Length : input.Position;
        input.submitInput(new PointerInput(isHeld, InputDeviceType.KEYS, _presses, position));
        input.ElapseTime += world.Clock.Delta;
        _held = isHeld ? input : null;
        return input;
    }

    private TarnelInput Begin(Vector2 middle)
    {
        var input = new TarnelInput();
        input.submitInput(new PointerInput(true, InputDeviceType.KEYS, ++_presses, middle));
        input.ElapseTime = HeldSeconds;
        return input;
    }

    private bool IsCovered(Vector2 point)
    {
        _hits.Clear();
        world.Pointers.FindAt(point, _hits);
        return _hits.Count > 0;
    }
}
