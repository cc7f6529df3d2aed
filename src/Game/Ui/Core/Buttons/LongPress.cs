namespace VkoUI;

/// <summary>A press that lasts: after some seconds it is a long tap, which then repeats until it is stopped.</summary>
internal sealed class LongPress(Component owner)
{
    private Routine? _routine;

    /// <param name="repeat">What is done after each interval, asked anew every time; none ends the repeating.</param>
    public void Begin(float seconds, Action rise, float interval, Func<Action?> repeat)
    {
        Stop();
        _routine = owner.StartRoutine(Hold(seconds, rise, interval, repeat));
    }

    public void Stop()
    {
        _routine?.End();
        _routine = null;
    }

    private IEnumerator<Yield> Hold(float seconds, Action rise, float interval, Func<Action?> repeat)
    {
        yield return Yield.Seconds(seconds);
        rise();
        for (var waited = 0f; repeat() is { } again;)
        {
            waited += owner.Object.Clock.Delta;
            if (waited >= interval)
            {
                waited = 0;
                again();
            }
            yield return Yield.NextFrame;
        }
    }
}
