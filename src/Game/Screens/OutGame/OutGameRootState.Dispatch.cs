/*
 * Turns the pending screen index into a state link and prepares what the target screen will read.
 * DispatchAsync takes the index, lets Preset store or hand on the settings, darkens the screen and
 * follows the link from LinkTo. QuestViewOf serves both Preset and LinkTo, so the link and the
 * view of a quest screen always agree. An index that needs settings has its case in Preset; the
 * others are only linked.
 */
using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;
using static Tarnel.Models.UIIndex;
using static Tarnel.MultiTopStateConfig;

namespace Tarnel;

// From the index of a screen to the link that leads there, and what that screen is told beforehand.
public sealed partial class OutGameRootState
{
    [Field] private readonly StateLink homeRootState = null!, questState = null!, multiState = null!;
    [Field] private readonly StateLink partyFormationState = null!, formationState = null!, supportFormationState = null!;
    [Field] private readonly StateLink characterState = null!, refineState = null!, shopState = null!;
    [Field] private readonly StateLink profileState = null!, lotteryState = null!, presentBoxState = null!;
    [Field] private readonly StateLink itemCollectionState = null!, friendState = null!, friendInvitationState = null!;
    [Field] private readonly StateLink blacksmithState = null!, missionState = null!, memoryGemState = null!;
    [Field] private readonly StateLink identityState = null!, equipmentRefineState = null!, equipmentSaleState = null!;

    private async Task DispatchAsync(CancellationToken visit)
    {
        // Taken before Preset, which may write a new pending index. Everything after this works
        // with the local index, so that write doesn't change where this jump leads.
        var (index, isAfterBattle) = _userInfo.currentUIInfo.Take();
        Preset(index);
        // After a battle, or with no index, the screen goes black at once with a duration of 0; an
        // ordinary jump fades out.
        if (isAfterBattle || index == None) await VisitWaits.Until(done => uiFade.FadeInToBlack(0, done), visit);
        else await uiFade.FadeOutAsync(visit);
        Follow(LinkTo(index));
    }

    /// <summary>
    /// The first matching arm wins. Tower, for example, gets a view from QuestViewOf and so goes to
    /// questState. The arms with &gt;= and &lt;= follow the order of the enum, so a member inserted
    /// between MultiTop and MultiPartyBuild lands in multiState unless an earlier arm names it. A
    /// defined index above Init without an arm gets a link made from its own name; what remains
    /// goes home with a warning.
    /// </summary>
    private StateLink? LinkTo(UIIndex index) => index switch
    {
        None or Title or Home or AumraBoardRefine or Expedition or QuestTop or SkipLoginBonusHome => homeRootState,
        _ when QuestViewOf(index) is not null => questState,
        >= MultiTop and <= MultiPartyBuild => multiState,
        PartyFormation or PartyBuild or SkipFormationTopParty => partyFormationState,
        EquipmentChangeCharacterCollection or FormationTop => formationState,
        >= SupportFormation and <= SupportFormationEquipmentChange => supportFormationState,
        CharacterDetail or CharacterRefine or CharacterLimitBreak or CharacterAwake => characterState,
        AumraBoardRefineCollection or SkipRefineTopCharacterCollection => characterState,
        CharacterRefineCollection or CharacterEvolve or RefineTop => refineState,
        CharacterSell or MemoryGemSell or ShopTop or ExchangeShop => shopState,
        CharacterFavoriteCollection or Profile => profileState,
        Lottery => lotteryState,
        PresentBox => presentBoxState,
        ItemCollection => itemCollectionState,
        Friend => friendState,
        FriendInvitationTop => friendInvitationState,
        BlacksmithTop => blacksmithState,
        EquipmentRefine => equipmentRefineState,
        EquipmentSell => equipmentSaleState,
        Mission => missionState,
        MemoryGemDetail or MemoryGemCollection or MemoryGemRefine or MemoryGemLimitBreak => memoryGemState,
        IdentityList or IdentityDetailList => identityState,
        > Init when Enum.IsDefined(index) => new StateLink(index.ToString()),
        _ => HomeForWantOfAScreen(),
    };

    private StateLink? HomeForWantOfAScreen()
    {
        DefaultLogger.LogWarning("[OutGameTransition] Not Found UIIndex Case");
        return homeRootState;
    }

    /// <summary>
    /// Null means that the index is no quest screen. A quest index added here gets its link and its
    /// view together, unless an earlier arm of LinkTo claims it.
    /// </summary>
    private static QuestViewType? QuestViewOf(UIIndex index) => index switch
    {
        QuestEpisodeSelect => QuestViewType.EpisodeSelect,
        QuestChapterSelect => QuestViewType.QuestChapterSelect,
        QuestSortie or QuestSortiePartyBuild or QuestSortieEquipmentChange => QuestViewType.Sortie,
        Tower or TowerExchangeShop => QuestViewType.Tower,
        TowerQuestSortie => QuestViewType.TowerSortie,
        Abyss or AbyssExchangeShop => QuestViewType.Abyss,
        AbyssQuestSortie => QuestViewType.AbyssSortie,
        _ => null,
    };

    private void Preset(UIIndex index)
    {
        // Set before the link is followed, so that the quest state finds its view chosen. None of
        // the quest indexes has a case in the switch below.
        if (QuestViewOf(index) is { } view) _userInfo.currentQuestInfo.Show(view);
        switch (index)
        {
            // Leaves Home as the pending index, though the second of these still goes to
            // characterState, because LinkTo uses the index already taken.
            case Title or SkipRefineTopCharacterCollection:
                _userInfo.currentUIInfo.GoTo(Home);
                break;
            case SkipLoginBonusHome:
                // Puts the same index back after Take, so that the home state it leads to can
                // still read that the login bonus is to be skipped.
                _userInfo.currentUIInfo.GoTo(index);
                break;
            case CharacterFavoriteCollection or Profile:
                _userInfo.profileInfo.ShowOwn();
                break;
            case MultiQuestEpisodeSelect:
                HandOn(new MultiTopStateConfig { TransitionType = MultiTopTransitionType.Episode });
                break;
            case ShopTop:
                HandOn(new ShopConfig { Type = ShopConfig.TransitionType.ShopTop });
                break;
            case ExchangeShop:
                HandOn(new ShopConfig { Type = ShopConfig.TransitionType.Exchange });
                break;
            // Both open the character state with the same selection type; limit break and the
            // aumra board use the same config with types of their own.
            case CharacterRefine or CharacterAwake:
                HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Refine });
                break;
            case CharacterLimitBreak:
                HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.LimitBreak });
                break;
            case AumraBoardRefineCollection:
                HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.AumraBoardRefine });
                break;
            case MemoryGemDetail or MemoryGemCollection or MemoryGemRefine:
                HandOn(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine });
                break;
            case MemoryGemLimitBreak:
                HandOn(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.LimitBreak });
                break;
        }
    }
}
