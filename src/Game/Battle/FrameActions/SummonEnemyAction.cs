namespace Tarnel.Battle;

/// <summary>Brings enemies of one of the stage's summon groups onto the field: some in their order, or one by lot.</summary>
public sealed class SummonEnemySignal : FrameSignal<SummonEnemyReceiver>
{
    [Field] public long EnemyGroupId { get; set; }
    [Field] public int SpawnNum { get; set; } = 1;
    [Field] public bool UseLottery { get; set; }
}

public sealed class SummonEnemyReceiver : DeferredReceiver<SummonEnemySignal>
{
    protected override bool Accepts => Decides;

    /// <summary>Its AI begins when it has appeared.</summary>
    public static async Task SpawnEnemyAsync(BattleEnemyData enemy)
    {
        if (enemy is not { Ctrl: { } unit, StageEnemyData: var placed }) return;
        if (enemy.CanRespawn())
        {
            unit.ResetForRespawn(placed.spawnPosition);
            placed.IsDefeated = false;
        }
        placed.IsAppeared = true;
        placed.AppearCount++;
        unit.AIController?.Enabled = false;
        unit.Object.ActiveSelf = true;
        unit.ClearStateCommands();
        unit.SetUnitState(UnitState.Appear);
        unit.AddStateCommand(new StateCommand(UnitState.Appear) { IsForceChange = true });

        // Until its animation has begun, it would stand there in its last pose.
        unit.MaterialController?.SetActiveRenderer(false);
        await Wait.NextFrame(unit.Object.Lifetime);
        unit.MaterialController?.SetActiveRenderer(true);
        await Wait.Until(() => unit.UnitState != UnitState.Appear || !unit.Object.IsActive, unit.Object.Lifetime);
        if (!unit.Object.IsActive) return;
        unit.AIController?.Resume();
        BattleManager.Instance?.VisibleEnemyStatus(unit.Object, true);
    }

    protected override void Exec(SummonEnemySignal signal, UnitController unit)
    {
        if (signal.EnemyGroupId < 1 || BattleManager.Instance is not { } battle) return;
        var waiting = battle.Enemies.Where(enemy => enemy.StageEnemyData.summonData.groupId == signal.EnemyGroupId
            && (!enemy.StageEnemyData.IsAppeared || enemy.CanRespawn()));
        foreach (var enemy in (signal.UseLottery ? Draw([.. waiting]) : InOrder(waiting).Take(signal.SpawnNum)).ToArray())
        {
            SpawnEnemyAsync(enemy).Forget();
            if (Roomnet.InRoom) RaiseEventSender.SendSummonEnemyEvent(enemy.UniqueId);
        }
    }

    private static IEnumerable<BattleEnemyData> InOrder(IEnumerable<BattleEnemyData> waiting) => waiting
        .Where(enemy => enemy.StageEnemyData.DefeatCount <= enemy.StageEnemyData.summonData.repeatNum)
        .OrderBy(enemy => (enemy.StageEnemyData.DefeatCount, enemy.StageEnemyData.summonData.priority));

    private static IEnumerable<BattleEnemyData> Draw(List<BattleEnemyData> waiting)
    {
        var left = (int)BattleRandom.Range(0f, waiting.Sum(Weight));
        return waiting.Find(enemy => (left -= Weight(enemy)) < 0) is { } drawn ? [drawn] : [];

        static int Weight(BattleEnemyData enemy) => Math.Max(0, enemy.StageEnemyData.summonData.lotteryWeight);
    }
}
