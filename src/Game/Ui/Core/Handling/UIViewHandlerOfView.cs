namespace VkoUI;

/// <summary>Holds one view on the screen: makes it, fades it and frees it.</summary>
public sealed partial class UIViewHandler<T> : UIViewHandler, IBackground where T : UIClassBase
{
    private static readonly string Name = typeof(T).Name;

    private readonly bool _isBorrowed;
    private UIAssetLoader<T>? _loader;
    private Task? _setup;
    private T? _view;
    private int? _siblingIndex;

    /// <summary>A handler for a view that another one owns: destroying it leaves the view alone.</summary>
    public UIViewHandler(T view) : this(view, [], isBorrowed: true) { }

    private UIViewHandler(T? view, HashSet<IBackground> handlers, bool isBorrowed = false)
    {
        (_view, _isBorrowed) = (view, isBorrowed);
        HandlerCollection = handlers;
        handlers.Add(this);
    }

    /// <summary>The view. It is absent before a set-up has ended and after the handler was destroyed.</summary>
    public T view => _view!;

    public bool HasView => _view.Exists();

    public HashSet<IBackground> HandlerCollection { get; }

    /// <summary>Makes a view from a loaded template, which stays loaded as long as the view is there.</summary>
    public static UIViewHandler<T> Instantiate(Template original, Canvas canvas) => new(Create(original, canvas), []);

    /// <summary>A handler without a view, for <see cref="Setup"/>.</summary>
    public static UIViewHandler<T> Get() => new(null, []);

    /// <summary>
    /// Loads the view and makes it, hidden. Fails as the load does; cancelled where the handler goes first.
    /// </summary>
    public Task Setup(Canvas canvas) => _setup is { IsCompleted: false } ? _setup : _setup = SetupAsync(canvas);

    /// <summary>Draws it over the other views of its canvas.</summary>
    public void MoveFront() => MoveTo(_ => int.MaxValue);

    /// <summary>Puts it back to where it stood before it was first moved.</summary>
    public void MoveDefault() => MoveTo(remembered => remembered);

    public IBackground Clone()
    {
        LogVerbose($"UIViewHandler View参照値をインクリメント Type : {Name}, Count : {HandlerCollection.Count + 1}");
        return new UIViewHandler<T>(_view, HandlerCollection, _isBorrowed) { _loader = _loader };
    }

    public override void Destroy()
    {
        Holders = Math.Max(0, Holders - 1);
        if (UIViewPool.Keeps(this))
        {
            LogVerbose($"[{nameof(UIViewHandler)}] キャッシュ対象なので破棄せず：{Name}({HandlerCollection.Count})");
            FadeOut(0);
            return;
        }
        if (Holders > 0) return;
        if (!HandlerCollection.Remove(this))
        {
            DefaultLogger.LogWarning($"多重開放 Type : {Name}");
            return;
        }

        LogVerbose($"UIViewHandler View参照値をデクリメント. Type : {Name}, Count : {HandlerCollection.Count}");
        if (HandlerCollection.Count > 0 || _isBorrowed) return;
        DestroyView();
        UnloadLoader();
    }

    public override void DestroyView()
    {
        if (HasView)
        {
            UILogger.Log($"[{nameof(UIViewHandler)}] DestroyView from Canvas : {Name}");
            view.Object.Destroy();
        }
        (_view, currentState) = (null, State.Destroy);
        EndFade();
    }

    public override void UnloadLoader()
    {
        var loader = _loader;
        (_loader, currentState) = (null, State.Destroy);
        if (loader is null) return;
        loader.Unload();
        LogVerbose($"UIViewHandler Viewに対応するリソースをUnloadしました : {Name}");
    }

    private static T Create(Template original, Canvas canvas)
    {
        if (original.Root.Get<T>() is null)
            throw new InvalidOperationException($"The root of {original} must be <{Name}>");

        // On a canvas of its own, a change in the view costs the others nothing.
        var made = original.Create(canvas.Object, root => root.GetOrAdd<Canvas>()).Get<T>()!;

        // Only the handler destroys it.
        made.SetObjectDestroyAction(removed => removed?.Invoke());
        return made;
    }

    private async Task SetupAsync(Canvas canvas)
    {
        DefaultLogger.Log($"[UIViewPool] Setup　Start:{Name}");
        if (!HasView)
        {
            _loader ??= UIAssetLoader<T>.Instantiate();
            currentState = State.Loading;
            try
            {
                if (_loader.asset is null) LogVerbose($"[UIViewPool] Setup　LoadAsync Start:{Name}");
                var template = _loader.asset ?? await _loader.LoadAsync();
                LogVerbose($"[UIViewPool] Setup　Instantiate:{Name}");
                _view = Create(template, canvas);
            }
            catch
            {
                currentState = State.Destroy;
                throw;
            }
        }
        FadeOut(0);
        DefaultLogger.Log($"[UIViewPool] Setup　End:{Name}");
    }

    private void MoveTo(Func<int, int> place)
    {
        if (HasView) view.Object.SiblingIndex = place(_siblingIndex ??= view.Object.SiblingIndex);
    }
}
