/*
 * Remembers the priority exit from the latest BattleGoToNextStageEvent and gives a point above it
 * while that exit exists and is active, otherwise null.
 */
namespace Tarnel.Battle;

/// <summary>Points at the open exit. The way to a boss has a sign of its own.</summary>
public sealed class StageClearIndicator : EdgeIndicator
{
    private const float HeightOverExit = 2.4f;

    [Field] private readonly XIUIImageChanger _arrow = null!;

    private readonly EventListeners _listeners = new();
    private StageClearCollisionGimmick? _target;

    protected override Vector3? Find(BattleManager battle, Camera camera) =>
        _target.Exists() && _target.IsActive ? _target.Transform.Position + Vector3.UnitY * HeightOverExit : null;

    protected override void OnCreate() => _listeners.Add<BattleGoToNextStageEvent>(open =>
    {
        // An event without an exit clears the target and leaves the arrow's image as it was; a
        // missing EnemyHolder counts as no boss.
        if ((_target = open.PriorityClearGimmick) is { } exit)
            _arrow.Set(EnemyHolder.Instance?.IsBossBehind(exit) == true);
    });

    protected override void OnDestroy() => _listeners.Dispose();
}
