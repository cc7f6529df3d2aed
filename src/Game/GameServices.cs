namespace Tarnel;

/// <summary>How static fronts reach the services of the current world. Everything else has them injected.</summary>
public sealed class GameServices
{
    private Container? _container;

    public static T Get<T>() where T : class =>
        World.Current.Only<GameServices>()._container?.Resolve<T>()
        ?? throw new InvalidOperationException($"{typeof(T).Name} is asked for in a world where no game is composed");

    /// <summary>Binds a record for all screens, in place of the one before.</summary>
    public static void Rebind<T>(T record) where T : class =>
        World.Current.Only<GameServices>()._container?.RebindInstance(record);

    internal static void Serve(Container container) => World.Current.Only<GameServices>()._container = container;
}
