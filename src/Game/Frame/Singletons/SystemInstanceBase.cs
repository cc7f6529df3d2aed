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

    /// <summary>Null, and reported, where the template is missing or has no such component.</summary>
    public static T? CreateInstance(Template? template)
    {
        if (Instance is not null) return Instance;
        if (template?.Root.Get<T>() is not null) return Instance = template.Create().Get<T>();
        Log.Error(template is null
            ? "CreateInstance: 指定されたプレハブが見つかりませんでした"
            : $"{template}.CreateInstance: インスタンス化したプレハブに目的のコンポーネントが見つかりませんでした");
        return null;
    }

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
