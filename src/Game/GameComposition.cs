namespace Tarnel;

/// <summary>Puts the game together for the current world: the one list of what it is made of.</summary>
public static class GameComposition
{
    /// <summary>Binds all services. Nothing runs yet, and a service is only made when something asks for it.</summary>
    public static Container Compose(GameHost host)
    {
        var keys = Path.Combine(host.SettingsDirectory, "input.json");
        World.Current.Input.Actions.Bind(DataNode.Parse(File.ReadAllBytes(keys), keys));

        var container = new Container();
        GameServices.Serve(container);
        container.BindInstance(host);
        container.BindInstance(host.Preferences);
        container.Bind<TableSettings>().ToMethod(_ => TableSettings.Load(host.SettingsDirectory)).Cached();
        container.Install<AssetsInstaller>();
        container.Install<MasterAssetLoaderInstaller>();
        container.Bind<IErrorDialog>().To<BuiltInErrorDialog>();
        container.Install<ErrorInstaller>();
        container.Install<NetInstaller>();
        container.Install<RoomInstaller>();
        container.Install<RepositoryInstaller>();
        container.Install<TutorialInstaller>();
        container.Install<ViewInstaller>();
        container.Install<ShellInstaller>();
        container.Install<RootFSMInstaller>();
        return container;
    }
}
