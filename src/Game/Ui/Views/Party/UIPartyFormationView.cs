/*
 * Brings the party selection in and out with the view: In and Out run the base's step first and
 * then hand the call on to partySelection.
 */
namespace VkoUI;

public sealed partial class UIPartyFormationView : UIClassBase
{
    [Part] public readonly XIUITutorialData tutorialData;
    [Part] public readonly XIUIPartySelection partySelection;

    [Part] public readonly XIUIButtonExtends
        characterCollectionButton, equipmentChangeButton, memoryGemButton, supportFormationButton;

    public override void In()
    {
        base.In();
        partySelection.In();
    }

    public override void Out()
    {
        base.Out();
        partySelection.Out();
    }
}
