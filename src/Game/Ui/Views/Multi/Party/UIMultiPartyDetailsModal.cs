namespace VkoUI;

/// <summary>The party that another player has brought into the room. The host can ask its player to leave.</summary>
public sealed partial class UIMultiPartyDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton, toggleButton, leaveButton;
    [Part] public readonly XIUIMultiPartyTeam team;
    [Part] public readonly XIUIText playerNumber, userName;

    public override void OnSet()
    {
        team.UpdateAttributeMatch();
        leaveButton.SetActive(entity.isHost);
    }

    protected override void OnFirstSet() => toggleButton.OnClick = team.ChangeDisplayPanel;

    public partial class Entity
    {
        public bool isHost;
    }
}
