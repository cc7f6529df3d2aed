using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>
/// The rooms that can be joined, and those that ask for more: of the selected chapter, or without one of every quest.
/// </summary>
public sealed class MultiRoomList : ModalState<UIMultiRoomListModal>
{
    /// <summary>The seconds after which the player may ask again.</summary>
    private const double FindRoomInterval = 5;

    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly QuestCampaignRepository _questCampaignRepository = null!;
    [Inject] private readonly GameHost _host = null!;
    [Inject] private readonly MultiRoomListConfig _multiRoomListConfig = null!;

    private UIMultiRoomListModal.Entity _entity = null!;

    protected override IRepository[] Needs => [_questCampaignRepository];

    protected override void Show()
    {
        _entity = new()
        {
            rooms = [],
            isClosed = _host.IsClosed,
            findRoomButton = { onClick = () => Act(visit => FindAsync(FindRoomInterval, visit)) },
            closeButton = { onClick = Cancel },
            modal = { onClickBackground = Cancel },
        };
        view.Initialize(_entity);
        Act(visit => FindAsync(0, visit));
    }

    /// <summary>Whether it succeeds or not, the player can ask again after a while.</summary>
    private async Task FindAsync(double pause, CancellationToken visit)
    {
        view.findRoomButton.SetEnabled(false);
        view.SetActiveEmptyRoom(false);
        FreeButtonAsync(pause, visit).Forget("Waiting to look for rooms again");
        var find = _questMultiDomainService.GetsAsync(_userInfo.currentQuestInfo.masterQuestChapterId);
        if (await find.SucceedsAsync(visit)) _entity.rooms = [.. (await find).Select(ToCell)];
        view.Set(_entity);
    }

    private async Task FreeButtonAsync(double pause, CancellationToken visit)
    {
        await Wait.RealSeconds(pause, visit);
        await Wait.Until(() => !IsActing, visit);
        view.findRoomButton.SetEnabled(true);
    }

    private async Task JoinAsync(int number, CancellationToken visit)
    {
        if (await _questMultiDomainService.JoinAsync(number).During(visit) is null) return;
        Exit();
        _multiRoomListConfig.OnJoinRoom?.Invoke();
    }

    /// <summary>The host's message gives way to the reason why the player can't join, if there is one.</summary>
    private XIUIMultiRoomCell.Entity ToCell(UserQuestMultiRoom room) => new()
    {
        canJoin = room.CanJoin,
        questTitle = OrNotSet(room.QuestTitle),
        userName = room.UserName,
        message = room.CanJoin ? room.Message
            : _messageRepository.GetMessage(ErrorMessageHelper.LabelOf((long)room.room.refusal), room.Opener),
        joinMembersCount = room.JoinMembersCount,
        maxMembersCount = room.MaxUserCount,
        rank = room.UserRank,
        character =
        {
            thumb = room.Thumbnail, weaponIcon = room.WeaponIcon, rarity = room.Rarity, attributeIcon = room.Attribute,
        },
        characterLevel = room.CharacterLevel,
        conditionAutoPlay = Translate(room.CanAutoPlay ? "General.OK" : "General.OFF"),
        conditionLevelLimit = room.ConditionLevelLimit,
        conditionUncleared = Translate(room.IsCleared ? "Multi.OnlyClearedUser" : "Multi.AllowUnclearedUser"),
        titleTrophyType = room.TitleTrophyType,
        titleName = room.Title == "" ? Translate("Party.Title.None") : room.Title,
        staminaIcon = QuestTexts.IconOf(room.Episode?.StaminaType ?? StaminaType.Normal),
        stamina = room.Chapter is { } chapter ? _questCampaignRepository.GetConsumeStamina(chapter) : 0,
        button = { onClick = () => Act(visit => JoinAsync(room.room.number, visit)) },
    };

    private static string OrNotSet(string text) => text == "" ? Translate("Multi.NotSet") : text;
}
