using PelkKestLib;
using Tarnel.StandIns;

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
        Container.BindSelfAndInterfaces<RemoteServerSettings>();
        Container.Bind<DummyResponses>();
        Container.BindSelfAndInterfaces<ServerRequest>();
        Container.Bind<IErrorAction>().To<NamedRefusalAction>();
        BindPlatformLibrary(host);
        BindStandIns();
    }

    private void BindPlatformLibrary(GameHost host)
    {
        Container.Bind<NativeMessages>();
        Container.Bind<WyvReceiver>();
        Container.Bind<SocialKitReceiver>();
        Container.Bind<PelkKestLib.KeywordFilter.Receiver>();
        Container.Bind<SocialKitSettings>().ToMethod(_ => SocialKitSettings.Load(host.SettingsDirectory));
    }

    private void BindStandIns()
    {
        Container.Bind<INativeBridge>().To<PhoneStandIn>();
        Container.Bind<PhoneFaults>();
        Container.Bind<DeviceVault>();
        Container.Bind<PlatformLink>();
        Container.Bind<DeviceAccount>();
        Container.Bind<StoreTill>();
        Container.BindSelfAndInterfaces<CorePlugin>();
        Container.Bind<INativePlugin>().To<PaymentPlugin>();
        Container.Bind<INativePlugin>().To<KeywordFilterPlugin>();
        Container.Bind<INativePlugin>().To<SocialKitPlugin>();
        Container.Bind<INativePlugin>().To<NotificationPlugin>();
        Container.Bind<INativePlugin>().To<MeasurementPlugin>();
        Container.Bind<INativePlugin>().To<ActivityPlugin>();
    }
}
