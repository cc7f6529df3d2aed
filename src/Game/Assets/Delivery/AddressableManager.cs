namespace Tarnel;

/// <summary>The front of the content system of this thread's world.</summary>
public static class AddressableManager
{
    /// <summary>Whether there is a file of that name, with its extension.</summary>
    public static bool Locate(string file) =>
        GameServices.Get<GameHost>().Content.Paths.Any(folder => File.Exists(Path.Combine(folder, file)));

    /// <summary>Lets go of all that loaders hold and of all that nobody uses.</summary>
    public static void ReleaseAll()
    {
        AssetLoadObserver.GetInstance().ForceUnloadAll();
        World.Current.Sprites.DropIdle();
    }
}
