namespace VkoUI;

/// <summary>The player's co-op parties: a screen of its own, or over a waiting room.</summary>
public sealed partial class UIMultiPartyFormationView : UIModalBase
{
    public enum UIViewType { VIEW, MODAL }

    [Part] public readonly XIUIMultiPartySelection partySelection;

    public override void OnSet() => modal.SetActive(entity.uiViewType == UIViewType.MODAL);

    public partial class Entity
    {
        public UIViewType uiViewType;
    }
}
