namespace Tarnel;

/// <summary>Shortcuts from a component to its object.</summary>
public static class ComponentExtensions
{
    [Spare]
    public static T AddComponent<T>(this Component component) where T : Component, new() => component.Object.Add<T>();

    [Spare] public static T GetOrAddComponent<T>(this Component component) where T : Component, new() =>
        component.Object.GetOrAdd<T>();

    public static bool HasComponent<T>(this Component component) where T : Component => component.Get<T>().Exists();

    public static void SetActive(this Component component, bool active) => component.Object.ActiveSelf = active;

    /// <summary>The object's own switch, whatever its parents' are.</summary>
    public static bool IsActive(this Component component) => component.Object.ActiveSelf;
}
