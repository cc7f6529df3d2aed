namespace Tarnel;

/// <summary>A lasting component of which the game wants one; a second one is reported and takes its place.</summary>
public abstract class InvariablyStaticBehaviourBase<T> : Component, IDisposable
    where T : InvariablyStaticBehaviourBase<T>
{
    private bool _isCounted;

    public static bool isInstanceNull => !Own.Instance.Exists();

    private protected static Slot Own => World.Current.Only<Slot>();

    /// <summary>Counts it out; also done by its destruction.</summary>
    public void Dispose()
    {
        if (!_isCounted) return;
        _isCounted = false;
        World.Only<Slot>().AwakeCount--;
    }

    protected virtual void OnDoubleAwake() => Log.Error($"{typeof(T).Name}: ２つ以上生成されています ({Object.Path})");

    protected override void OnCreate()
    {
        var slot = World.Only<Slot>();
        if (slot.AwakeCount > 0) OnDoubleAwake();
        slot.Instance = (T)this;
        slot.AwakeCount++;
        _isCounted = true;
    }

    protected override void OnDestroy() => Dispose();

    private protected sealed class Slot
    {
        public T? Instance;
        public int AwakeCount;

        /// <summary>The one that was destroyed by request: it still stands in its scene until the frame ends.</summary>
        public T? Dismissed;

        public T? Find()
        {
            if (Instance.Exists()) return Instance;
            var dismissed = Dismissed;
            return Instance = World.Current.Scenes.All<T>().FirstOrDefault(c => c.Object.IsActive && c != dismissed);
        }
    }
}
