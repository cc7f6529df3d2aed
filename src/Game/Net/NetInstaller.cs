namespace Tarnel;

/// <summary>The road to the game server and to the services of the device.</summary>
public sealed class NetInstaller : Installer
{
    private const string ServersFileName = "servers.json";

    public override void InstallBindings()
    {
        var host = Container.Resolve<GameHost>();
        Container.Bind<ServersFile>().ToMethod(_ => ServersFile.Load(
            Path.Combine(host.SettingsDirectory, ServersFileName), host.LocalServer,
            overridingPath: Path.Combine(host.DataDirectory, ServersFileName)));
        Container.Bind<RemoteServerSettings>();
        Container.Bind<DummyResponses>();
        Container.BindSelfAndInterfaces<ServerRequest>();
    }
}
