namespace Tarnel.Battle;

/// <summary>The bullets of one id. The one that has rested longest goes first; an empty pool makes another.</summary>
public sealed class BulletPool(SceneObject parent, Template template, int preloadCount)
{
    private readonly Queue<BulletController> _resting = [];

    /// <summary>All that it has made.</summary>
    public int Count { get; private set; }

    /// <summary>One a frame; it may be rented from meanwhile.</summary>
    public async Task PreloadAsync()
    {
        while (Count < preloadCount)
        {
            Return(CreateInstance());
            await Wait.NextFrame(parent.Lifetime);
        }
    }

    public BulletController Rent()
    {
        var bullet = _resting.TryDequeue(out var rested) ? rested : CreateInstance();
        bullet.Object.ActiveSelf = true;
        return bullet;
    }

    private BulletController CreateInstance()
    {
        var bullet = template.Create(parent).Get<BulletController>()!;
        bullet.FinishCallback += () => Return(bullet);
        Count++;
        return bullet;
    }

    private void Return(BulletController bullet)
    {
        bullet.Object.ActiveSelf = false;
        _resting.Enqueue(bullet);
    }
}
