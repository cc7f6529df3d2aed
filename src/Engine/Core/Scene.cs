namespace Tarnel.Engine;

/// <summary>Objects that come and go together.</summary>
public sealed class Scene(string name)
{
    internal List<SceneObject> Objects { get; } = [];

    public string Name { get; } = name;
    public IReadOnlyList<SceneObject> Roots => Objects;

    /// <summary>Removes all its objects at once.</summary>
    public void Clear()
    {
        foreach (var root in Objects.ToArray()) root.DestroyNow();
    }
}

/// <summary>The scenes of a world. New objects go to the active one; the lasting one outlives scene changes.</summary>
public sealed class SceneSet
{
    private readonly List<Scene> _loaded;

    internal SceneSet(World _)
    {
        Active = new Scene("Start");
        Lasting = new Scene("Lasting");
        _loaded = [Lasting, Active];
    }

    public Scene Active { get; private set; }
    public Scene Lasting { get; }
    public IReadOnlyList<Scene> Loaded => _loaded;

    /// <summary>Opens an empty scene and makes it the active one; the others go, unless it is added to them.</summary>
    public Scene Open(string name, bool add = false)
    {
        if (!add)
        {
            foreach (var scene in _loaded.Where(s => s != Lasting).ToArray()) Close(scene);
        }
        Active = new Scene(name);
        _loaded.Add(Active);
        return Active;
    }

    public void Close(Scene scene)
    {
        if (scene == Lasting) throw new InvalidOperationException("The lasting scene can't be closed");
        scene.Clear();
        _loaded.Remove(scene);
        if (scene == Active) Active = _loaded[^1];
    }

    public void Activate(Scene scene) => Active = scene;

    /// <summary>The first object of that name in any scene.</summary>
    public SceneObject? Find(string name) =>
        _loaded.SelectMany(s => s.Roots)
            .Select(r => r.Name == name ? r : r.FindDeep(name)).FirstOrDefault(o => o is not null);

    /// <summary>All components of that type, hidden objects included.</summary>
    public IEnumerable<T> All<T>() where T : class => _loaded.SelectMany(s => s.Roots).SelectMany(r => r.GetBelow<T>());

    internal void DestroyAll()
    {
        // What is destroyed may close a scene.
        foreach (var scene in _loaded.ToArray()) scene.Clear();
    }
}
