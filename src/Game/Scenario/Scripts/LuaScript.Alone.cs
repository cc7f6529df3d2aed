namespace Tarnel;

public sealed partial class LuaScript
{
    /// <summary>One that is only a body, needs no assets and is no child of the root: who makes it ends it.</summary>
    public static async Task<LuaScript> CreateAloneAsync(string path, LuaText words, LuaExternalContainer container)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        var script = Create(name, path);
        (script.scriptName, script._ignoreAutoRemove, script._body) = (name, true, new(path));
        script.Proxy = new LuaProxy(new LuaAssetsProvider(), new LuaSceneObjectStock(name));
        script.Proxy.SetLuaExternalContainer(container);
        script._lua!.SetGlobal("proxy", script.Proxy);
        try
        {
            await script._body.UseAsync();
            script.Environment.Run(words);
            script._isSetUp = true;
            return script;
        }
        catch
        {
            script.RemoveFromParentAndCleanUp();
            throw;
        }
    }
}
