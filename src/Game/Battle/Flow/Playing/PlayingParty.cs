/*
 * Takes clicks on the party panels and turns them into a switch of members or a change of teams,
 * or into a target while a command asks for one. What the player's state forbids for the moment is
 * buffered, one wish of each kind, and the two Apply methods must be called repeatedly to carry it
 * out. A change of teams has two steps: the panels are set moving, and OnPartychange makes the
 * change.
 */
using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

/// <summary>Switches members and changes teams. What is asked for in the middle of a move is done after it.</summary>
public sealed class PlayingParty(BattleMainPlayingState fight) : PlayingPart(fight)
{
    /// <summary>
    /// Keeps who was to leave, so that a wish isn't applied to another player after a change of
    /// teams.
    /// </summary>
    private (CharacterUnitController Leaving, ActiveType Coming)? _bufferedSwitch;
    private XIUIBattleCockpitPartyTeam? _bufferedChange;

    public void OnClickPrimary()
    {
        // The second reserve is called only when the first is dead.
        if (Fight.Commands.IsAsking) Fight.Commands.ChooseTarget(1);
        else OnClickSecondary(Battle.FindBattleTeamData(1) is { InActiveMember1.IsDead: true }
            ? ActiveType.InActive2
            : ActiveType.InActive1);
    }

    public void OnClickSecondary(ActiveType target)
    {
        if (Fight.Commands.IsAsking || !Player.PlayerInputClient.Enabled) return;
        // A refusal for any other reason than the unit's state is dropped, not buffered. A later
        // wish replaces an earlier one.
        if (Battle.CheckCanMemberSwitch(1, target)) SwitchMember(1, target);
        else if (Battle.IsIgnoreSwitchUnitState(Player.UnitState)) _bufferedSwitch = (Player, target);
    }

    public void SwitchMember(int slotId, ActiveType target)
    {
        if (Battle.SwitchMember(slotId, target)) ShowSwitch(slotId, target);
    }

    public void ShowSwitch(int slotId, ActiveType target)
    {
        Fight.Display.NotePartyChange();
        // Only slot 1 has its main unit switched on the panel; other teams are shown by the party
        // redraw alone.
        if (slotId == 1) Cockpit.party.team1.SwitchMainUnit((int)target);
    }

    /// <summary>Any other command drops it, but for a held direction; so does a change of teams.</summary>
    public void ApplyBufferedSwitch()
    {
        if (_bufferedSwitch is not var (leaving, coming)) return;
        // The wish holds while the same player has no command or only a move; anything else makes
        // it void.
        var isOwn = leaving == Player && Player.CurrentStateCommand is null or { State: UnitState.Move };
        // Still in the middle of the move: the wish is kept for the next call.
        if (isOwn && Battle.IsIgnoreSwitchUnitState(Player.UnitState)) return;
        _bufferedSwitch = null;
        if (isOwn && Battle.CheckCanMemberSwitch(1, coming)) SwitchMember(1, coming);
    }

    /// <summary>The panels move first, and tell when the change is due.</summary>
    public void OnClickPartyChange(XIUIBattleCockpitPartyTeam panel)
    {
        if (Fight.Commands.IsAsking) Fight.Commands.ChooseTarget(panel.entity.slotId);
        else if (Lessons.Lock(BattleControl.ChangeTeam)) return;
        else if (Battle.CanChangePlayer(panel.entity.slotId)) Cockpit.party.ChangeTeam(panel);
        else if (Battle.IsIgnoreChangePlayerState(Player.UnitState)) _bufferedChange = panel;
    }

    public void ApplyBufferedChangePlayer()
    {
        if (_bufferedChange is not { } panel || Battle.IsIgnoreChangePlayerState(Player.UnitState)) return;
        _bufferedChange = null;
        // Asked again, as the team may have become unavailable while the wish waited.
        if (Battle.CanChangePlayer(panel.entity.slotId)) Cockpit.party.ChangeTeam(panel);
    }

    public void OnPartychange(int slotId)
    {
        if (Fight.Commands.IsAsking || Lessons.Lock(BattleControl.ChangeTeam)) return;

        // It may have fallen while the panels moved.
        if (Battle.FindBattleTeamData(slotId) is not { IsTeamDead: false }) return;
        // The change comes before the redraw, which reads the new player for the ring and the
        // action lock.
        Battle.ChangePlayer(slotId);
        Fight.OnCheckPlayerMode();
        Fight.Display.RefreshParty();
        Lessons.Tell(BattleMoment.TeamChanged);
        BattleManager.Raise(new BattleChangeCharaSlotEvent());
    }
}
