/*
 * Keeps awaited waits as entries in two lists, one tested by Step, the other ended by EndFrame
 * once the phases of the frame have run. Completing or cancelling an entry can run the awaiting
 * code inside that very call, and this code may begin new waits. So the lists only grow while they
 * are walked, and ended entries are swept out afterwards.
 */
namespace Tarnel.Engine;

/// <summary>All awaited waits of a world, asked once a frame in the order in which they began.</summary>
internal sealed class WaitList(World world)
{
    private readonly List<Entry> _entries = [];
    private readonly List<Entry> _endOfFrame = [];

    public Task Add(Entry entry, CancellationToken cancellation) => Add(_entries, entry, cancellation);

    public Task AddEndOfFrame(CancellationToken cancellation) => Add(_endOfFrame, new Entry(), cancellation);

    public void Step()
    {
        // One that begins while these run is asked from the next frame on.
        for (int i = 0, count = _entries.Count; i < count; i++)
        {
            var entry = _entries[i];
            // Cancelled since the last sweep: its condition must not be asked again.
            if (entry.Task.IsCompleted) continue;
            try
            {
                if (entry.IsOver(world)) entry.Complete();
            }
            catch (Exception e)
            {
                entry.Fail(e);
            }
        }
        _entries.RemoveAll(static e => e.Task.IsCompleted);
    }

    public void EndFrame()
    {
        for (int i = 0, count = _endOfFrame.Count; i < count; i++) _endOfFrame[i].Complete();
        _endOfFrame.RemoveAll(static e => e.Task.IsCompleted);
    }

    public void CancelAll()
    {
        // Walks a copy, as code resumed by a cancellation may add to the lists.
        foreach (var entry in _entries.Concat(_endOfFrame).ToArray()) entry.Cancel();
    }

    private static Task Add(List<Entry> list, Entry entry, CancellationToken cancellation)
    {
        if (cancellation.IsCancellationRequested) return Task.FromCanceled(cancellation);
        entry.Cancellation = cancellation.UnsafeRegister(static (e, _) => ((Entry)e!).Cancel(), entry);
        list.Add(entry);
        return entry.Task;
    }

    public sealed class Entry
    {
        private readonly TaskCompletionSource _source = new();

        public Clock? Clock;
        public double Time;
        public long Frame;
        public Func<bool>? Condition;
        public CancellationTokenRegistration Cancellation;

        public Task Task => _source.Task;

        /// <summary>
        /// A condition goes before a clock, and a clock before the frame number. The margin absorbs
        /// rounding in summed frame times: a wait until 1 ends at 0.9999995.
        /// </summary>
        public bool IsOver(World world) =>
            Condition?.Invoke() ?? (Clock is null ? world.Frame >= Frame : Clock.Time >= Time - 1e-6);

        public void Complete()
        {
            Cancellation.Dispose();
            _source.TrySetResult();
        }

        public void Fail(Exception e)
        {
            Cancellation.Dispose();
            _source.TrySetException(e);
        }

        /// <summary>
        /// Leaves the entry in its list until the next sweep; on an ended one it changes nothing.
        /// </summary>
        public void Cancel() => _source.TrySetCanceled(Cancellation.Token);
    }
}
