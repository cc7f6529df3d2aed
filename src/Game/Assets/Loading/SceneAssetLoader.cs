namespace Tarnel;

public enum LoadSceneMode
{
    /// <summary>The scene takes the place of all that are open.</summary>
    Single,

    /// <summary>It joins them, and the active scene stays what it is.</summary>
    Additive,
}

/// <summary>Opens the document "stages/Name" as a scene of that name, and closes it at the unload.</summary>
public sealed class SceneAssetLoader : IAssetLoader<Scene>
{
    private readonly string _sceneName;
    private readonly LoadSceneMode _mode;
    private readonly PrimitiveAssetLoader<Template> _document;
    private Scene? _scene;

    private SceneAssetLoader(string sceneName, LoadSceneMode mode)
    {
        (_sceneName, _mode) = (sceneName, mode);
        _document = PrimitiveAssetLoader<Template>.Instantiate($"stages/{sceneName}");
    }

    /// <summary>Set before the load, it fills the scene's components before they are created.</summary>
    public Container? containerSceneLoader { get; set; }

    public bool running => _document.running;
    public float progress => _document.progress;

    /// <summary>Null too when another scene has taken its place.</summary>
    public Scene? asset => _scene is not null && World.Current.Scenes.Loaded.Contains(_scene) ? _scene : null;

    public static SceneAssetLoader Instantiate(string sceneName, LoadSceneMode mode) => new(sceneName, mode);

    public async Task<Scene> UseAsync()
    {
        var document = await _document.UseAsync();
        return asset ?? Open(document);
    }

    public void Unload()
    {
        AssetLoadObserver.GetInstance().RemoveLoader(this);
        if (asset is { } scene) World.Current.Scenes.Close(scene);
        _scene = null;
        _document.ForceUnload();
        AssetLoadLogger.Log($"シーンアセットアンロード成功 : {_sceneName}");
    }

    public void ForceUnload() => Unload();

    private Scene Open(Template document)
    {
        AssetLoadObserver.GetInstance().AddLoader(_document.FilePath, this);
        var scenes = World.Current.Scenes;
        var active = scenes.Active;
        var scene = _scene = scenes.Open(_sceneName, add: _mode == LoadSceneMode.Additive);
        try
        {
            document.Create(prepare: root => containerSceneLoader?.InjectTree(root));
        }
        finally
        {
            if (_mode == LoadSceneMode.Additive) scenes.Activate(active);
        }
        return scene;
    }
}
