namespace Tarnel.Battle;

/// <summary>
/// Holds all that a quest needs from before its first frame until the player leaves the battle, so that no stage, no
/// retry and no summons waits for a file.
/// </summary>
public sealed partial class BattleCache
{
    private const string CommonCueSheet = "se_battle_common", VfxManagerAddress = "battle/VfxManager";
    private const int Ready = 100;

    /// <summary>In the order of loading, each with the progress that is reported before it.</summary>
    private static readonly (Type Kind, int Progress)[] Steps =
        [(typeof(Template), 10), (typeof(Timeline), 30), (typeof(AIAsset), 50), (typeof(AIRange), 60)];

    private readonly Dictionary<(Type Kind, string Path), Entry> _entries = [];
    private readonly HashSet<string> _cueSheetNames = [];
    private int _assetLoadInfo;

    public static BattleCache Instance => World.Current.Only<BattleCache>();

    public bool IsAssetReady => _assetLoadInfo >= Ready;

    /// <summary>Makes a unit, with all its services filled in.</summary>
    public static T Create<T>(Template template, SceneObject holder, Vector3 position) where T : Component
    {
        var made = template.Create(holder, root =>
        {
            root.Transform.Position = position;
            GameServices.Get<Container>().InjectTree(root);
        });
        return made.Get<T>() ?? throw new InvalidOperationException($"{template} has no {typeof(T).Name}");
    }

    /// <summary>Notes what the party and the enemies of all stages need; it loads nothing.</summary>
    public void SetupLoadData(UserInfo userInfo)
    {
        _assetLoadInfo = 0;
        foreach (var member in userInfo.currentPartyInfo.teams.SelectMany(team => team.ValidMembers))
            Setup(member.Data);
        var placements = (userInfo.currentQuestInfo.QuestEnemies ?? []).SelectMany(stage => stage.stageEnemyDatas);
        foreach (var place in placements.DistinctBy(place => place.enemyId))
        {
            if (BattleMaster.Instance.GetEnemyData(place.enemyId, place.level) is { } enemy) Setup(enemy);
        }
    }

    public void Setup(CharacterData character)
    {
        Register<AIAsset>(character.NpcAiAssetPath);
        Register<AIAsset>(character.AutoAiAssetPath);
        Register<AIRange>(character.RangeAiAssetPath);
        Register<Template>(character.AssetPath);
        SetupSound(character.VoiceCueSheet, character.SeCueSheet);
    }

    public void Setup(EnemyData enemy)
    {
        Register<Template>(enemy.AssetPath);
        Register<AIAsset>(enemy.AiAssetPath);
        foreach (var path in enemy.TimelineData.GetOverrideTimelinePaths(enemy)) Register<Timeline>(path);
        SetupSound(enemy.VoiceCueSheet, enemy.SeCueSheet);
    }

    public void SetupSound(params IEnumerable<string> cueSheetNames) =>
        _cueSheetNames.UnionWith(cueSheetNames.Where(name => name != ""));

    /// <summary>Loads all that was noted. It stops at the first failure.</summary>
    /// <param name="callback">Gets the progress, from 0 to 100.</param>
    public async Task StartAssetLoad(Action<int>? callback = null)
    {
        Report(0);
        await LoadBattleUI();
        foreach (var (kind, progress) in Steps)
        {
            Report(progress);
            await Task.WhenAll(
                [.. _entries.Where(noted => noted.Key.Kind == kind).ToArray().Select(e => e.Value.Load())]);
        }
        RequireTimelines();
        Report(70);
        await LoadVfx();
        Report(80);
        await LoadSound();
        Report(Ready);

        void Report(int progress)
        {
            _assetLoadInfo = progress;
            callback?.Invoke(progress);
        }
    }

    public Task LoadSound()
    {
        SetupSound(CommonCueSheet);
        return SoundManager.Instance.PreLoadAsync([.. _cueSheetNames]);
    }

    /// <summary>Loads it, unless it is there already.</summary>
    public async Task<T> LoadAsync<T>(string path) where T : class
    {
        var isKnown = _entries.ContainsKey((typeof(T), path));
        BattleLogger.Log($"[{nameof(BattleCache)}] {(isKnown ? "Hit" : "New")} Cache:{path}");
        var entry = Register<T>(path);
        await entry.Load();
        return ((PrimitiveAssetLoader<T>)entry.Loader).asset ?? throw new OperationCanceledException();
    }

    /// <summary>Null unless it has been loaded.</summary>
    public T? Find<T>(string path) where T : class =>
        (_entries.GetValueOrDefault((typeof(T), path))?.Loader as PrimitiveAssetLoader<T>)?.asset;

    public void Release()
    {
        _assetLoadInfo = 0;
        DestroyViews();
        if (VfxManager.Instance is { } effects) effects.Object.DestroyNow();

        // It has outlasted the stages that it came with, and would show other pictures in the place of its own.
        if (UIBattleController.Instance is { } hud) hud.Object.DestroyNow();
        SoundManager.Instance.UnloadPreloadSound([.. _cueSheetNames]);
        _cueSheetNames.Clear();
        Entry[] held = [.. _entries.Values];
        _entries.Clear();
        foreach (var entry in held) entry.Loader.ForceUnload();
        World.Current.Sprites.DropIdle();
    }

    /// <summary>A template loads without the assets that it lacks, but a unit without timelines can't fight.</summary>
    private void RequireTimelines()
    {
        foreach (var (kind, path) in _entries.Keys)
        {
            if (kind != typeof(Template) || Find<Template>(path) is not { } template) continue;
            if (template.Root.GetBelow<TimelineAnimator>().FirstOrDefault() is { Source: null }
                && template.Root.Get<Fighter>() is not null)
                throw new InvalidOperationException($"{path} has no timelines");
        }
    }

    private async Task LoadVfx()
    {
        var template = await LoadAsync<Template>(VfxManagerAddress);
        var effects = VfxManager.Instance ?? template.Create().Get<VfxManager>()!;
        if (!effects.IsReady) await effects.LoadWithPreload();
    }

    private Entry Register<T>(string path) where T : class
    {
        if (_entries.TryGetValue((typeof(T), path), out var known)) return known;
        var loader = PrimitiveAssetLoader<T>.Instantiate(path);
        return _entries[(typeof(T), path)] = new(loader, loader.UseAsync);
    }

    private sealed class Entry(IAssetLoader loader, Func<Task> use)
    {
        private Task? _load;

        public IAssetLoader Loader => loader;

        public Task Load() => _load = _load is null or { IsFaulted: true } or { IsCanceled: true } ? use() : _load;
    }
}
