namespace Tarnel;

/// <summary>The game with the developers' tools added, of which it knows nothing itself.</summary>
public static class DevToolsComposition
{
    public static Container Compose(GameHost host)
    {
        var container = GameComposition.Compose(host with { AddedCode = [typeof(DevToolsComposition).Assembly] });
        container.Install<DevToolsInstaller>();
        return container;
    }
}
