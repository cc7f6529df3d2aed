/*
 * Combines several flags into one lock. A flag raises an event when its value changes, and each
 * LockCounter it was added to keeps count, calling OnLock on the step from 0 to 1 and OnUnlock on
 * that from 1 to 0.
 */
namespace Tarnel;

/// <summary>One reason to keep something locked.</summary>
public sealed class LockFlag(string tag)
{
    private bool _isLock;

    public event Action? onAdd;
    public event Action? onRemove;

    public string Tag => tag;

    public bool IsLock
    {
        get => _isLock;
        set
        {
            if (value == _isLock) return;
            (value ? onAdd : onRemove)?.Invoke();
            // Set after the event, so a handler that reads IsLock still sees the old value.
            _isLock = value;
        }
    }

    /// <summary>Tells when the first of several flags goes on and when the last one goes off.</summary>
    public sealed class LockCounter
    {
        private readonly List<LockFlag> _flags = [];
        private int _count;

        public Action? OnLock { get; set; }
        public Action? OnUnlock { get; set; }

        public void Add(LockFlag flag)
        {
            // A flag that is already on raises no event now, so it is counted here.
            if (flag.IsLock) CountUp();
            flag.onAdd += CountUp;
            flag.onRemove += CountDown;
            _flags.Add(flag);
        }

        public void Remove(LockFlag flag)
        {
            // A flag that isn't in the list must not lower the count.
            if (!_flags.Remove(flag)) return;
            if (flag.IsLock) CountDown();
            flag.onAdd -= CountUp;
            flag.onRemove -= CountDown;
        }

        public void CountUp()
        {
            if (_count++ == 0) OnLock?.Invoke();
        }

        public void CountDown()
        {
            if (_count-- == 1) OnUnlock?.Invoke();
        }
    }
}
