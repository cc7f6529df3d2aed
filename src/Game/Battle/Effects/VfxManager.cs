/*
 * Plays, triggers, stops and times effects on behalf of their controllers. Loading fills a loader
 * for each template address, and PoolOf makes a row's pool once its template is there. PlayVfx
 * rents from that pool through a new Vfx, or joins a Unique one already running, and keeps it in
 * the playing list, which the other calls search by effect and controller. Update advances that
 * list and drops what has finished. One manager lasts across scenes; a second one destroys itself
 * on creation.
 */
namespace Tarnel.Battle;

/// <summary>
/// Turns the rows of the effect table into playing effects, from a pool for each. It outlasts the stages of a run.
/// </summary>
public sealed partial class VfxManager : StaticBehaviour<VfxManager>, IUpdate
{
    private const string Folder = "effects/";

    /// <summary>So many times a unit shows one effect at once. Further ones wouldn't be seen, and cost as much.</summary>
    private const int MostAlike = 30;

    /// <summary>
    /// Keyed by address, since rows may share a template; the pools are keyed by row, since each
    /// applies its row's draw layer.
    /// </summary>
    private readonly Dictionary<string, PrimitiveAssetLoader<Template>> _loaders = [];
    private readonly Dictionary<long, KVFXInstancePool> _pools = [];
    private readonly List<Vfx> _playing = [];
    private bool _isLasting;

    /// <summary>Holds the times after which effects end; the effects themselves follow their clock.</summary>
    public bool Paused { get; set; }

    public bool IsStart { get; private set; }
    public bool IsReady { get; private set; }
    public IReadOnlyList<Vfx> Playing => _playing;
    [Spare] public IReadOnlyDictionary<long, KVFXInstancePool> KVFXInstancePoolMap => _pools;

    private static Masters Masters => GameServices.Get<Masters>();

    /// <summary>A template that is missing is logged, and its effect is never seen.</summary>
    public Task Load() => Task.WhenAll(Masters.Effect.DataList.Select(row => LoadTemplate(row.Template!)).ToArray());

    /// <summary>Only these; rows that don't exist are passed over.</summary>
    public Task Load(IEnumerable<long> ids) =>
        Task.WhenAll([.. ids.Select(id => Masters.Effect.Find(id)?.Template).OfType<string>().Select(LoadTemplate)]);

    public async Task LoadWithPreload()
    {
        await Load();
        // The manager may have been destroyed during the wait, and pools made now would hang under
        // a dead object.
        if (IsDestroyed) return;
        PreloadAll();
        IsReady = true;
    }

    public void PreloadAll()
    {
        // Called for its side effect of making and filling a missing pool; rows without a loaded
        // template are passed over.
        foreach (var row in Masters.Effect.DataList) PoolOf(row);
    }

    public Vfx? PlayVfx(EffectController? controller, long effectMasterId, bool isTimelineEffect = false)
    {
        if (!controller.Exists()) return Refuse("[playVfx] not found EffectController component");
        if (Masters.Effect.Find(effectMasterId) is not { } row)
            return Refuse($"[playVfx] not found effectMasterId:{effectMasterId}");
        // Find also matches a World row for whoever asks, so a Unique World effect is shared
        // between controllers, while any other Unique effect is found only by a controller that
        // already plays it.
        var vfx = row.Unique ? Find(controller, effectMasterId) : null;
        if (vfx is null)
        {
            // Comes before the exclusive stop, so that an effect turned away at the limit doesn't
            // end those that play.
            if (HasEnough(controller, effectMasterId)) return null;
            if (row.Exclusive) StopExclusiveVfxAll(controller);
            if (PoolOf(row) is not { } pool) return Refuse($"[playVfx] not loaded effectMasterId:{effectMasterId}");
            _playing.Add(vfx = new Vfx(row, pool, isTimelineEffect));
        }
        vfx.Play(controller);
        return vfx;
    }

    /// <summary>
    /// Reaches only the first match in the list, whereas ReserveForceDestroyVfx goes through all of
    /// them.
    /// </summary>
    public void TriggerVfx(EffectController controller, long effectMasterId, string? triggerName) =>
        Find(controller, effectMasterId)?.Trigger(triggerName);

    public void TriggerVfx(EffectController controller, long effectMasterId, int triggerId) =>
        Find(controller, effectMasterId)?.Trigger(triggerId);

    public void StopVfx(EffectController controller, long effectMasterId, bool destroy) =>
        Stop(controller, destroy, effectMasterId, static (vfx, id) => vfx.VfxData.MasterEffectId == id);

    public void StopVfxAll(EffectController controller, bool destroy) =>
        Stop(controller, destroy, 0, static (_, _) => true);

    public void StopExclusiveVfxAll(EffectController controller) =>
        Stop(controller, destroy: true, 0, static (vfx, _) => vfx.VfxData.Exclusive);

    public void StopTimelineVfxAll(EffectController controller) =>
        Stop(controller, destroy: true, 0, static (vfx, _) => vfx.IsTimelineEffect);

