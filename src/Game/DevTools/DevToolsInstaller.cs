namespace Tarnel;

/// <summary>Adds the game's own pages to the developers' overlay.</summary>
public sealed class DevToolsInstaller : Installer
{
    public override void InstallBindings()
    {
        var overlay = World.Current.Overlay;
        overlay.AddPage("Aids", new AidsOverlayPage().Draw);
        overlay.AddPage("Title", TitleOverlayPage.Draw);
        overlay.AddPage("Loaded", new LoadedOverlayPage(Container).Draw);
        overlay.AddPage("Data", Container.Create<DataOverlayPage>().Draw);
    }
}
