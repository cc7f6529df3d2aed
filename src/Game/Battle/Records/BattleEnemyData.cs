namespace Tarnel.Battle;

/// <summary>One enemy of a stage: its placement, its data at that level and, once loaded, its unit.</summary>
public sealed class BattleEnemyData
{
    /// <summary>These two tower over the opening battle from behind the field.</summary>
    private static readonly long[] TutorialGiants = [5074001, 5074002];

    private AIAsset? _ai;

    /// <exception cref="MissingRowException">The tables don't have that enemy.</exception>
    public BattleEnemyData(StageEnemyData stageEnemyData, string uniqueId)
    {
        (StageEnemyData, UniqueId) = (stageEnemyData, uniqueId);
        Data = BattleMaster.Instance.GetEnemyData(EnemyId, Level)
            ?? throw new MissingRowException(nameof(MasterEnemy), EnemyId);
    }

    public StageEnemyData StageEnemyData { get; }

    /// <summary>The same for all players of a room.</summary>
    public string UniqueId { get; }

    public EnemyData Data { get; }
    public EnemyUnitController? Ctrl { get; private set; }
    public AIController? AICtrl { get; private set; }

    /// <summary>In co-op play, what joins its unit to its likenesses in the other players' games.</summary>
    public RemoteEnemyUnitController? RemoteCtrl { get; set; }

    public Vector3 SpawnPosition => StageEnemyData.spawnPosition;
    public Direction SpawnDirection => StageEnemyData.direction;
    public int SpawnBossPriority => StageEnemyData.bossPriority;
    public long EnemyId => StageEnemyData.enemyId;
    public int Level => StageEnemyData.level;
    public int InstanceId => StageEnemyData.InstanceId;

    [Spare] public bool IsValidData => Ctrl.Exists();
    public bool IsActive => Ctrl.Exists() && Ctrl.Object.ActiveSelf;
    public int CurrentBossPriority => Ctrl?.CurrentBossPriority ?? 0;
    public int OriginHp => Ctrl?.Parameters?.MaxHp ?? 0;
    [Spare] public int OriginMp => Ctrl?.Parameters?.MaxMp ?? 0;

    /// <summary>0 until it has appeared, and once its unit is gone.</summary>
    public int CurrentHp => StageEnemyData.IsAppeared && Ctrl.Exists() ? Ctrl.Parameters?.CurrentHp ?? 0 : 0;
    [Spare] public int CurrentMp => StageEnemyData.IsAppeared && Ctrl.Exists() ? Ctrl.Parameters?.CurrentMp ?? 0 : 0;

    public async Task LoadAsync()
    {
        var (cache, holder) = (BattleCache.Instance, EnemyHolder.Instance!);
        _ai = await cache.LoadAsync<AIAsset>(Data.AiAssetPath);
        var template = await cache.LoadAsync<Template>(Data.AssetPath);
        holder.Object.Lifetime.ThrowIfCancellationRequested();

        var unit = Ctrl = BattleCache.Create<EnemyUnitController>(template, holder.Object, SpawnPosition);
        (unit.EnemyId, unit.Level) = (EnemyId, Level);
        unit.BossPriority = unit.CurrentBossPriority = SpawnBossPriority;
        unit.SetDirection(SpawnDirection);
        StageEnemyData.InstanceId = EnemyHolder.NextInstanceId();
        if (Data.Boss) unit.Object.GetOrAdd<StageStart>();
        AICtrl = unit.Get<AIController>();
        AICtrl?.Init(unit.Object, unit, _ai, AITarget.NONE, null, null);
    }

    public void SetUp()
    {
        if (Ctrl is not { } unit) return;
        unit.Initialize();
        AICtrl?.Setup();
        if (TutorialGiants.Contains(EnemyId) && TutorialBattleManager.Instance is not null) StandBehindField(unit);
        unit.Object.ActiveSelf = !StageEnemyData.IsNotAppearAtStart();
        if (StageEnemyData.IsNotAppearAtStart()) AICtrl?.Pause();
    }

    /// <summary>Begins its AI anew.</summary>
    public void Reset()
    {
        if (Ctrl is not { } unit || AICtrl is not { } ai || _ai is null) return;
        ai.Init(unit.Object, unit, _ai, AITarget.NONE, null, null);
        ai.Setup();
        ai.Resume();
    }

    /// <summary>Lets its AI go on from where another player's game has left it.</summary>
    public void WakeUpAi()
    {
        if (AICtrl is not { } ai || Ctrl is not { } unit) return;
        if (ai.IsReady) ai.WakeUp();
        else Reset();
        if (unit.LatestAIMode == AIMode.Mode.NONE) return;
        ai.ChangeMode(unit.LatestAIMode);
        unit.SetLatestAIMode(AIMode.Mode.NONE);
    }

    /// <summary>Brings on one that was held back or is summoned, and ends when it has arrived.</summary>
    public async Task AppearAsync()
    {
        if (Ctrl is not { } unit) return;
        if (StageEnemyData.CanRespawn()) unit.ResetForRespawn(SpawnPosition);
        (StageEnemyData.IsAppeared, StageEnemyData.IsDefeated) = (true, false);
        StageEnemyData.AppearCount++;
        AICtrl?.Enabled = false;
        unit.Object.ActiveSelf = true;
        unit.ClearStateCommands();
        unit.SetUnitState(UnitState.Appear);
        unit.AddStateCommand(new StateCommand(UnitState.Appear) { IsForceChange = true });

        // Until its animation has begun, it would stand there in its last pose.
        unit.MaterialController?.SetActiveRenderer(false);
        await Wait.NextFrame(unit.Object.Lifetime);
        unit.MaterialController?.SetActiveRenderer(true);
        await Wait.Until(() => unit.UnitState != UnitState.Appear || !IsActive, unit.Object.Lifetime);
        if (!IsActive) return;
        AICtrl?.Resume();
        BattleManager.Instance?.VisibleEnemyStatus(unit.Object, true);
    }

    private static void StandBehindField(EnemyUnitController unit)
    {
        unit.Object.SetLayerRecursively(Layers.StageFar);
        if (unit.CollisionTrigger is { } body)
        {
            body.Object.Layer = Layers.Enemy;
            body.Transform.Position = body.Transform.Position with { Y = 0 };
            if (body.Get<BoxCollider>() is { } box) (box.Center, box.Size) = (new(0, 0, 1), new(8, 1, 2));
        }
        unit.DamageTrigger?.Object.Layer = Layers.Enemy;
    }
}
