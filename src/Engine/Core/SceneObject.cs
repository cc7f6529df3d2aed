using System.Diagnostics.CodeAnalysis;

namespace Tarnel.Engine;

/// <summary>A node of the scene: a place in the world with children and components.</summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];
    private readonly List<SceneObject> _children = [];
    private bool _activeSelf = true;
    private Clock? _clock;
    private CancellationTokenSource? _destruction;

    /// <summary>Makes an object in space, under a parent or at the top of the active scene.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, parent, new Transform())
    {
    }

    private SceneObject(string name, SceneObject? parent, Transform transform)
    {
        World = parent?.World ?? World.Current;
        Name = name;
        Transform = transform;
        transform.Attach(this);
        Layer = parent?.Layer ?? 0;
        if (parent is null) Scene = World.Scenes.Active;
        Link(parent);
        IsActive = parent?.IsActive ?? true;
        if (parent?.CanUse() == false) Destroy();
    }

    /// <summary>Makes an object with a rectangle, for the user interface.</summary>
    public static SceneObject CreateRect(string name, SceneObject? parent = null) =>
        new(name, parent, new RectTransform());

    public World World { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public Transform Transform { get; }

    /// <summary>The rectangle of an object of the user interface.</summary>
    public RectTransform Rect =>
        Transform as RectTransform ?? throw new InvalidOperationException($"{Path} has no rectangle");

    public SceneObject? Parent { get; private set; }

    /// <summary>The scene that it goes with; that of its topmost ancestor.</summary>
    public Scene Scene
    {
        get => Parent?.Scene ?? field!;
        private set;
    } = null!;

    public IReadOnlyList<SceneObject> Children => _children;
    public IReadOnlyList<Component> Components => _components;
    public bool IsDestroyed { get; private set; }

    /// <summary>Whether it and all its ancestors are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Its own switch.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value || !CanUse()) return;
            _activeSelf = value;
            Parent?.Transform.ChildrenChanged();
            ApplyActive();
        }
    }

    /// <summary>The clock that it follows: its own, or its parent's.</summary>
    [AllowNull]
    public Clock Clock
    {
        get => _clock ?? Parent?.Clock ?? World.Clock;
        set => _clock = value;
    }

    internal bool HasOwnClock => _clock is not null;

    /// <summary>Cancelled when it is destroyed: pass it to whatever should end with the object.</summary>
    public CancellationToken Lifetime
    {
        get
        {
            if (IsDestroyed) return new CancellationToken(true);
            return (_destruction ??= new CancellationTokenSource()).Token;
        }
    }

    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[to] == this) return;
            siblings.Remove(this);
            siblings.Insert(to, this);
            Parent?.Transform.ChildrenChanged();
            NotifyBelowChanged(Parent);
        }
    }

    private List<SceneObject> Siblings => Parent?._children ?? Scene.Objects;

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component whose fields are set before it is created.</summary>
    public T Add<T>(Action<T> configure) where T : Component, new()
    {
        var component = new T();
        configure(component);
        return Add(component);
    }

    public T Add<T>(T component) where T : Component
    {
        component.Attach(this, World.Objects.NextId());
        if (!CanUse())
        {
            component.DestroyNow();
            return component;
        }
        _components.Add(component);
        Transform.ComponentChanged(component);
        component.Refresh();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found) return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest component of that type on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>Whether it is that object or stands somewhere below it.</summary>
    public bool IsWithin(SceneObject? whole)
    {
        var at = this;
        while (at is not null && at != whole) at = at.Parent;
        return at is not null;
    }

    /// <summary>
    /// All components of that type on this object and below it, parents first; hidden objects included.
    /// </summary>
    public IEnumerable<T> GetBelow<T>() where T : class
    {
        // Without one enumerator in another: that would cost as much more as the tree is deep.
        Stack<SceneObject>? ahead = null;
        for (var at = this; at is not null; at = ahead is { Count: > 0 } ? ahead.Pop() : null)
        {
            foreach (var component in at._components)
            {
                if (component is T found) yield return found;
            }
            for (var i = at._children.Count - 1; i >= 0; i--) (ahead ??= new()).Push(at._children[i]);
        }
    }

    /// <summary>Puts it and all below it on a layer.</summary>
    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        foreach (var child in _children) child.SetLayerRecursively(layer);
    }

    /// <summary>The object at a path of names below this one, such as "Body/Title".</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at._children.Find(c => c.Name == name);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>The first object of that name at any depth below this one.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name) return child;
            if (child.FindDeep(name) is { } found) return found;
        }
        return null;
    }

    /// <summary>
    /// The object at a path below this one; in space, a single name is found at any depth, as in a skeleton.
    /// </summary>
    internal SceneObject? FindPart(string path) => Find(path) ?? (Transform is RectTransform ? null : FindDeep(path));

    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        if (!CanUse() || parent == Parent) return;
        for (var at = parent; at is not null; at = at.Parent)
        {
            if (at == this) throw new InvalidOperationException($"{Path} can't stand below itself");
        }
        var place = keepWorldPlace ? Transform.WorldMatrix : default;
        var scene = Scene;
        Siblings.Remove(this);
        Parent?.Transform.ChildrenChanged();
        NotifyBelowChanged(Parent);
        Scene = scene;
        Link(parent);
        Transform.ParentChanged();
        NotifyBelowChanged(parent);
        Transform.Invalidate();
        if (keepWorldPlace) Transform.WorldMatrix = place;
        ApplyActive();
    }

    /// <summary>Moves it to the top of another scene, for instance the one that outlives scene changes.</summary>
    public void MoveTo(Scene scene)
    {
        SetParent(null);
        Scene.Objects.Remove(this);
        Scene = scene;
        scene.Objects.Add(this);
    }

    /// <summary>Removes it, with all below it, at the end of the frame.</summary>
    public void Destroy()
    {
        if (!IsDestroyed) World.Objects.DestroyLater(this);
    }

    /// <summary>Removes it, with all below it, inside this call.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        _activeSelf = false;
        ApplyActive();
        foreach (var child in _children.ToArray()) child.DestroyNow();
        foreach (var component in _components.ToArray()) component.DestroyNow();
        IsDestroyed = true;
        Siblings.Remove(this);
        Parent?.Transform.ChildrenChanged();
        _destruction?.Cancel();
        World.ForgetReports(this);
        // The frame loop drops the components of what is gone when the frame ends.
        World.Objects.DestroyLater(this);
    }

    public override string ToString() => Path;

    internal void NotifyMoved()
    {
        foreach (var component in _components)
        {
            if (component is IMoved moved) moved.OnMoved();
        }
        foreach (var child in _children) child.Transform.Invalidate();
    }

    private static void NotifyBelowChanged(SceneObject? from)
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            foreach (var component in at._components)
            {
                if (component is IBelowChanged observer) observer.OnBelowChanged();
            }
        }
    }

    internal void Remove(Component component)
    {
        component.DestroyNow();
        _components.Remove(component);
        Transform.ComponentChanged(component);
    }

    private void Link(SceneObject? parent)
    {
        Parent = parent;
        Siblings.Add(this);
        parent?.Transform.ChildrenChanged();
    }

    private void ApplyActive()
    {
        var active = _activeSelf && (Parent?.IsActive ?? true);
        if (active == IsActive) return;
        IsActive = active;
        using (var components = new Snapshot<Component>(_components))
        {
            foreach (var component in components.Items) component.Refresh();
        }
        // A component may have switched the object back, or moved its children.
        if (IsActive != active) return;
        using var children = new Snapshot<SceneObject>(_children);
        foreach (var child in children.Items)
        {
            if (child.Parent == this) child.ApplyActive();
        }
    }

    private bool CanUse()
    {
        if (IsDestroyed) Log.Warning($"{Path} is destroyed; the call does nothing");
        return !IsDestroyed;
    }

    /// <summary>A list as it is now, in a borrowed array: pooled things are switched many times a frame.</summary>
    private readonly ref struct Snapshot<T>
    {
        private readonly T[] _borrowed;

        public Snapshot(List<T> list)
        {
            list.CopyTo(_borrowed = System.Buffers.ArrayPool<T>.Shared.Rent(list.Count));
            Items = _borrowed.AsSpan(0, list.Count);
        }

        public ReadOnlySpan<T> Items { get; }

        public void Dispose() => System.Buffers.ArrayPool<T>.Shared.Return(_borrowed, clearArray: true);
    }
}
