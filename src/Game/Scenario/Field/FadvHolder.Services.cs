namespace Tarnel.Fadv;

/// <summary>One of the player's characters, as a guest in the square.</summary>
public sealed record FadvNpcData(
    long MasterCharacterId, long MasterIdentityId, string AssetPath, string HomeConversationPath, long RegisteredAt)
{
    public FadvNpcData(ModelCharacter model) : this(
        model.MasterCharacterId, model.MasterIdentityId, model.AssetPath, model.HomeConversationPath,
        model.RegisteredAt)
    {
    }
}

// What villagers, scripts and timelines ask of their field.
public sealed partial class FadvHolder
{
    private const long Day = 86_400;

    private readonly List<FadvNpcData> _fadvNpcDatas = [];
    private readonly Shaker _shaker = new();
    private VfxManager? _effects;
    private PrimitiveAssetLoader<Template>? _elements;

    /// <summary>Who is never drawn as a guest.</summary>
    [Field] public long[] ignoreRandomNpcIdentityIds { get; set; } = [];

    public IReadOnlyDictionary<long, ModelUserLinkLevel> UserLinkLevels { get; set; } =
        new Dictionary<long, ModelUserLinkLevel>();

    public IReadOnlyDictionary<long, UserQuestChapter> UserQuestChapters { get; set; } =
        new Dictionary<long, UserQuestChapter>();

    /// <summary>By the name of a villager's script: its talks and their priorities.</summary>
    public Dictionary<string, Dictionary<string, int>> NpcTalkPriority { get; } = [];

    /// <summary>Whether the edges of the picture are blurred.</summary>
    public bool DoF { get; private set; }

    /// <summary>Nobody is drawn twice, in whatever clothes.</summary>
    public FadvNpcData? GetRandomCharacter()
    {
        var scripts = LuaScriptManager.Instance;
        foreach (var ignored in ignoreRandomNpcIdentityIds) scripts.RemoveFadvNpcData(ignored);
        if (scripts.FadvNpcDatas.Count == 0) return null;
        var drawn = scripts.FadvNpcDatas[World.Current.Chance.Next(scripts.FadvNpcDatas.Count)];
        _fadvNpcDatas.Add(drawn);
        scripts.RemoveFadvNpcData(drawn.MasterIdentityId);
        return drawn;
    }

    /// <summary>-1 for somebody whom the player doesn't have.</summary>
    public int GetCharacterLinkLevel(long identityId) =>
        UserLinkLevels.GetValueOrDefault(identityId)?.CurrentReceivedLevel ?? -1;

    /// <summary>A talk opens at its level, and one with a limit closes there again.</summary>
    public IEnumerable<int> GetOpenTalkNumbers(long identityId, int linkLevel) =>
        from row in UserLinkLevels.GetValueOrDefault(identityId)?.MasterUserLinkLevels ?? []
        where linkLevel >= row.Level && row.OpenTalkNumber > 0
        where row.OpenTalkLimitLinkLevel < 1 || linkLevel < row.OpenTalkLimitLinkLevel
        select row.OpenTalkNumber;

    public bool IsCharacterOneDayFromRegister(long characterId) =>
        _fadvNpcDatas.Find(npc => npc.MasterCharacterId == characterId) is { } guest
        && DateTimeService.CurrentLocalTime().ToUnixTimeSeconds() - guest.RegisteredAt <= Day;

    /// <summary>Switches the blur of the edges on or off, where the field has a volume for it.</summary>
    public void OnDepthOfField()
    {
        if (Get<PostProcessVolume>() is { } volume) volume.Weight = (DoF = !DoF) ? 1 : 0;
    }

    public void SetVolumeWeight(float weight) => Get<PostProcessVolume>()?.Weight = Math.Clamp(weight, 0, 1);

    /// <summary>Loads effects of the fighters' motions, so that they show when they are due.</summary>
    public async Task LoadEffectsAsync(IEnumerable<long> ids)
    {
        if (ids.ToArray() is not { Length: > 0 } wanted) return;
        var effects = VfxManager.Instance;
        if (effects is null)
        {
            effects = _effects = new SceneObject(nameof(VfxManager)).Add<VfxManager>();
            effects.Object.Clock = Object.Clock;
        }
        await effects.Load(wanted);
    }

    public async Task LoadElementAsync(AttributeType element)
    {
        if (ElementManager.Instance is null)
        {
            // The battle before may have left its clocks standing, by which spirits live.
            BattleClocks.Root.Paused = BattleClocks.Controller.Paused = false;
            _elements = PrimitiveAssetLoader<Template>.Instantiate("battle/ElementManager");
            (await _elements.UseAsync()).Create(Object);
        }
        ElementManager.Instance?.Instantiate(element);
    }

    /// <summary>The battle that may have begun meanwhile keeps what it has loaded more into.</summary>
    protected override void OnDestroy()
    {
        _elements?.ForceUnload();
        if (_effects is { IsDestroyed: false, IsReady: false } effects) effects.Object.Destroy();
    }

    /// <param name="magnitude">In hundredths of a metre.</param>
    public void ShakeStage(float magnitude = 10, float frequency = 25, float duration = 1)
    {
        if (IsRunning && World.Scenes.Find(StageName) is { } stage)
            StartRoutine(_shaker.Shake([stage], magnitude / 100, frequency, duration));
    }
}
