using Tarnel.Fadv;

namespace LuaMethods;

// What a scene stands on: canvases, maps, and the camera of a scene that brings none.
public static partial class LuaNovel
{
    public static string KEY_HomeIn => "HomeIn";
    public static string KEY_Qvx_SYSTEM => "QvxSystem";
    public static string KEY_VCAM => "VCam";
    public static string KEY_FADV => "FADV";

    public static void SetupAdvEnv(LuaProxy proxy) => Scripts.sceneEnvHandler.SetupAdvCamera();

    /// <param name="setup">1 builds only the talk window.</param>
    public static void SetupAdvCanvasesUI(LuaScript parent, LuaProxy proxy, string cameraName, int setup) =>
        proxy.SetupCanvasHandler(parent, cameraName, setup);

    public static void SetupAdvLight(LuaProxy proxy) { }

    /// <summary>Makes what the open scenes lack of camera, camera rig and field.</summary>
    public static void SetupQvx(LuaProxy proxy, bool tutorial)
    {
        if (!tutorial && proxy.advCanvasHandler is not { IsTalkWindowMode: true })
        {
            Provide(proxy, KEY_Qvx_SYSTEM, proxy.provider.LuaTarnelSystem);
            Provide(proxy, KEY_VCAM, proxy.provider.LuaVCam)?.Transform.Position = new Vector3(0, 10, -10);
        }
        if (FadvHolder.Instance is null) Provide(proxy, KEY_FADV, proxy.provider.LuaFadv);
    }

    public static IEnumerator<Yield> VisibleQvxSystem(LuaProxy proxy, bool visible, float duration = 0)
    {
        foreach (var key in (string[])[KEY_Qvx_SYSTEM, KEY_VCAM, KEY_FADV])
        {
            if (proxy.stock.TryGet(key, out SceneObject? found)) found.ActiveSelf = visible;
        }
        if (!visible) World.Current.Scenes.All<CameraBrain>().FirstOrDefault()?.BlendTime = duration;
        yield return Yield.Seconds(duration);
    }

    /// <summary>Makes the map, hidden until it is shown.</summary>
    public static void SetupMap(LuaProxy proxy, string mapLabel)
    {
        if (proxy.stock.ContainsKey(mapLabel)) throw new ArgumentException($"The map {mapLabel} is set up already");
        var map = proxy.provider.GetMap(mapLabel) ?? throw new ArgumentException($"The map {mapLabel} is not loaded");
        map.ActiveSelf = false;

        // A stage's own camera is for looking at it alone; the field brings its own.
        foreach (var camera in map.GetBelow<Tarnel.Engine.Graphics.Camera>()) camera.Enabled = false;
        proxy.stock.Register(mapLabel, map);
    }

    /// <summary>The map that was shown before goes for good.</summary>
    public static void ShowMap(LuaProxy proxy, string mapLabel)
    {
        var before = World.Current.Scenes.Find(FadvHolder.StageName);
        var stage = new SceneObject(FadvHolder.StageName, proxy.stock.RootSceneObject);
        if (proxy.stock.TryGet(mapLabel, out SceneObject? map))
        {
            map.SetParent(stage);
            map.ActiveSelf = true;
        }
        if (before is { IsActive: true }) before.DestroyNow();
    }

    private static SceneObject? Provide(LuaProxy proxy, string key, Template? template)
    {
        if (proxy.stock.ContainsKey(key) || World.Current.Scenes.Find(key) is { IsActive: true }) return null;
        var made = template?.Create();
        made?.Name = key;
        proxy.stock.Register(key, made, dontDestroy: true);
        return made;
    }
}
