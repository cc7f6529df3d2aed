namespace Tarnel;

/// <summary>Binds the developers' tools and adds the game's own pages to their overlay.</summary>
public sealed class DevToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<QuickSignIn>();
        Container.Bind<ServiceSwitches>();
        Container.Bind<DebugService>();
        Container.Bind<TrainingSandbox>();
        var overlay = World.Current.Overlay;
        overlay.AddPage("Aids", new AidsOverlayPage().Draw);
        overlay.AddPage("Title", new TitleOverlayPage(Container).Draw);
        overlay.AddPage("Loaded", new LoadedOverlayPage(Container).Draw);
        overlay.AddPage("Data", Container.Create<DataOverlayPage>().Draw);
        overlay.AddPage("Player", new PlayerOverlayPage(Container).Draw);
        Container.Resolve<ServiceSwitches>().Offer();
        new BattleSwitches(Container).Offer();
        new StorySwitches().Offer();
        TrainingSandbox.Offer(Container);
    }
}
