namespace Tarnel;

/// <summary>The start of a run, and what all states of the root graph share.</summary>
public sealed class RootFSMInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GameStarter>();
        Container.Bind<GraphLibrary>().ToMethod(c => CreateLibrary(c.Resolve<IContentSource>()));
        Container.Bind<MobileNotificationManager>();
        Container.Bind<MobileNotificationResolver>();
        Container.Bind<LogAnalytics>();
    }

    public static GraphLibrary CreateLibrary(IContentSource source) =>
        new(source, typeof(World).Assembly, typeof(RootFSMInstaller).Assembly);
}
