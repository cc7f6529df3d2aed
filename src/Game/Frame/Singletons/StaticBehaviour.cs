namespace Tarnel;

/// <summary>A component of which a scene has one, such as a battle's manager.</summary>
public abstract class StaticBehaviour<T> : Component where T : StaticBehaviour<T>
{
    /// <summary>The one in the loaded scenes; null, and reported once, when there is none.</summary>
    public static T? Instance => World.Current.Only<Slot>().Find();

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

        public T? Find()
        {
            if (Instance.Exists()) return Instance;
            if (IsMissing) return null;
            Instance = World.Current.Scenes.All<T>().FirstOrDefault(c => c.Object.IsActive);
            IsMissing = Instance is null;
            if (IsMissing) Log.Info($"{typeof(T).FullName} is missing");
            return Instance;
        }
    }
}
