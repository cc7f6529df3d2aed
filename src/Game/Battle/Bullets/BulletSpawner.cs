/*
 * Takes a battle's bullets from their rows to the field, in steps that depend on one another. Load
 * fills the loaders, and from their templates Preload, or Rent on first use, builds one pool for
 * each id. Spawn rents a bullet, binds and places it and puts it on the danger list, which the
 * danger searches walk; Fire also shoots it. A finished bullet goes back to its pool by its own
 * callback and leaves the list when that is next cleaned.
 */
namespace Tarnel.Battle;

/// <summary>Loads a battle's bullets, hands them out from their pools, and knows where those in use threaten.</summary>
public sealed class BulletSpawner : StaticBehaviour<BulletSpawner>
{
    public const long TutorialElementAttackBulletId = 10209306001091;

    private const float DangerMargin = 1;

    private readonly Dictionary<long, PrimitiveAssetLoader<BulletController>> _assetLoaders = [];
    private readonly Dictionary<long, BulletPool> _pools = [];
    /// <summary>
    /// Spawn alone adds to it, so a bullet taken straight from Rent is missing from Bullets, the
    /// danger searches and ForceFinishAll.
    /// </summary>
    private readonly List<BulletController> _dangerBulletList = [];

    public bool IsReady { get; private set; }

    [Spare] public IReadOnlyDictionary<long, BulletPool> BulletPoolMap => _pools;

    /// <summary>Those in use, the oldest first.</summary>
    public IReadOnlyList<BulletController> Bullets
    {
        get
        {
            // Reading cleans the list, and returns the live one: a later read or Spawn changes it
            // for whoever still holds it.
            _dangerBulletList.RemoveAll(static bullet => !bullet.IsInUse);
            return _dangerBulletList;
        }
    }

    private static MasterBulletContainer Rows => BattleMaster.Instance.MasterBulletContainer;

    /// <summary>Fails if a template is missing, or is no bullet.</summary>
    public Task Load(IEnumerable<long> bulletIds)
    {
        List<Task> loads = [];
        foreach (var row in bulletIds.Select(id => Rows.Find(id)).OfType<MasterBullet>())
        {
            var loader = PrimitiveAssetLoader<BulletController>.Instantiate(row.Template!);
            // An id that is registered already keeps its first loader, and the new one is never
            // started: 5, 5 and 7 start two loads.
            if (_assetLoaders.TryAdd(row.MasterBulletId, loader)) loads.Add(loader.UseAsync());
            else BulletLogger.LogFormat("[BulletSpawner] {0} はすでに登録されている", row.MasterBulletId);
        }
        BulletLogger.LogFormat("[BulletSpawner]ロードするバレットの数：{0}", _assetLoaders.Count);
        return Task.WhenAll(loads);
    }

    [Spare] public Task LoadAll() => Load(Rows.DataList.Select(row => row.MasterBulletId));

    public void Unload()
    {
        foreach (var loader in _assetLoaders.Values) loader.Unload();
        BulletLogger.LogFormat("[BulletSpawner]アンロードするバレットの数：{0}", _assetLoaders.Count);
        _assetLoaders.Clear();
    }

    /// <summary>
    /// The pools fill side by side, one bullet a frame each: pools of 3 and 5 take five frames
    /// together, not eight.
    /// </summary>
    public Task Preload(IEnumerable<long> bulletIds) =>
        Task.WhenAll([.. bulletIds.Select(id => Preload(id, Rows.Find(id)?.PoolCount ?? 0))]);

    /// <summary>
    /// The pool is in the map before it starts to fill, so that Rent can use it at once. An id that
    /// has a pool keeps it, with its first count.
    /// </summary>
    public Task Preload(long bulletId, int poolCount) =>
        !_pools.ContainsKey(bulletId) && _assetLoaders.GetValueOrDefault(bulletId)?.template is { } template
            ? (_pools[bulletId] = new BulletPool(Object, template, poolCount)).PreloadAsync()
            : Task.CompletedTask;

