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
    [Inject] private readonly MemoryGemRepository _gems = null!;

    public override bool IsMatch => !_repository.IsRead(DoneTutorialMemoryGemFormation)
        && (IsChapterOf(DoneTutorialMemoryGemFormation)
            || IsEarned(DoneTutorialMemoryGemFormation, DoneTutorialMemoryGemFormation))
        && HasGemsToGive;

    /// <summary>Who has none can't give one, and who has given one needs no lesson.</summary>
    private bool HasGemsToGive => _gems.GetsSync(gem => !gem.IsMaterialMemoryGem).ToArray() is not [] and var gems
        && Array.TrueForAll(gems, gem => gem.EquippingCharacterId == "");
}

public sealed class TutorialItemEditFormation() : TutorialEveryTimeBaseState(
    new(DoneTutorialItemEdit, TutorialUI_item_edit, "tutorial_item_edit_formation", DoneTutorialItemStart)
        { Finished = [DoneTutorialItemEdit] })
{
    protected override void OpenFeature(params MasterTutorialIds[] steps)
    {
        base.OpenFeature(steps);

        // The parties on the screen were drawn with the locks of before.
        World.Messages.Publish(
            new PartyFormationCommand(PartyType.Single) { CommandType = CommandType.RefreshParty });
    }
}

public sealed class TutorialMemoryGemFormation() : TutorialEveryTimeBaseState(
    new(DoneTutorialMemoryGemFormation, TutorialUI_memoryGem, "tutorial_memorygem_formation")
        { Finished = [DoneTutorialMemoryGemFormation] });
