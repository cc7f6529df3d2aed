namespace Tarnel;

/// <summary>A service that is a component, made when it is first wanted and kept for the whole run.</summary>
public abstract class SystemInstanceBase<T> : Component where T : SystemInstanceBase<T>, new()
{
    public static T? Instance
    {
        get => World.Current.Only<Slot>().Instance is { IsDestroyed: false } instance ? instance : null;
        protected set => World.Current.Only<Slot>().Instance = value;
    }

    public static T CreateInstanceWithoutTemplate(string instanceName) =>
        Instance ?? new SceneObject(instanceName).Add<T>();

    protected override void OnCreate()
    {
        Instance = (T)this;
        Object.MoveTo(World.Scenes.Lasting);
        InitializeSystem();
    }

    protected virtual void InitializeSystem() { }

    private sealed class Slot
    {
        public T? Instance;
    }
}
