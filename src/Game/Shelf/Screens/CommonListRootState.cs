/*
 * Reads the selected mode once, as the state begins, and follows the matching link at once.
 */
using static Tarnel.Models.ListMode;

namespace Tarnel;

/// <summary>Leads on to the kind of list that its opener has named in <see cref="CommonListRootInfo"/>.</summary>
public sealed class CommonListRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink characterCollectionState = null!, equipmentListState = null!;
    [Field] private readonly StateLink identityListState = null!, memoryGemListState = null!;
    [Inject] private readonly CommonListRootInfo _lists = null!;

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        // The range takes in every mode whose value lies between its two ends, so the order of the
        // enum's members counts here. A mode that no case names leads to the character collection.
        Follow(_lists.SelectedListMode switch
        {
            EquipmentList => equipmentListState,
            IdentityList => identityListState,
            >= MemoryGemList and <= MemoryGemListLimitBreak => memoryGemListState,
            MemoryGemListMultiParty or MemoryGemListSupport => memoryGemListState,
            _ => characterCollectionState,
        });
    }
}
