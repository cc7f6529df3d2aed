using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>The offers beside the menus, and where they and the banners of announcements lead.</summary>
public sealed class HomeOffers : HomePart
{
    [Inject] private readonly HomePackRepository _homePackRepository = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] private readonly IgnoreMasterRepository _ignoreMasterRepository = null!;
    [Inject] private readonly LotteryShopRepository _lotteryShopRepository = null!;
    [Inject] private readonly QuestChapterRepository _questRepository = null!;

    public override IEnumerable<IRepository> Repositories =>
    [
        _homePackRepository, _bingoMissionRepository, _ignoreMasterRepository, _lotteryShopRepository, _questRepository,
    ];

    /// <summary>From now on an offer goes with the last thing that the store had behind it.</summary>
    public void Watch() => _ignoreMasterRepository.OnModelsUpdate += ShowPacks;

    public override void OnStateEnd() => _ignoreMasterRepository.OnModelsUpdate -= ShowPacks;

    public void NextState(HomePackTransition transition, long value)
    {
        switch (transition)
        {
            case HomePackTransition.Lottery:
                if (_lotteryShopRepository.GetSync(value) is not null)
                    userInfo.currentLotteryInfo.OpenAt(value);
                Screen.Leave(Screen.lotteryState, UIIndex.Lottery);
                break;
            case HomePackTransition.Shop:
                var tab = value is >= 0 and <= (long)ProductType.BattlePass ? (ProductType)value : ProductType.None;
                Screen.OpenModal(Screen.hcShopState, new HcShopTopStateParam { DefaultTab = tab });
                break;
            case HomePackTransition.Quest when _questRepository.GetSync(value) is { } chapter:
                userInfo.currentQuestInfo.Select(chapter.masterEpisode);
                Screen.Menu.GoToQuests(QuestViewType.QuestChapterSelect);
                break;
            case HomePackTransition.BeginnerMission or HomePackTransition.CampaignMission:
                var sheet = new BingoMissionStateConfig { SelectedGroupId = (int)value };
                Screen.Leave(Screen.bingoMissionState, prepare: () => Screen.HandOn(sheet));
                break;
            case HomePackTransition.FriendInvitation:
                Screen.Leave(Screen.friendInvitationState);
                break;
            default:
                DefaultLogger.LogWarning($"An offer leads nowhere: {transition} {value}");
                break;
        }
    }

    private void ShowPacks(
        IReadOnlyDictionary<(MasterType, long), Struct.IgnoreMaster> before,
        IReadOnlyDictionary<(MasterType, long), Struct.IgnoreMaster> now) =>
        View.packItems.Rebuild(View.entity.packItems = CreatePackItems());

    public XIUIHomePackItem.Entity[] CreatePackItems()
    {
        var sheets = _bingoMissionRepository.FindActive();
        var excludeMission = locks.IsMissionLocked() || sheets.Count == 0;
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
        var value = pack.TransitionType == HomePackTransition.Shop ? (long)pack.ShopType : pack.TransitionValue;
        return new()
        {
            icon = pack.Thumb,
            label = pack.Description,
            expired = count > 0 ? texts.GetMessage("Other.LeftTime", texts.GetMessage(unit, count)) : null,
            button = { onClick = () => NextState(pack.TransitionType, value) },
        };
    }
}
