using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>Alone, in a room of one's own, or in somebody else's.</summary>
public sealed class MultiSelectPlayTypeModalState : ModalState<UIMultiSelectPlayTypeModal>
{
    [Field] private readonly GraphTemplate _roomListState = null!, _roomCreateState = null!;
    [Inject] private readonly MultiSelectPlayTypeModelConfig _multiSelectPlayTypeModel = null!;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    protected override void Show()
    {
        view.Initialize(new UIMultiSelectPlayTypeModal.Entity
        {
            questTitle = Quest.selectedChapter?.Name,
            createRoomButton = { onClick = OpenRoomSetting },
            joinRoomButton = { onClick = OpenRoomList },
            soloPlayButton = { onClick = ExitAfter(_multiSelectPlayTypeModel.OnClickSolo) },
            modal = { onClickBackground = Exit, closeButton = { onClick = Exit } },
        });
        if (_multiSelectPlayTypeModel.PlayModeType == PlayModeType.Multi) view.ShutSolo("Multi.PlayType.Solo.Never");
        else if (Quest.gameMode == GameMode.MULTI && _multiSelectPlayTypeModel.PlayModeType == PlayModeType.SoloAndMulti)
            view.ShutSolo("Multi.PlayType.Solo.Elsewhere");
    }

    private void OpenRoomSetting() => OpenWith(_roomCreateState, new MultiRoomSettingModalConfig
    {
        OnClickCreateButton = ExitAfter(_multiSelectPlayTypeModel.OnClickCreate),
        OnReleaseExpired = ExitAfter(_multiSelectPlayTypeModel.OnReleaseExpired),
    });

    private void OpenRoomList() => OpenWith(
        _roomListState, new MultiRoomListConfig { OnJoinRoom = ExitAfter(_multiSelectPlayTypeModel.OnClickJoin) });
}
