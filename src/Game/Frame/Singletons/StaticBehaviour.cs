namespace Tarnel;

/// <summary>A component of which a scene has one, such as a battle's manager.</summary>
public abstract class StaticBehaviour<T> : Component where T : StaticBehaviour<T>
{
    /// <summary>The one in the loaded scenes; null, and reported once, when there is none.</summary>
    public static T? Instance => In(World.Current);

    /// <summary>The one of that game, whichever is current.</summary>
    public static T? In(World world) => world.Only<Slot>().Find(world);

    protected override void OnCreate()
    {
        var slot = World.Only<Slot>();
        slot.Instance = (T)this;
        slot.IsMissing = false;
    }

    protected override void OnDestroy() => World.Only<Slot>().Instance = null;

    private sealed class Slot
    {
        public T? Instance;
        public bool IsMissing;

        public T? Find(World world)
        {
            if (Instance.Exists()) return Instance;
            if (IsMissing) return null;
            Instance = world.Scenes.All<T>().FirstOrDefault(c => c.Object.IsActive);
            IsMissing = Instance is null;
            if (IsMissing) Log.Info($"{typeof(T).FullName} is missing");
            return Instance;
        }
    }
}
