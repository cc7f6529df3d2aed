namespace Tarnel.Battle;

/// <summary>
/// Under a stage's title and the banner of a victory the units' clock stands still, and with it their rules. This plays
/// their animations meanwhile, so that they breathe and cheer.
/// </summary>
public sealed class BattlePosesState : StateBehaviour
{
    private UnitController[] _units = [];

    protected override void OnStateBegin() => _units = BattleManager.Instance is { } battle
        ? [.. battle.Members.Select(member => member.Ctrl!), .. battle.Enemies.Select(enemy => enemy.Ctrl!)]
        : [];

    protected override void OnStateUpdate()
    {
        if (!BattleClocks.Controller.Paused) return;
        foreach (var unit in _units)
        {
            if (!unit.Object.IsActive) continue;
            if (unit.TimelineAnimator.CurrentAnimation is null) unit.PlayAnimation(AnimationType.Idle);
            unit.TimelineAnimator.Evaluate(World.FrameTime);
            unit.ExecReceiverActions();
            unit.ClearReceiverActions();
        }
    }
}
