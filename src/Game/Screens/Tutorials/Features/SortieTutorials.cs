using static Tarnel.MasterTutorialIds;
using static Tarnel.TutorialEventKey;

namespace Tarnel;

// What is packed before a sortie: battle items, whose use the battle then explains, and memory gems.

public sealed class TutorialUIHandlerItemEditFormation()
    : TutorialScreenHandler<UIQuestSortiePrepView>(TutorialUI_item_edit, "TutorialItemEditState")
{
    public override bool IsMatch => !_repository.IsRead(DoneTutorialItemEdit)
        && (IsChapterOf(DoneTutorialItemStart) || IsEarned(DoneTutorialItemStart, DoneTutorialItemStart));
}

public sealed class TutorialUIHandlerMemoryGemFormation()
    : TutorialScreenHandler<UIQuestSortiePrepView>(TutorialUI_memoryGem, "TutorialMemoryGemState")
{
    public override bool IsMatch =>
        !_repository.IsRead(DoneTutorialMemoryGemFormation) && IsChapterOf(DoneTutorialMemoryGemFormation);
}

public sealed class TutorialItemEditFormation : TutorialEveryTimeBaseState
{
    protected override MasterTutorialIds TargetTutorialId => DoneTutorialItemEdit;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await ArriveAsync(TutorialUI_item_edit, visit);
        OpenFeature(DoneTutorialItemStart);

        // The parties on the screen were drawn with the locks of before.
        World.Messages.Publish(
            new PartyFormationCommand(PartyType.Single) { CommandType = CommandType.RefreshParty });
        await StartScriptAsync("tutorial_item_edit_formation", visit);
        await FinishAsync(visit, DoneTutorialItemEdit);
    }
}

public sealed class TutorialMemoryGemFormation : TutorialEveryTimeBaseState
{
    protected override MasterTutorialIds TargetTutorialId => DoneTutorialMemoryGemFormation;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await ArriveAsync(TutorialUI_memoryGem, visit);
        await StartScriptAsync("tutorial_memorygem_formation", visit);
        await FinishAsync(visit, DoneTutorialMemoryGemFormation);
    }
}
