namespace Tarnel;

/// <summary>How static fronts reach the services of the current world. Everything else has them injected.</summary>
public sealed class GameServices
{
    private Container? _container;

    public static T Get<T>() where T : class =>
        World.Current.Only<GameServices>()._container?.Resolve<T>()
        ?? throw new InvalidOperationException($"{typeof(T).Name} is asked for in a world where no game is composed");

    internal static void Serve(Container container) => World.Current.Only<GameServices>()._container = container;
}
