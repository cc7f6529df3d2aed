/*
 * Builds the list of offers beside the menus and routes taps on them. CreatePackItems filters the
 * packs and ToCellPackItem turns each into an entity whose button calls NextState.
 * ShowNoticesAsync sends a tapped banner through NextState too, so both kinds of offer share one
 * set of destinations. ShowPacks rebuilds the whole list and puts it into both entity and view.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

// The offers beside the menus, and where they and the banners of announcements lead.
public sealed partial class HomeState
{
    [Field] private readonly StateLink? bingoMissionState = null, friendInvitationState = null;
    [Field] private readonly GraphTemplate hcShopState = null!;

    [Inject] private readonly HomePackRepository _homePackRepository = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] private readonly IgnoreMasterRepository _ignoreMasterRepository = null!;
    [Inject] private readonly LotteryShopRepository _lotteryShopRepository = null!;

    /// <summary>
    /// What value means depends on the transition: a lottery shop, a product type, a chapter or a
    /// mission group. Friend invitations ignore it.
    /// </summary>
    public void NextState(HomePackTransition transition, long value)
    {
        switch (transition)
        {
            case HomePackTransition.Lottery:
                // An unknown shop keeps the earlier selection, and the lottery still opens.
                if (_lotteryShopRepository.GetSync(value) is not null)
                    _userInfo.currentLotteryInfo.MasterLotteryShopId = value;
                Leave(lotteryState, UIIndex.Lottery);
                break;
            case HomePackTransition.Shop:
                // Values outside 0 to BattlePass, such as -1, fall back to None instead of being
                // cast to an undefined tab.
                var tab = value is >= 0 and <= (long)ProductType.BattlePass ? (ProductType)value : ProductType.None;
                OpenModal(hcShopState, new HcShopTopStateParam { DefaultTab = tab });
                break;
            // If the chapter isn't found the guard fails, and the case ends in the warning under
            // default.
            case HomePackTransition.Quest when _questRepository.GetSync(value) is { } chapter:
                _userInfo.currentQuestInfo.Select(chapter.masterEpisode);
                GoToQuests(QuestViewType.QuestChapterSelect);
                break;
            case HomePackTransition.BeginnerMission or HomePackTransition.CampaignMission:
                var sheet = new BingoMissionStateConfig { SelectedGroupId = (int)value };
                Leave(bingoMissionState, prepare: () => GameServices.Rebind(sheet));
                break;
            case HomePackTransition.FriendInvitation:
                Leave(friendInvitationState);
                break;
            default:
                DefaultLogger.LogWarning($"An offer leads nowhere: {transition} {value}");
                break;
        }
    }

    /// <summary>An offer goes with the last thing that the store had behind it.</summary>
    private void ShowPacks(
        IReadOnlyDictionary<(MasterType, long), Struct.IgnoreMaster> before,
        IReadOnlyDictionary<(MasterType, long), Struct.IgnoreMaster> now) =>
        View.packItems.Set(View.entity.packItems = CreatePackItems());

    private XIUIHomePackItem.Entity[] CreatePackItems()
    {
        var sheets = _bingoMissionRepository.FindActive();
        var excludeMission = _featureLockService.IsMissionLocked() || sheets.Count == 0;
        // True when no unfinished beginner sheet is left, which includes an empty list. One
        // completed beginner sheet gives true; a second, unfinished one makes it false.
        var excludeBeginnerMission =
            sheets.TrueForAll(sheet => sheet.BingoSheetCategory != BingoSheetCategory.Beginner || sheet.IsCompleted);
        return
        [
            .. _homePackRepository.Find(excludeMission, excludeBeginnerMission)
                .Where(pack =>
                    !_ignoreMasterRepository.IsIgnoreMaster(pack.MasterHomePackId, MasterType.MasterHomePack))
                .Select(ToCellPackItem),
        ];
    }

    private XIUIHomePackItem.Entity ToCellPackItem(ModelHomePack pack)
    {
        var (unit, count) = pack.GetRemainTimeDisplayData();
        // Shop offers carry their target in ShopType, the others in TransitionValue; both become
        // the one number that NextState expects.
        var value = pack.TransitionType == HomePackTransition.Shop ? (long)pack.ShopType : pack.TransitionValue;
        var texts = _messageRepository;
        // A count of 3 is worded with its unit and set into the text for time left; at 0 there is
        // no such text.
        return new()
        {
            icon = pack.Thumb,
            label = pack.Description,
            expired = count > 0 ? texts.GetMessage("Other.LeftTime", texts.GetMessage(unit, count)) : null,
            button = { onClick = () => NextState(pack.TransitionType, value) },
        };
    }
}
