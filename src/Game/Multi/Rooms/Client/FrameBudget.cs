using System.Diagnostics;

namespace Tarnel;

/// <summary>
/// How much of what others have sent is worked through in one frame: all that their games would say, and of a flood as
/// much as fits into a few milliseconds. The rest waits for the next frames, in its order.
/// </summary>
internal sealed class FrameBudget
{
    private const int Always = 100;

    private static readonly TimeSpan Longest = TimeSpan.FromMilliseconds(5);

    private long _frame = -1, _begun;
    private int _count;

    public bool Take()
    {
        if (World.Current.Frame != _frame)
            (_frame, _begun, _count) = (World.Current.Frame, Stopwatch.GetTimestamp(), 0);
        return ++_count <= Always || Stopwatch.GetElapsedTime(_begun) < Longest;
    }
}