    /// <summary>Of a timeline that was cut off before it could end them.</summary>
    public void StopEndlessTimelineVfx(EffectController controller) =>
        Stop(controller, destroy: true, 0, static (vfx, _) => vfx is { IsTimelineEffect: true, DestroyTime: 0 });

    public void ReserveForceDestroyVfx(EffectController controller, long effectMasterId, float seconds)
    {
        foreach (var vfx in _playing)
        {
            if (vfx.Is(effectMasterId) && vfx.BelongsTo(controller)) vfx.ReserveDestroy(seconds);
        }
    }

    public void ReplayVfx(EffectController controller, long effectMasterId)
    {
        // A stop without destroying leaves the effect in the list, but without that controller, so
        // one with no controllers is taken up again before a new one is made.
        var known = _playing.Find(
            vfx => vfx.Is(effectMasterId) && (vfx.BelongsTo(controller) || vfx.References.Count == 0));
        if (known is null) PlayVfx(controller, effectMasterId);
        else known.Play(controller);
    }

    public void CleanUp()
    {
        // Effects go back to their pools first, so that the shrink covers them too.
        foreach (var vfx in _playing) vfx.ForceDestroy();
        _playing.Clear();
        foreach (var pool in _pools.Values) pool.Shrink();
    }

    /// <summary>The pools go with their templates, so that nothing is made from what was let go.</summary>
    public void Unload()
    {
        CleanUp();
        foreach (var pool in _pools.Values) pool.Dispose();
        foreach (var loader in _loaders.Values) loader.ForceUnload();
        _pools.Clear();
        _loaders.Clear();
        IsReady = false;
    }

    public void Update()
    {
        if (Paused) return;
        var delta = Object.Clock.Delta;
        // Backwards, as removing an entry shifts only those after it, which have already been
        // visited.
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            if (!_playing[i].Advance(delta)) _playing.RemoveAt(i);
        }
    }

    protected override void OnCreate()
    {
        // A second manager leaves before base.OnCreate and without _isLasting, so its OnDestroy
        // skips both the unloading and the base call.
        if (World.Scenes.All<VfxManager>().Any(other => other._isLasting))
        {
            Object.Destroy();
            return;
        }
        base.OnCreate();
        _isLasting = true;
        Object.SetParent(null);
        Object.MoveTo(World.Scenes.Lasting);
        Object.Clock = BattleClocks.Root;
    }

    protected override void OnStart() => IsStart = true;

    protected override void OnDestroy()
    {
        if (!_isLasting) return;
        Unload();
        base.OnDestroy();
    }

    private bool HasEnough(EffectController controller, long effectMasterId)
    {
        // Fewer than 30 effects in all can't hold 30 alike: with 29 playing, the answer is false
        // without counting.
        if (_playing.Count < MostAlike) return false;
        var count = 0;
        foreach (var vfx in _playing)
        {
            if (vfx.Is(effectMasterId) && vfx.References.Contains(controller)) count++;
        }
        return count >= MostAlike;
    }

    private static Vfx? Refuse(string why)
    {
        Log.Info(why);
        return null;
    }

    private async Task LoadTemplate(string address)
    {
        if (_loaders.ContainsKey(address)) return;
        // Entered before the wait, so that rows with the same address start a single load. A
        // loader that failed stays entered as well, and its address isn't tried again until Unload
        // clears the map.
        var loader = _loaders[address] = PrimitiveAssetLoader<Template>.Instantiate(Folder + address);
        try
        {
            await loader.UseAsync();
        }
        catch (AssetLoadException e)
        {
            Log.Warning(e.Message);
        }
    }

    private KVFXInstancePool? PoolOf(MasterEffect row)
    {
        if (_pools.TryGetValue(row.MasterEffectId, out var pool)) return pool;
        // The null isn't stored, so a later call can still make the pool once the template has
        // arrived.
        if (_loaders.GetValueOrDefault(row.Template!)?.asset is not { } template) return null;
        _pools[row.MasterEffectId] = pool = new KVFXInstancePool(Object, template, row);
        pool.Preload();
        return pool;
    }

    private Vfx? Find(EffectController controller, long effectMasterId)
    {
        foreach (var vfx in _playing)
        {
            if (vfx.Is(effectMasterId) && vfx.BelongsTo(controller)) return vfx;
        }
        return null;
    }

    private void Stop(EffectController controller, bool destroy, long id, Func<Vfx, long, bool> isMeant)
    {
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            var vfx = _playing[i];
            if (!isMeant(vfx, id) || !vfx.BelongsTo(controller)) continue;
            // Set before Stop, which reads it. With true, the instance goes back to its pool and
            // the entry leaves the list; with false, or while a Unique effect has other
            // controllers, the entry stays.
            vfx.Destroy = destroy;
            if (vfx.Stop(controller)) _playing.RemoveAt(i);
        }
    }
}
