/*
 * Answers a summon signal by narrowing the battle's enemies to those of the group that have not
 * appeared or can respawn, choosing among them by order or by weighted lot, and letting the chosen
 * appear without waiting for one another.
 */
namespace Tarnel.Battle;

/// <summary>
/// Brings enemies of one of the stage's summon groups onto the field: some in their order, or one by lot.
/// </summary>
public sealed class SummonEnemySignal : FrameSignal<SummonEnemyReceiver>
{
    [Field] public long EnemyGroupId { get; set; }
    [Field] public int SpawnNum { get; set; } = 1;
    [Field] public bool UseLottery { get; set; }
}

public sealed class SummonEnemyReceiver : DeferredReceiver<SummonEnemySignal>
{
    protected override bool Accepts => Decides;

    protected override void Exec(SummonEnemySignal signal, UnitController unit)
    {
        if (signal.EnemyGroupId < 1 || BattleManager.Instance is not { } battle) return;
        var waiting = battle.Enemies.Where(enemy => enemy.StageEnemyData.summonData.groupId == signal.EnemyGroupId
            && (!enemy.StageEnemyData.IsAppeared || enemy.StageEnemyData.CanRespawn()));
        // SpawnNum and repeatNum bear only on the ordered choice; the lot yields one enemy at
        // most.
        var chosen = signal.UseLottery ? Draw([.. waiting]) : InOrder(waiting).Take(signal.SpawnNum);
        // The ordered query is lazy, so the array settles the choice before AppearAsync can change
        // what the filters read.
        foreach (var enemy in chosen.ToArray())
        {
            enemy.AppearAsync().Forget();
            if (Roomnet.InRoom) RaiseEventSender.SendSummonEnemyEvent(enemy.UniqueId);
        }
    }

    /// <summary>
    /// With a repeatNum of 2, enemies defeated 0, 1 or 2 times qualify; the least defeated come
    /// first, then the lower priority number.
    /// </summary>
    private static IEnumerable<BattleEnemyData> InOrder(IEnumerable<BattleEnemyData> waiting) => waiting
        .Where(enemy => enemy.StageEnemyData.DefeatCount <= enemy.StageEnemyData.summonData.repeatNum)
        .OrderBy(enemy => (enemy.StageEnemyData.DefeatCount, enemy.StageEnemyData.summonData.priority));

    private static IEnumerable<BattleEnemyData> Draw(List<BattleEnemyData> waiting)
    {
        // Weights 2 and 3 add up to 5: a 0 or 1 picks the first enemy, 2 to 4 the second. Weight 0
        // is never picked, and an empty list yields nobody.
        var left = (int)BattleRandom.Range(0f, waiting.Sum(Weight));
        return waiting.Find(enemy => (left -= Weight(enemy)) < 0) is { } drawn ? [drawn] : [];

        static int Weight(BattleEnemyData enemy) => Math.Max(0, enemy.StageEnemyData.summonData.lotteryWeight);
    }
}
