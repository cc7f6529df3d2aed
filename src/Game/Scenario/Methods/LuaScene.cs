using Tarnel.Fadv;

namespace LuaMethods;

/// <summary>Opens and closes the fields in which scenes play.</summary>
public static class LuaScene
{
    /// <summary>Ends when the field is ready.</summary>
    public static IEnumerator<Yield> LoadScene(LuaProxy proxy, string sceneName)
    {
        var loader = SceneAssetLoader.Instantiate(sceneName, LoadSceneMode.Additive);
        proxy.provider.RegisterScene(sceneName, loader);
        for (var wait = Routines.Await(OpenAsync()); wait.MoveNext();) yield return wait.Current;

        async Task OpenAsync()
        {
            await loader.UseAsync();
            await FadvHolder.WaitUntilReadyAsync();
        }
    }

    /// <summary>Its timelines are found by the names of their objects from now on.</summary>
    public static void SetupCutscene(LuaProxy proxy, string sceneName)
    {
        var scene = proxy.provider.GetScene(sceneName) ?? throw new ArgumentException($"{sceneName} is not loaded");
        World.Current.Scenes.Activate(scene);
        proxy.stock.RegisterActivatedScene(sceneName, scene);
        var timelines = scene.Roots.SelectMany(root => root.GetBelow<FadvTimelineHolder>())
            .Where(each => each.IsRunning);
        foreach (var timeline in timelines.ToList()) proxy.stock.Register(timeline.Object.Name, timeline.Object);
    }

    /// <summary>Closes the scene that was set up last, whatever the name.</summary>
    public static IEnumerator<Yield> UnloadScene(LuaProxy proxy, string sceneName)
    {
        FadvMotionEvent.EndForcedMotions();
        var (scenes, scene) = (World.Current.Scenes, proxy.stock.GetCurrentScene());
        if (scene != scenes.Lasting) scenes.Close(scene);
        yield return Yield.NextFrame;
        proxy.stock.UnloadedScene(scene.Name);
    }

    public static void ActivateScene(LuaProxy proxy, string sceneName) { }
}
