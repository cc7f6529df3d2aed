using System.Text;

namespace Tarnel;

/// <summary>A file of Lua.</summary>
/// <param name="Path">Its address, such as "Adv/Lua/Home/Home.lua".</param>
public sealed record LuaText(string Path, string Text)
{
    /// <summary>The folder of the content below which scripts and their data lie.</summary>
    public const string Folder = "scripts/";

    public static void AddTo(AssetStore assets) => assets.Add(async context =>
        new LuaText(
            context.Address[Folder.Length..], Encoding.UTF8.GetString(await context.ReadAsync(context.Address))));
}

/// <summary>Loads one file of Lua.</summary>
public sealed class LuaScriptLoader(string address) : IAssetLoader<LuaText>
{
    private readonly PrimitiveAssetLoader<LuaText> _loader =
        PrimitiveAssetLoader<LuaText>.Instantiate(LuaText.Folder + address);

    public LuaText? asset => _loader.asset;
    public float progress => _loader.progress;
    public bool running => _loader.running;

    [Spare] public static LuaScriptLoader Instantiate(string address) => new(address);

    public async Task<LuaText> UseAsync()
    {
        try
        {
            return await _loader.UseAsync();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            throw new LuaScriptException(new LuaPlace(address, 1), e.Message, e);
        }
    }

    public void Unload() => _loader.ForceUnload();
    public void ForceUnload() => Unload();
}