    /// <summary>One that is neither bound nor placed; none if its template isn't loaded.</summary>
    public BulletController? Rent(long bulletId, int poolCount)
    {
        if (_assetLoaders.GetValueOrDefault(bulletId)?.template is null) return null;
        // With a count of 3 the first bullet is made before Preload returns, and is the one rented
        // below; the others follow in later frames. With 0 the pool makes one on demand.
        if (!_pools.ContainsKey(bulletId)) Preload(bulletId, poolCount).Forget();
        return _pools[bulletId].Rent();
    }

    /// <summary>A bullet that is bound and placed, for the caller to shoot; none once the fight is over.</summary>
    public BulletController? Spawn(
        long bulletId, UnitController owner, Vector3 startPosition, Transform? target, AttributeType type)
    {
        if (BattleManager.Instance is not { IsWaveEnd: false } || Rows.Find(bulletId) is not { } row) return null;
        // The replacement must be loaded like any other bullet, or Rent gives none. If it has no
        // row, the wanted bullet stays.
        if (TutorialBattleManager.Instance is { ChangeTutorialElementAttack: true }
            && row.Name!.Contains("MagicSpecial", StringComparison.Ordinal))
            row = Rows.Find(TutorialElementAttackBulletId) ?? row;
        if (Rent(row.MasterBulletId, row.PoolCount) is not { } bullet)
        {
            DefaultLogger.LogError($"[BulletSpawner]ロードするバレットの数：{row.MasterBulletId} はロードされていません");
            return null;
        }
        // Before it is in use again, so that its last use leaves the list.
        _ = Bullets;
        bullet.Initialize(row, owner, type);
        bullet.SetStartPosition(startPosition);
        bullet.SetTargetTransform(target);
        _dangerBulletList.Add(bullet);
        return bullet;
    }

    /// <summary>Launches one at the owner's target.</summary>
    /// <param name="direction">In the world, in place of the shot's own.</param>
    public void Fire(BulletSignal shot, UnitController owner, Vector3 startPosition, Vector3? direction = null)
    {
        var id = UnitLabels.Bullet(owner, shot.BulletLabel, shot.BulletId);
        var target = owner.GetTargetColliderCenterTransform();
        if (Spawn(id, owner, startPosition, target, owner.AttackAttribute()) is not { } bullet) return;
        (bullet.HasImpactPointEffect, bullet.ImpactPointEffectScale) =
            (shot.HasImpactPointEffect, shot.ImpactPointEffectScale);
        // Before the shot, which may be over at once and then gives both back.
        if (owner is CharacterUnitController character)
        {
            bullet.IsEquipmentFollowBullet = shot.EquipmentFollowbullet;
            if (shot.EquipmentFollowbullet) character.EquipmentFollowBullet(bullet);
            foreach (var state in shot.IgnoreCommandUnitStates) character.AddIgnoreCommandUnitState(state);
        }
        // Only the shot's own direction is mirrored: for an owner that faces left, (1, 0, 0)
        // becomes (-1, 0, 0).
        bullet.Shot(direction ?? shot.Direction.Facing(owner.Direction));
    }

    public void ForceFinishAll()
    {
        // Walks a copy, because a spawn or another read of Bullets during a finish would change
        // the live list and break the loop.
        foreach (var bullet in Bullets.ToArray()) bullet.ForceFinish();
    }

    /// <summary>
    /// Gives the match that was spawned first, not the nearest.
    /// </summary>
    public BulletController? FindDangerTargetSignBullet(Vector3 pos)
    {
        foreach (var bullet in _dangerBulletList)
        {
            if (bullet.HitTestTargetSign(pos, DangerMargin)) return bullet;
        }
        return null;
    }

    public BulletController? FindDangerImpactPointBullet(Vector3 pos)
    {
        foreach (var bullet in _dangerBulletList)
        {
            if (bullet.HitTestImpactPoint(pos, DangerMargin)) return bullet;
        }
        return null;
    }

    public BulletController.HitInfo? FindDangerGroundAttackBullet(Vector3 pos)
    {
        foreach (var bullet in _dangerBulletList)
        {
            if (bullet.HitTestGroundAttackBullet(pos, DangerMargin) is { } hit) return hit;
        }
        return null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        IsReady = true;
    }

    protected override void OnDestroy()
    {
        Unload();
        base.OnDestroy();
    }
}
