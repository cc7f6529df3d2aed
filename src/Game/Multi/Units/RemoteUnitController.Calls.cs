using static Tarnel.RoomReceivers;

namespace Tarnel;

// What happens once, as calls. What changes all the time goes with the synchronizers. A call that were private here
// couldn't be found in the classes below this one.
public abstract partial class RemoteUnitController
{
    protected void SendUnitState(StateCommand command)
    {
        if (UnitController is { } unit)
            View.Call(nameof(SetUnitState), Others, unit.Position, unit.Direction, command);
    }

    protected void SendDirection() => View.Call(nameof(SetDirection), Others, UnitController!.Direction);
    protected void SendShowDamage(SyncDamage damage) => View.Call(nameof(ShowDamage), Others, damage);
    protected void SendAddDamage(SyncDamage damage) => View.Call(nameof(AddDamage), MasterClient, damage);

    protected void SendShowTotalDamage(int damage, Vector3 offset) =>
        View.Call(nameof(ShowTotalDamage), Others, damage, offset);

    protected void SendShowRecoveryHp(int recoveryValue, bool showEffect, bool playSe, bool showNumberUI) =>
        View.Call(nameof(ShowRecoveryHp), Others, recoveryValue, showEffect, playSe, showNumberUI);

    [RoomCall]
    protected void SetUnitState(Vector3 position, Direction direction, StateCommand command)
    {
        if (!IsToldByOwner || !IsPlace(position) || !Enum.IsDefined(direction)) return;
        // Each game has all victors cheer, and on a slow line this comes when they do already.
        if (command.State == UnitState.Appeal && UnitController is CharacterUnitController { HasCheered: true }) return;
        Command(UnitController!, command);
        // The news of its health comes by another way, a little later.
        if (command.State == UnitState.Dead) UnitController!.Parameters.SetHpByRatio(0);
        _place?.Begin(UnitController!, position);
        UnitController!.SetDirection(direction);
    }

    [RoomCall]
    protected void SetDirection(Direction direction)
    {
        if (IsToldByOwner && Enum.IsDefined(direction)) UnitController?.SetDirection(direction);
    }

    /// <summary>Whoever has hit a unit tells the others, also of one that isn't his.</summary>
    [RoomCall(OnlyShows = true)]
    protected void ShowDamage(SyncDamage damage)
    {
        if (!UnitController.Exists()) return;
        damage.RootPosition = UnitController.Position;
        UnitController.ShowDamageEffect(damage);
    }

    [RoomCall]
    protected void AddDamage(SyncDamage damage)
    {
        var isOfCaller = damage.SenderUnitType == UnitController.UnitType.UNIT_CHARACTER
            && damage.AttackerTeamId == damage.SenderId && damage.SenderId == View.CallerActorNumber;
        if (IsRemoteControlledMode || !isOfCaller || !UnitController.Exists()) return;
        damage.RootPosition = UnitController.Position;
        UnitController.AddDamageDirectly(damage);
    }

    [RoomCall(OnlyShows = true)]
    protected void ShowTotalDamage(int damage, Vector3 offset)
    {
        if (UnitController.Exists() && IsPlace(offset))
            BattleManager.Instance?.ShowTotalDamageUI(
                UnitController.Object, damage, UnitController.Position + offset, isAside: true);
    }

    [RoomCall(OnlyShows = true)]
    protected void ShowRecoveryHp(int recoveryValue, bool showEffect, bool playSe, bool showNumberUI)
    {
        if (UnitController.Exists()) UnitController.ShowRecoveryHp(recoveryValue, showEffect, playSe, showNumberUI);
    }

    [RoomCall]
    protected void SetAddedEfficacy(SyncAddedEfficacy added)
    {
        // One that its owner has applied is repeated by the mirrors. One from elsewhere is applied by the owner, who
        // then tells of it.
        var counts = added.Owner
            ? !IsRemoteControlledMode && IsOfCaller(added.CharacterSender, added.SenderId)
            : IsToldByOwner;
        if (!counts || !UnitController.Exists() || UnitController.EfficacyCount >= MostEfficacies) return;
        UnitController.AddEfficacyDirectly(added.Category, added.Id, added.EnableEffect, added.EnableSound,
            added.EnableIcon, added.GetSender());
    }

    [RoomCall]
    protected void SetUpdatedEfficacy(SyncUpdatedEfficacy updated)
    {
        if (!IsToldByOwner) return;
        // The amount counts in any case, but neither picture nor praise where there is too much of it.
        var isSeen = Roomnet.CurrentRoom?.MayShow(View.CallerActorNumber) == true;
        UnitController!.UpdateEfficacyDirectly(updated.Category, (int)updated.Type, updated.Value,
            updated.EnableEffect && isSeen, updated.EnableSound && isSeen, updated.EnableNumber && isSeen,
            isSeen ? updated.GetSender() : null);
    }

    [RoomCall]
    protected void SetRemovedAilmentEfficacy()
    {
        if (IsToldByOwner) UnitController!.AilmentEfficacyController.RemoveEfficacyOnDamage();
    }

    private void SendAddedEfficacy(EfficacyCategory category, long efficacyId, bool enableEffect, bool enableSound,
        bool enableIcon, bool relay, UnitController? sender)
    {
        if (Roomnet.InRoom)
        {
            View.Call(nameof(SetAddedEfficacy), Others, new SyncAddedEfficacy(
                category, efficacyId, enableEffect, enableSound, enableIcon, relay, sender));
        }
    }

    private void SendUpdatedEfficacy(EfficacyCategory category, EfficacyCommonType type, int value, bool enableEffect,
        bool enableSound, bool enableNumber, UnitController? sender) =>
        View.Call(nameof(SetUpdatedEfficacy), Others, new SyncUpdatedEfficacy(
            category, type, value, enableEffect, enableSound, enableNumber, sender));

    /// <summary>Players act for their own team; the master also for the enemies and for those who have left.</summary>
    private bool IsOfCaller(bool isCharacter, int senderId) => (isCharacter && senderId == View.CallerActorNumber)
        || View.CallerActorNumber == Roomnet.CurrentRoom?.MasterActorNumber;
}
