namespace Tarnel;

public static class DIContainerExtensions
{
    /// <summary>
    /// Hands a record to the screens that are opened from here: it replaces this container's binding of its type.
    /// </summary>
    public static Binding RebindInstance<T>(this Container container, T instance) where T : class
    {
        container.Unbind<T>();
        return container.BindInstance(instance);
    }
}
