namespace VkoUI;

/// <summary>
/// Where screens get their views. A few large ones that players move between are kept, hidden, for next time.
/// </summary>
public static class UIViewPool
{
    private static readonly string[] CachedViews =
    [
        "UIQuestEpisodeView", "UIQuestSelectionView", "UIQuestSortiePrepView", "UIQuestTransitionView",
        "UIPartyFormationView", "UIPartyBuildView", "UICharacterDetailsCardView", "UICharacterDetailsView",
        "UIEquipmentChangeView", "UIMemoryGemDetailsCardView", "UIMemoryGemDetailsView",
    ];

    /// <summary>Whether <see cref="AddView"/> keeps the views that are worth keeping.</summary>
    public static bool EnableUIViewPoolCache => Current.IsCacheOn;

    /// <summary>While it holds the cache can't be switched on.</summary>
    public static bool LowMemoryMode => Current.IsLowOnMemory;

    /// <summary>Asks the screen that prepares views to prepare all of them.</summary>
    public static bool NeedCreateFullCache => Current.NeedsFullCache;

    /// <summary>Whether that is asked for and would be kept.</summary>
    public static bool NeedsViewsAhead => EnableUIViewPoolCache && NeedCreateFullCache;

    private static State Current => World.Current.Only<State>();
    private static Dictionary<Type, UIViewHandler> Cache => Current.Handlers;

    public static void UIViewPoolCache(bool enable) => Current.IsCacheOn = enable && !LowMemoryMode;
    [Spare] public static void SetLowMemoryMode() => Current.IsLowOnMemory = true;
    public static void ResetLowMemoryMode() => Current.IsLowOnMemory = false;
    public static void SetNeedCreateFullCache() => Current.NeedsFullCache = true;
    public static void ResetNeedCreateFullCache() => Current.NeedsFullCache = false;

    public static bool IsCacheTarget(Type type) => CachedViews.Contains(type.Name);

    /// <summary>
    /// A handler with a view made from the template, on the default canvas unless another is given; or the one that is
    /// kept. A view of a class that is worth keeping begins hidden. Give it back with its Destroy.
    /// </summary>
    public static UIViewHandler<T> AddView<T>(Template original, Canvas? canvas = null) where T : UIClassBase
    {
        // One that is still being prepared has no view to hand out.
        if (Cache.GetValueOrDefault(typeof(T)) is not UIViewHandler<T> { HasView: true } handler)
        {
            handler = UIViewHandler<T>.Instantiate(original, canvas ?? CanvasContainer.GetDefaultUICanvas());
            if (IsCacheTarget(typeof(T))) handler.FadeOut(0);
            if (IsCacheTarget(typeof(T)) && EnableUIViewPoolCache && Cache.TryAdd(typeof(T), handler))
            {
                DefaultLogger.Log($"[UIViewPool] 新規キャッシュ:{typeof(T).Name}");
            }
        }
        handler.Holders++;
        return handler;
    }

    /// <summary>Has a view of the class ready, hidden, whether the cache is on or not.</summary>
    public static async Task CreateCache<T>(Canvas? canvas = null) where T : UIClassBase
    {
        if (Cache.GetValueOrDefault(typeof(T)) is not UIViewHandler<T> handler)
        {
            Cache[typeof(T)] = handler = UIViewHandler<T>.Get();
            DefaultLogger.Log($"[UIViewPool] 新規キャッシュ:{typeof(T).Name}");
        }
        if (!handler.HasView) await handler.Setup(canvas ?? CanvasContainer.GetDefaultUICanvas());
    }

    public static bool HasCache<T>() where T : UIClassBase => Cache.ContainsKey(typeof(T));

    public static UIViewHandler<T>? GetCache<T>() where T : UIClassBase
    {
        DefaultLogger.Log($"[UIViewPool] {(HasCache<T>() ? "キャッシュあり" : "Not Cache")}:{typeof(T).Name}");
        return Cache.GetValueOrDefault(typeof(T)) as UIViewHandler<T>;
    }

    /// <summary>Keeps nothing any more. Views that screens hold go when those give them back.</summary>
    [Spare] public static void ReleaseUnusedViews()
    {
        var kept = Cache.ToArray();
        Cache.Clear();
        foreach (var (type, handler) in kept)
        {
            DefaultLogger.Log($"[ReleaseUnusedViews] {(handler.Holders > 0 ? "使用中" : "未使用")}：{type.Name}");
            if (handler.Holders == 0) handler.Destroy();
        }
    }

    /// <summary>Destroys all views that are kept, held or not.</summary>
    public static void Release()
    {
        foreach (var type in Cache.Keys.ToArray()) DestroyViewHandler(type);
    }

    public static void DestroyViewHandler(Type type)
    {
        if (!Cache.Remove(type, out var handler)) return;
        handler.DestroyView();
        handler.UnloadLoader();
    }

    internal static bool Keeps(UIViewHandler handler) => Cache.ContainsValue(handler);

    private sealed class State
    {
        public readonly Dictionary<Type, UIViewHandler> Handlers = [];
        public bool IsCacheOn, IsLowOnMemory, NeedsFullCache;
    }
}
