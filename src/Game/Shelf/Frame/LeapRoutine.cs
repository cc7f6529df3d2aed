namespace Tarnel;

public static class LeapRoutine
{
    /// <summary>
    /// Reports each frame how much of the time has passed. The last share may be above 1; exactly 1 follows it.
    /// </summary>
    public static IEnumerator<Yield> Leap(float duration, Action<float> callBack)
    {
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += World.Current.Clock.Delta;
            callBack(elapsed / duration);
            yield return Yield.NextFrame;
        }
        callBack(1);
    }
}
