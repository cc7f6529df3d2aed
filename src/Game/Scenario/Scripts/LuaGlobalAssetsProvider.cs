/*
 * Loads the foundation chunks and the bootstrap script together, offers their texts, and unloads
 * them all again on Dispose.
 */
namespace Tarnel;

/// <summary>The foundation, which every script runs first, and the script at the root of all others.</summary>
public sealed class LuaGlobalAssetsProvider : IDisposable
{
    public const string Folder = "Lua/Foundation/";

    private readonly LuaScriptLoader _bootstrap = new(Folder + "bootstrap.lua");
    private readonly LuaScriptLoader[] _foundation =
        [new(Folder + "foundation.lua"), new(Folder + "vector.lua"), new(Folder + "constant.lua")];

    public bool loaded { get; private set; }
    public LuaText? BootstrapTextAsset => _bootstrap.asset;
    public IReadOnlyList<LuaText> FoundationTextAssets { get; private set; } = [];

    public async Task LoadAllAsync()
    {
        // The results come in the order of the loaders, whichever finishes first. The bootstrap is
        // appended last, so [..^1] leaves just the three foundation chunks. If a load fails, the
        // await throws and loaded stays as it was.
        var chunks = await Task.WhenAll(_foundation.Append(_bootstrap).Select(loader => loader.UseAsync()));
        (FoundationTextAssets, loaded) = (chunks[..^1], true);
    }

    public void UnloadAll()
    {
        foreach (var loader in _foundation.Append(_bootstrap)) loader.Unload();
        loaded = false;
    }

    public void Dispose() => UnloadAll();
}
