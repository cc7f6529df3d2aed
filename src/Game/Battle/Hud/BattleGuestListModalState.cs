/*
 * Shows a cell for each other player's team whose player is still active in the room, with a
 * button that asks for his removal. Show registers the state for room callbacks, which just raise
 * a flag, and OnStateUpdate then rebuilds the cells. OnStateEnd unregisters it again.
 */
namespace Tarnel.Battle;

/// <summary>For the host of a room: the players who are still in it, each of whom he can send away.</summary>
public sealed class BattleGuestListModalState : ModalState<UIBattleGuestListModal>, IRoomCallbacks
{
    [Inject] private readonly GuestRemoval _guestRemoval = null!;

    private readonly UIBattleGuestListModal.Entity _entity = new();
    /// <summary>
    /// Several callbacks between two updates lead to a single rebuild.
    /// </summary>
    private bool _hasNews;

    void IRoomCallbacks.OnPlayerLeftRoom(RoomPlayer player) => _hasNews = true;
    void IRoomCallbacks.OnPlayerPropertiesUpdate(RoomPlayer player, RoomProperties changed) => _hasNews = true;

    protected override void Show()
    {
        World.Only<RoomListeners>().Add(this);
        _entity.modal.onClickBackground = _entity.closeButton.onClick = Exit;
        _entity.cells = CreateCells();
        view.Initialize(_entity);
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (_hasNews) UpdateCells();
    }

    protected override void OnStateEnd()
    {
        World.Only<RoomListeners>().Remove(this);
        // News that came too late for an update must not cause a needless rebuild at the next
        // visit.
        _hasNews = false;
        base.OnStateEnd();
    }

    private void UpdateCells()
    {
        _hasNews = false;
        _entity.cells = CreateCells();
        view.Set(_entity);
    }

    /// <summary>
    /// The join drops a team without an active player of the same number: with teams 1, 2 and 3, of
    /// which 1 is the host's own and player 3 is inactive, just team 2 gets a cell. Without a
    /// battle the list is empty.
    /// </summary>
    private XIUIBattleGuestCell.Entity[] CreateCells() =>
    [
        .. from team in BattleManager.Instance?.Party ?? []
           where !team.IsMultiMyParty
           join player in Roomnet.Players.Where(player => !player.IsInactive) on team.TeamId equals player.ActorNumber
           select CreateCell(team, player),
    ];

    private XIUIBattleGuestCell.Entity CreateCell(BattleTeamData team, RoomPlayer player)
    {
        var cell = new XIUIBattleGuestCell.Entity();
        cell.party.Set(team);
        cell.kickButton.onClick = () => _guestRemoval.Ask(this, player, removed: UpdateCells, closed: Exit);
        return cell;
    }
}
