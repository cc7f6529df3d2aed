namespace VkoUI;

/// <summary>
/// A press that lasts: after some seconds it is a long tap, which swallows the click and then repeats until it is stopped.
/// </summary>
internal sealed class LongTap(Component owner, Func<bool> isLocked)
{
    private Routine? _routine;
    private bool _owesEnd;

    /// <summary>Seconds towards the next repeat. What one press leaves of them counts for the next.</summary>
    private float _waited;

    public Action? OnRise { get; set; }
    public Action? OnRepeat { get; set; }

    /// <summary>Takes the place of the release.</summary>
    public Action? OnEnd { get; set; }

    public bool HasActions => (OnRise ?? OnRepeat) is not null;

    /// <summary>Whether the present or last press became one.</summary>
    public bool HasRisen { get; private set; }

    /// <param name="seconds">How long the press lasts before it is one; 0 switches it off.</param>
    /// <param name="interval">Between two repeats.</param>
    public void Begin(float seconds, float interval)
    {
        Stop();
        HasRisen = _owesEnd = false;
        if (seconds > 0 && HasActions && !isLocked()) _routine = owner.StartRoutine(Hold(seconds, interval));
    }

    public void Stop()
    {
        _routine?.End();
        _routine = null;
    }

    /// <summary>Ends the press, and answers whether <see cref="OnEnd"/> has told so.</summary>
    public bool End()
    {
        Stop();
        var end = _owesEnd ? OnEnd : null;
        _owesEnd = false;
        end?.Invoke();
        return end is not null;
    }

    private IEnumerator<Yield> Hold(float seconds, float interval)
    {
        yield return Yield.Seconds(seconds);
        HasRisen = true;
        _owesEnd = OnEnd is not null;
        OnRise?.Invoke();
        while (OnRepeat is { } repeat && !isLocked())
        {
            _waited += owner.Object.Clock.Delta;
            if (_waited >= interval)
            {
                _waited = 0;
                repeat();
            }
            yield return Yield.NextFrame;
        }
    }
}
