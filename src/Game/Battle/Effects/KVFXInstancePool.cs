/*
 * Keeps switched-off copies of one effect's template under a root object and hands them out. Rent
 * takes the oldest idle copy that still exists, or makes one, and switches it on; Return switches
 * it off, clears its targets and queues it again. A renter must return a copy only once, since a
 * second return would queue it twice. After Dispose nothing is kept, and a copy that comes back
 * late is destroyed.
 */
namespace Tarnel.Battle;

/// <summary>The idle instances of one effect. It grows as needed.</summary>
public sealed class KVFXInstancePool(SceneObject root, Template template, MasterEffect row) : IDisposable
{
    public const int PreloadCount = 1;

    private const int GroundDrawLayer = 2;

    private readonly Queue<KVFXInstance> _idle = [];
    private bool _isDisposed;

    public int Count => _idle.Count;

    public void Preload()
    {
        while (_idle.Count < PreloadCount) _idle.Enqueue(CreateInstance());
    }

    public KVFXInstance Rent()
    {
        KVFXInstance? instance;
        // TryDequeue leaves null once the queue is empty, so an empty pool and one with only
        // destroyed copies both end in a new one.
        while (_idle.TryDequeue(out instance) && instance.IsDestroyed) { }
        instance ??= CreateInstance();
        instance.Object.ActiveSelf = true;
        return instance;
    }

    public void Return(KVFXInstance instance)
    {
        if (instance.IsDestroyed) return;
        if (_isDisposed || root.IsDestroyed)
        {
            instance.Object.Destroy();
            return;
        }
        instance.Object.ActiveSelf = false;
        instance.Object.SetParent(root);
        for (var i = 0; i < instance.BindPoints.Count; i++) instance.BindPoints[i].Target = null;
        _idle.Enqueue(instance);
    }

    public void Shrink() => ShrinkTo(PreloadCount);

    public void Dispose()
    {
        _isDisposed = true;
        ShrinkTo(0);
    }

    private void ShrinkTo(int count)
    {
        while (_idle.Count > count) _idle.Dequeue().Object.Destroy();
    }

    private KVFXInstance CreateInstance()
    {
        var made = template.Create(root, static copy => copy.GetOrAdd<KVFXInstance>().Effect.PlaysAtOnce = false);
        made.ActiveSelf = false;
        if (row.DrawLayer == GroundDrawLayer) made.Layer = Layers.VfxUnitGround;
        return made.Get<KVFXInstance>()!;
    }
}
