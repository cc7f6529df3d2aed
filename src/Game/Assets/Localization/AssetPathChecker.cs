namespace Tarnel;

public static class AssetPathChecker
{
    /// <summary>Whether a picture, a document or a plain file is at that address.</summary>
    public static bool Exists(string path) =>
        AddressableManager.Locate($"pictures/{path}.png")
        || AddressableManager.Locate($"{path}.xml")
        || AddressableManager.Locate($"{path}.json")
        || AddressableManager.Locate(path);
}
