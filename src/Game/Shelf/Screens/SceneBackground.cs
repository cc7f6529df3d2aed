/*
 * Counts the users of one loaded scene through a set that the first handle and its clones share. A
 * handle joins the set when built and leaves it in Destroy; the one that empties the set unloads
 * the scene.
 */
namespace Tarnel;

/// <summary>A handle on a scene that stays loaded as long as any handle is left.</summary>
public sealed class SceneBackground : IBackground
{
    private readonly SceneAssetLoader _loader;

    private SceneBackground(SceneAssetLoader loader, HashSet<IBackground> handlers)
    {
        (_loader, HandlerCollection) = (loader, handlers);
        handlers.Add(this);
    }

    public HashSet<IBackground> HandlerCollection { get; }

    public static SceneBackground Instantiate(SceneAssetLoader sceneAssetLoader) => new(sceneAssetLoader, []);

    public IBackground Clone() => new SceneBackground(_loader, HandlerCollection);

    public void Destroy()
    {
        // A second Destroy of one handle only logs.
        if (!HandlerCollection.Remove(this))
            DefaultLogger.LogError($"Multiple registration: {nameof(SceneBackground)}");
        else if (HandlerCollection.Count == 0)
            _loader.Unload();
    }
}
