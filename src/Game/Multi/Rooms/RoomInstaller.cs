/*
 * Binds the client of the rooms and the road it can use, then publishes the client through
 * Roomnet.
 */
namespace Tarnel;

/// <summary>The rooms of co-op play.</summary>
public sealed class RoomInstaller : Installer
{
    public override void InstallBindings()
    {
        // A road supplied by the host wins; otherwise SocketRoad asks for the server's address at
        // each Open.
        if (Container.Resolve<GameHost>().RoomRoad is { } road) Container.BindInstance(road);
        else Container.Bind<IRoomRoad>().ToMethod(
            game => new SocketRoad(() => game.Resolve<RemoteServerSettings>().ApiServerHost));
        Container.BindSelfAndInterfaces<RoomClient>();
        Roomnet.Client = Container.Resolve<RoomClient>();
        RoomnetCustomType.RegisterCustomType();
        RemoteUnitObjects.Register(World.Current.Only<RoomObjects>());
    }
}
