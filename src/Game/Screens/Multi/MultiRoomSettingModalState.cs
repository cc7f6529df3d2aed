using static Tarnel.LocalizeTranslator;
using static VkoUI.UIMultiRoomSettingModal;

namespace Tarnel;

/// <summary>The conditions of a room: for one that is to be opened, or for the one that the player leads.</summary>
public sealed class MultiRoomSettingModalState : ModalState<UIMultiRoomSettingModal>
{
    private static readonly int[] Levels = [0, 10, 20, 30, 40, 50];

    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly MultiRoomSettingModalConfig _multiRoomSettingModal = null!;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    protected override IRepository[] Needs => [_questChapterRepository];

    protected override void Show()
    {
        var entity = CreateEntity(_questMultiDomainService.GetCurrentRoom());
        XIUISwitchSelector.Entity[] selectors =
        [
            entity.roomNumberSelector, entity.roomConditionSelector, entity.questClearedSelector,
            entity.autoModeSelector,
        ];
        foreach (var selector in selectors) selector.onValueChanged = isOn => selector.isOn = isOn;
        entity.onCommentChanged = comment => entity.comment = comment;
        entity.cancelButton.onClick = entity.modal.onClickBackground = Cancel;
        entity.createButton.onClick = () => Act(async visit =>
        {
            if (!await IsReadableAsync(entity.comment)) return;
            await (entity.settings == Settings.UPDATE ? UpdateAsync(entity, visit) : OpenAsync(entity, visit));
        });
        view.Initialize(entity);
        view.autoModeSelector.SetEnabled(Quest.selectedChapter is { CanAutoPlay: not 0 });
    }

    private static UIMultiRoomSettingModal.Entity CreateEntity(UserQuestMultiRoom? held) => new()
    {
        settings = Roomnet.IsMasterClient ? Settings.UPDATE : Settings.CREATE,
        roomNumberSelector = { isOn = held?.ConditionRoomNumber ?? false },
        roomConditionSelector = { isOn = held?.HasCondition ?? false },
        questClearedSelector = { isOn = held?.IsCleared ?? false },
        autoModeSelector = { isOn = held?.CanAutoPlay ?? false },
        comment = held?.Message ?? "",
        limitLevelPullDown =
        {
            options = Array.ConvertAll(Levels, level => new XIUIPullDownOptionCell.Entity
            {
                entityId = level,
                text = level == 0
                    ? Translate("Multi.NoneLevelLimit")
                    : string.Format(Translate("Multi.LevelLimit"), level),
            }),
            focusedIndex = Math.Max(0, Array.IndexOf(Levels, held?.room.minCharacterLevel ?? 0)),
        },
    };

    private async Task OpenAsync(UIMultiRoomSettingModal.Entity entity, CancellationToken visit)
    {
        if (_questChapterRepository.GetSync(Quest.masterQuestChapterId) is { IsActive: false })
        {
            Exit();
            _multiRoomSettingModal.OnReleaseExpired?.Invoke();
            return;
        }

        var wish = WishOf(entity, new());
        var room = await _questMultiDomainService.OpenAsync(new Request.Quest.Multi.Open
        {
            masterQuestChapterId = Quest.masterQuestChapterId,
            roomnetRoomName = $"{Guid.NewGuid():D}",
            needsNumber = wish.needsNumber,
            minCharacterLevel = wish.minCharacterLevel,
            isCleared = wish.isCleared,
            canAutoPlay = wish.canAutoPlay,
            message = wish.message,
        }).During(visit);
        if (room is null) return;
        Exit();
        _multiRoomSettingModal.OnClickCreateButton?.Invoke();
    }

    private async Task UpdateAsync(UIMultiRoomSettingModal.Entity entity, CancellationToken visit)
    {
        var update = _questMultiDomainService.UpdateAsync(room => WishOf(entity, room));
        if (!await update.SucceedsAsync(visit)) return;
        RoomnetPropertiesUtils.SetRoomInfo(await update);
        Exit();
    }

    /// <summary>Without conditions, what their controls show doesn't count.</summary>
    private static Struct.QuestMultiRoom WishOf(UIMultiRoomSettingModal.Entity entity, Struct.QuestMultiRoom room)
    {
        var hasConditions = entity.roomConditionSelector.isOn;
        return room with
        {
            needsNumber = entity.roomNumberSelector.isOn,
            isCleared = hasConditions && entity.questClearedSelector.isOn,
            canAutoPlay = hasConditions && entity.autoModeSelector.isOn,
            minCharacterLevel = hasConditions ? Levels[entity.limitLevelPullDown.focusedIndex] : 0,
            message = entity.comment,
        };
    }
}
