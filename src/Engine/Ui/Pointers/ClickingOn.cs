using Tarnel.Engine.Input;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Watches whether a pointer only clicks on at one place, to read on or because the game waits, and keeps those clicks
/// from what has come up there meanwhile, until one is meant: <see cref="Heed"/> says what shows that.
/// </summary>
internal sealed class ClickingOn(World world)
{
    /// <summary>How far a hand may slip from one click to the next, in drag thresholds.</summary>
    private const float Slips = 4;

    /// <summary>In frames, for the slowest machine.</summary>
    private const long TwoPictures = 8;

    /// <summary>Where it clicked last, until it moves away from there or has paused over what came up.</summary>
    private Vector2? _place;

    /// <summary>What under it wants heed, since when it lies there, and since when it pauses over that.</summary>
    private IHeeded? _heeded;
    private (double Time, long Frame) _heededSince;
    private (double Time, long Frame)? _pause;

    /// <summary>Whether it reads on there, or clicks on past what it can have seen. Any other button ends that.</summary>
    public bool ReadsOn { get; private set; }

    /// <summary>What lies under it and wouldn't take a click yet.</summary>
    public IHeeded? Unheeded => HasSeen(_heeded) ? null : _heeded;

    private (double, long) Now => (world.RealClock.Time, world.Frame);

    /// <summary>Whether a click there would be one more at the same place.</summary>
    public bool IsAt(Vector2 place) => _place is { } last && world.Pointers.AreNear(place, last, Slips);

    /// <summary>What wouldn't take a click yet, if the pointer were there.</summary>
    public IHeeded? FindUnheeded(SceneObject? over, Vector2 place) =>
        FindHeeded(over, place) is { } found && !HasSeen(found) ? found : null;

    /// <summary>Has it click anew, so that whatever lies there takes the next one.</summary>
    public void Forget() => (_place, ReadsOn, _heeded) = (null, false, null);

    /// <summary>Once a frame, also while it rests.</summary>
    /// <param name="seenFor">Seconds for which what has just come under it could be seen before.</param>
    public void Look(SceneObject? over, Vector2 position, double seenFor = 0)
    {
        if (!IsAt(position)) Forget();
        var found = FindHeeded(over, position);
        if (found != _heeded)
        {
            (_heeded, _heededSince) = (found, (world.RealClock.Time - seenFor, world.Frame));
            _pause = found?.Heed is Heed.Price or Heed.Final ? null : Now;
        }
        var least = found?.Heed == Heed.Final ? InputState.LongLook : InputState.Pause;
        if (found is not null && _pause is { } pause && HasPassed(least, pause)) Forget();
    }

    /// <summary>Takes note of a press, and answers whether nothing there takes it.</summary>
    /// <param name="isSecondHalf">Of a double click, from which nobody learns anything.</param>
    public bool PressesInVain(Vector2 position, bool isSecondHalf)
    {
        if (Unheeded is not { } target) return false;
        _place = position;
        if (_pause is not null || !isSecondHalf) _pause = Now;
        if (!isSecondHalf) target.OnVainPress();
        return true;
    }

    /// <summary>Takes note of a press that has ended, and of what it pressed.</summary>
    public void Note(SceneObject? target, Vector2 position)
    {
        var pressed = target?.GetAbove<IHeeded>();
        // Whoever got past it without a pause still clicks on, and may come upon a price, or the next error.
        var clicksOn = pressed is not null && pressed == _heeded;
        ReadsOn = Handlers.Find<IReadOn>(target) is not null || clicksOn || (ReadsOn && target is null);
        // Whoever has paused and answered may be asked the same again, and needn't look twice.
        _place = pressed?.Heed is Heed.Unasked or Heed.Decision && !clicksOn ? null : position;
    }

    private IHeeded? FindHeeded(SceneObject? over, Vector2 place)
    {
        if (!IsAt(place)) return null;
        var found = over?.GetAbove<IHeeded>();
        return found?.Heed is Heed.Unasked or Heed.Decision || (ReadsOn && found?.Heed > Heed.None) ? found : null;
    }

    /// <summary>Whether it has lain there for so long that nobody overlooks it, however quickly he clicks on.</summary>
    private bool HasSeen(IHeeded? target) => target == _heeded && target?.Heed is Heed.Seen or Heed.Unasked
        && HasPassed(InputState.LongLook, _heededSince);

    /// <summary>Frames count too: what holds up the picture also holds up the clicks.</summary>
    private bool HasPassed(double seconds, (double Time, long Frame) since) =>
        world.RealClock.Time - since.Time >= seconds && world.Frame - since.Frame >= TwoPictures;
}
