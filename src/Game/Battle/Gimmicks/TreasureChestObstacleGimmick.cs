namespace Tarnel.Battle;

/// <summary>It opens at a blow, once in the player's life. A trap calls the stage's deferred enemies.</summary>
public sealed class TreasureChestObstacleGimmick : ObstacleGimmick
{
    [Field] private readonly bool _isTrap = false;

    [Field] public long TreasureChestId { get; set; }

    public override string UniqueId => $"TreasureChest_{TreasureChestId}";

    protected override void OnSetUp() => Play(Info.status == ObstacleStatus.Dead ? "Opened" : "Closed");

    protected override void OnDamage(Damage damage)
    {
        // A long blow reaches through the stakes, but nobody's hand does.
        if (Ctrl.IsDead || BattleTargets.IsFenced(Transform.Position)) return;
        Ctrl.Parameters.OnDamage(1);
        if (!Ctrl.IsDead) return;
        (Info.status, IsHittable) = (ObstacleStatus.Dead, false);
        Play("Open");
        EventDispatcher.I.RaiseEvent(
            new BattleTreasureChestEvent { TresureChestId = TreasureChestId, IsTrap = _isTrap });
    }
}
