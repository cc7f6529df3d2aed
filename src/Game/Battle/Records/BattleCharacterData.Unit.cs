namespace Tarnel.Battle;

public sealed partial class BattleCharacterData
{
    private AIAsset? _npcAi, _autoAi;
    private AIRange? _aiRange;

    public CharacterUnitController? Ctrl { get; private set; }
    public AIController? AICtrl { get; private set; }

    /// <summary>In co-op play, what joins its unit to its likenesses in the other players' games.</summary>
    public RemoteCharacterUnitController? RemoteCtrl { get; set; }

    public bool IsActiveInput { get; private set; }

    public int OriginHp => Ctrl?.Parameters?.MaxHp ?? 0;
    public int OriginMp => Ctrl?.Parameters?.MaxMp ?? 0;
    public int CurrentHp => Ctrl?.Parameters?.CurrentHp ?? 0;
    public int CurrentMp => Ctrl?.Parameters?.CurrentMp ?? 0;

    /// <summary>Also without a unit.</summary>
    public bool IsDead => CurrentHp < 1;

    /// <summary>Makes its unit, from its own template unless another is given.</summary>
    public async Task Load(Template? unitTemplate = null)
    {
        if (!IsValid) return;
        var (cache, holder) = (BattleCache.Instance, PlayerHolder.Instance!.Object);
        _npcAi = await cache.LoadAsync<AIAsset>(Data.NpcAiAssetPath);
        _autoAi = await cache.LoadAsync<AIAsset>(Data.AutoAiAssetPath);
        _aiRange = await cache.LoadAsync<AIRange>(Data.RangeAiAssetPath);
        unitTemplate ??= await cache.LoadAsync<Template>(Data.AssetPath);
        holder.Lifetime.ThrowIfCancellationRequested();

        var unit = Ctrl = BattleCache.Create<CharacterUnitController>(unitTemplate, holder, SpawnPosition);
        unit.CharacterId = CharacterId;
        unit.SetDirection(SpawnDirection);
        Teach(SkillNumber.Special, Data.SpecialAttack, Data.SpecialAttackRatio);
        Teach(SkillNumber.Skill_1, Data.Skill1, Data.Skill1Ratio);
        Teach(SkillNumber.Skill_2, Data.Skill2, Data.Skill2Ratio);
        AICtrl = unit.Get<AIController>();
        if (!MultiSetup) CutinManager.Instance?.AddCharacterCard(CharacterId, Data.Thumbnail, Data.SpecialAttack?.Name);

        void Teach(SkillNumber number, TechniqueData? technique, int ratio)
        {
            unit.AddSkillLevelRatio(number, ratio);
            unit.AddSkillLevel(number, technique?.Level ?? 0);
        }
    }

    public void SetUp()
    {
        Ctrl?.Initialize();
        SetupAiMode();
    }

    /// <summary>The player's own character has an AI of its own, which runs only in auto mode.</summary>
    public void SetupAiMode()
    {
        if (Ctrl is not { } unit || AICtrl is not { } ai) return;
        var isPlayer = unit.IsPlayerCharacter;
        ai.Init(unit.Object, unit, (isPlayer ? _autoAi : _npcAi)!, _aiTarget, _aiRange, this);
        ai.Setup();
        if (isPlayer && !ai.AutoModeEnabled) ai.Pause();
        else ai.Resume();
    }

    public void Unload() => (_npcAi, _autoAi, _aiRange) = (null, null, null);

    /// <summary>What works on a member stands still while it is off the field.</summary>
    public void Visible(bool visible)
    {
        if (Ctrl is not { } unit || unit.Object.ActiveSelf == visible) return;
        BattleLogger.LogFormat("[PlayerHolder] 表示状態変更: {0}, {1}", unit, visible);
        unit.Object.ActiveSelf = visible;
        unit.SetShadow(visible, 0);
        unit.CommonEfficacyController.EfficacyPaused = !visible;
        unit.StatusEfficacyController.EfficacyPaused = !visible;
        unit.AilmentEfficacyController.EfficacyPaused = !visible;
    }

    public void ActiveInput(bool active)
    {
        Ctrl?.PlayerInputClient.activeInput = active;
        IsActiveInput = active;
        // The mark under an enemy speaks of the player's aim, not of what an AI does next.
        if (!active && Ctrl is { IsTargetLocked: true } unit) unit.UnlockTargetObject(unit.TargetController);
    }
}
