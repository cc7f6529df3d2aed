/*
 * Switches the whole group of panels between normal play and picking a target. SetPicking changes
 * the drawing order, the waiting members and the highlights together, so they stay in step.
 */
using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>The panels of all teams. While a target is picked they lie over the cover.</summary>
public sealed partial class XIUIBattleCockpitPartyCollection : BattleWidget
{
    [Field] public readonly XIUIBattleCockpitMultiPlayer multiPlayer;
    [Field] public readonly XIUIBattleCockpitParty party;
    private bool _isMoveToFront;

    public void SetFormationLayout(PartyFormation formation) => party.SetFormation(formation);

    public void ShowMultiPlayer(GameMode gameMode) => multiPlayer.Show(gameMode == GameMode.MULTI);

    public void BringToFrontOfHierarchy() => SetPicking(true);

    public void SendToBackOfHierarchy()
    {
        // Without a pick under way there is nothing to undo, and the order is left alone.
        if (_isMoveToFront) SetPicking(false);
    }

    private void SetPicking(bool isPicking)
    {
        _isMoveToFront = isPicking;
        // Later siblings are drawn on top, so the last index lifts the panels and 0 puts them
        // lowest.
        Object.SiblingIndex = isPicking ? Object.Parent!.Children.Count - 1 : 0;
        party.team1.sub.SetWaiting(isPicking);
        party.team1.sub2?.SetWaiting(isPicking);
        party.SetSelectable(isPicking);
        multiPlayer.SetSelectable(isPicking);
    }
}
