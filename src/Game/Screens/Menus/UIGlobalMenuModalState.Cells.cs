using static VkoUI.GlobalMenuSubFuncCellSetting;
using static VkoUI.GlobalMenuSubFuncCellSetting.ButtonLabelType;
using Cell = VkoUI.XIUIGlobalMenuSubFuncCell;

namespace Tarnel;

// The tiles.
public sealed partial class UIGlobalMenuModalState
{
    [Field] private readonly GraphTemplate _uiWebViewModalState = null!, _uiEtcModalState = null!;
    [Field] private readonly GraphTemplate _uiOptionModalState = null!, languageSelectionModalState = null!;
    [Field] private readonly GraphTemplate dataTransferConfigState = null!, multiChatSettingModalState = null!;

    [Inject] private readonly UserService _userService = null!;

    private Task _mailMagazine = Task.CompletedTask;

    private Cell.Entity[] CreateSubMenus() =>
    [
        Tile(HOME, () => TransitionTo(UIIndex.Home)),
        Tile(PARTY, () => TransitionTo(UIIndex.SkipFormationTopParty, UIIndex.FormationTop)),
        Tile(LOTTERY, () => TransitionTo(UIIndex.Lottery, UIIndex.Lottery)),
        Tile(REFINE, () => TransitionTo(UIIndex.SkipRefineTopCharacterCollection, UIIndex.RefineTop)),
        Tile(MEMORY_GEM_COLLECTION, () => TransitionTo(UIIndex.MemoryGemCollection)),
        Tile(BLACK_SMITH, OnClickBlackSmith, isLocked: _locks.IsEquipmentChangeLocked()),
        Tile(ANNOUNCE, () => OpenWebModal(AnnouncementService.GetNoticeUrl)),
        Tile(MISSION, OnClickMission, GetMissionBudgeCount(), _readState.ExistsNewMission(), _locks.IsMissionLocked()),
        Tile(PRESENTBOX, () => TransitionTo(UIIndex.PresentBox), _gifts.Models.Count),
        Tile(SHOP, () => TransitionTo(UIIndex.ShopTop)),
        Tile(IDENTITY_LIST, () => TransitionTo(UIIndex.IdentityList),
            _linkLevels.Models.Values.Count(level => level.CanItemReceived())),
        Tile(ITEM_COLLECTION, OnClickItemCollection),
        Tile(SUPPORT_FORMATION, () => TransitionTo(UIIndex.SupportFormation)),
        Tile(FRIEND, () => TransitionTo(UIIndex.Friend)),
        Tile(CHAT_SETTING, () => Open(multiChatSettingModalState)),
        Tile(OPTION, () => Open(_uiOptionModalState)),
        Tile(HELP, () => OpenWebModal(AnnouncementService.GetFaqUrl)),
        Tile(USER_PROFILE, () => TransitionTo(UIIndex.Profile)),
        Tile(DATA_TRANSFER, () => Open(dataTransferConfigState)),
        Tile(ZRNT_MEMBER_LINK, OpenMailMagazine),
        Tile(BACK_TO_TITLE, OpenToTitleModal),
        Tile(ETC, () => Open(_uiEtcModalState)),
        Tile(CONTACT, () => Browser.OpenURL(AnnouncementService.GetContactUrl)),
        Tile(LANGUAGE_SETTING, () => Open(languageSelectionModalState)),
    ];

    private static Cell.Entity Tile(
        ButtonLabelType type, Action action, int count = 0, bool hasNews = false, bool isLocked = false) =>
        isLocked
            ? Cell.Entity.CreateSubMenu(type, Cell.State.LOCKED, "", false, 0, action)
            : Cell.Entity.CreateSubMenu(type, Cell.State.ENABLED, "", hasNews, count, action);

    private int GetMissionBudgeCount() => _missions.GetClearedMission(_bingoMissions.FindActive()).Count;

    private void OpenWebModal(string url) => this.OpenWebModal(_uiWebViewModalState, url);

    private void OnClickItemCollection()
    {
        _userInfo.SelectItemTab(ItemTabCategory.None);
        TransitionTo(UIIndex.ItemCollection);
    }

    private void OnClickMission()
    {
        if (_locks.IsMissionLocked()) OpenConditionsModal(_locks.MissionLockQuest(), "Feature.Mission");
        else TransitionTo(UIIndex.Mission);
    }

    private void OnClickBlackSmith()
    {
        if (_locks.IsEquipmentChangeLocked()) OpenConditionsModal(_locks.EquipmentLockQuest(), "Feature.Blacksmith");
        else TransitionTo(UIIndex.BlacksmithTop, UIIndex.BlacksmithTop);
    }

    private void OpenToTitleModal() => _dialogs.Open(
        _messages.Confirm(), _messages.GetMessage("Other.BackToTitleConfirm"), _messages.Yes(), _messages.No(), () =>
        {
            SoundManager.Instance.StopBGM();
            TransitionTo(UIIndex.Title);
        });

    private void OpenMailMagazine()
    {
        if (_mailMagazine.IsCompleted) (_mailMagazine = OpenAsync()).Forget("Opening the newsletter");

        async Task OpenAsync()
        {
            var token = await _userService.GetBridgeToken();
            Browser.OpenURL(AnnouncementService.GetZrntMailMagazineBaseUrl + Uri.EscapeDataString(token ?? ""));
        }
    }
}
