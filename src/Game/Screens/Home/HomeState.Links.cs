namespace Tarnel;

// The screens that home leads to, and what it opens over itself; the graph names them.
public sealed partial class HomeState
{
    [Field] internal readonly StateLink questState = null!, multiState = null!, partyFormationState = null!;
    [Field] internal readonly StateLink characterState = null!, memoryGemState = null!;
    [Field] internal readonly StateLink lotteryState = null!, shopState = null!, missionState = null!;
    [Field] internal readonly StateLink presentBoxState = null!, friendState = null!, friendInvitationState = null!;
    [Field] internal readonly StateLink formationState = null!, refineState = null!, blacksmithState = null!;
    [Field] internal readonly StateLink bingoMissionState = null!;

    [Field] internal readonly GraphTemplate webViewModalState = null!, hcShopState = null!;

    // What the graph names no modal for is passed over.
    [Field] internal readonly GraphTemplate homeLoginAnnouncementState = null!, storeReviewState = null!;
}
