/*
 * Draws the waiting room: the seats, the enemy preview with its hint, the chat, the quest's
 * information and the button to get ready or set out. The view's OnSet deals the players out to
 * the cells by seat and ends with OnUpdateChatMessage, which can also be called alone when a new
 * message comes. The information and the ready button draw their own records and report presses
 * through callbacks kept there. Those are looked up at the moment of the press, so a new record
 * needs no new wiring.
 */
namespace VkoUI;

/// <summary>Who goes along, and what is still to be settled before the quest begins.</summary>
public sealed partial class UIMultiWaitingRoomView : UIClassBase
{
    [Part] public readonly XIUILoadSceneObjectRender enemyPreview;
    [Part] public readonly XIUIMultiWaitingRoomInformation information;
    [Part] public readonly XIUIButtonExtends partyFormationButton, leaveRoomButton, chatButton;
    [Part] public readonly XIUIMultiWaitingRoomReadyButton readyButton;
    [Part] public readonly XIUIText hint, chatMessage;
    [Part] public readonly XIUIStampWindow stampWindow;

    /// <summary>In the order of the seats.</summary>
    [Field] private readonly XIUIMultiWaitingRoomPlayerCell[] _playerCells = [];
    [Field] private readonly XIUIButtonExtends _stampButton;
    [Field] private readonly SceneObject _hintContainer, _chatBubble, _closedNote;

    /// <summary>
    /// The index is the seat. Cells of seats that this room doesn't have are included, though
    /// hidden.
    /// </summary>
    public IReadOnlyList<XIUIMultiWaitingRoomPlayerCell> players => _playerCells;

    /// <summary>
    /// The preview is shown while the seats fill no more than half of the cells: of six cells,
    /// three seats keep it and four hide it.
    /// </summary>
    public override void OnSet()
    {
        // Six seats leave no room beside them.
        enemyPreview.Object.ActiveSelf = entity.playes.Length <= _playerCells.Length / 2;
        // The hint belongs to the preview and disappears with it, even if there is a text.
        _hintContainer.ActiveSelf = enemyPreview.Object.ActiveSelf && !string.IsNullOrEmpty(entity.hint);
        foreach (var (seat, cell) in _playerCells.Index())
        {
            // Cells beyond the last seat are hidden and not set, so they keep whatever record they
            // had. The loop runs over the cells, so seats beyond the last cell are not shown.
            cell.Object.ActiveSelf = seat < entity.playes.Length;
            if (cell.Object.ActiveSelf) cell.Set(entity.playes[seat]);
        }
        OnUpdateChatMessage(entity.chatMessage);
    }

    public void OnUpdateChatMessage(string? message)
    {
        // Kept in the record, so that setting the same record again shows the latest message and
        // not the first.
        entity.chatMessage = message;
        chatMessage.Set(message);
        _chatBubble.ActiveSelf = !string.IsNullOrEmpty(message);
        // Reads the bubble's state from the line above, so the order matters. The note appears
        // only in a closed room without a message.
        _closedNote.ActiveSelf = entity.isClosed && !_chatBubble.ActiveSelf;
    }

    /// <summary>Makes way for the party's own screen, and comes back after it.</summary>
    public void SetShowMode(bool show) =>
        (canvasGroup.Alpha, canvasGroup.BlocksTouches, canvasGroup.Interactable) = (show ? 1 : 0, show, show);

    protected override void OnFirstSet() => _stampButton.OnClick = stampWindow.Toggle;

    public partial class Entity
    {
        /// <summary>One for each seat.</summary>
        public XIUIMultiWaitingRoomPlayerCell.Entity[] playes = [];

        /// <summary>Nobody else gets into this game, so the seats stay empty.</summary>
        public bool isClosed;
    }
}

/// <summary>The room's quest, its number and its conditions.</summary>
public sealed partial class XIUIMultiWaitingRoomInformation : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends questDetailsButton, settingButton;
    [Part] public readonly XIUIText questTitle, roomId;
    [Part] public readonly XIUIText conditionLevelLimit, conditionUncleared, conditionAutoPlay;
    [Part<int[]>] public readonly XIUIText recommendCombatPower;
    [Field] private readonly SceneObject _roomIds;
    [Field] private readonly UIControlsSwitchSelector _scenarioSkipSwitch;

    public override void OnSet()
    {
        // The room's number is shown only for a private room.
        _roomIds.ActiveSelf = entity.isPrivate;
        _scenarioSkipSwitch.SetEnabled(entity.onSwitchScenarioSkip is not null);
        // A switch that already agrees with the record is left alone.
        if (_scenarioSkipSwitch.isOn != entity.isSkippedScenario) _scenarioSkipSwitch.SetSelected(entity.isSkippedScenario);
    }

    /// <summary>
    /// isOn is read when the switch is turned, so the callback gets the new position. Without a
    /// callback nothing happens.
    /// </summary>
    protected override void OnFirstSet() =>
        _scenarioSkipSwitch.onSwitch = () => entity.onSwitchScenarioSkip?.Invoke(_scenarioSkipSwitch.isOn);

    public partial class Entity
    {
        public bool isPrivate, isSkippedScenario;

        /// <summary>Without it the switch only shows what others have chosen.</summary>
        public Action<bool>? onSwitchScenarioSkip;
    }
}

/// <summary>A guest says that he is ready or not yet; the host sets out.</summary>
public sealed partial class XIUIMultiWaitingRoomReadyButton : XIUICustomBase
{
    public enum State { CANCEL, READY, QUEST_START }

    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger icon;
    [Part<int>] public readonly XIUITextExtends beforeAmount, afterAmount;
    [Field] private readonly UIButton _button;
    [Field] private readonly XIUIText _buttonLabel;
    [Field] private readonly SceneObject _questStartContainer;

    public override void OnSet() => UpdateButtonState();

    /// <summary>
    /// Draws everything that depends on the state. Call it after changing the state or the amounts
    /// in the record without setting it anew.
    /// </summary>
    public void UpdateButtonState()
    {
        var starts = entity.state == State.QUEST_START;
        _questStartContainer.ActiveSelf = starts;
        _buttonLabel.Set(LocalizeTranslator.Translate(GetButtonLabel(entity.state)));
        // The sound follows the state too, so it must be chosen again at each change.
        _button.SetEnabledSe(
            starts ? UISoundPlayer.SEList.SYS_QUEST_START : UISoundPlayer.SEList.SYS_TAP_DECISION);
        // It costs nothing to be ready.
        _button.Heed = starts ? Heed.Price : Heed.None;
        // The raised colour needs both the start state and isOverBaseAmount; a guest sees the
        // default one.
        beforeAmount.SetColor(starts && entity.isOverBaseAmount
            ? XIUITextExtends.ColorType.POSITIVE
            : XIUITextExtends.ColorType.DEFAULT);
        // This one ignores the state: an amount of -1 is shown as negative, 0 is still normal.
        afterAmount.SetColor(entity.afterAmount < 0
            ? XIUITextExtends.ColorType.NEGATIVE
            : XIUITextExtends.ColorType.DEFAULT);
    }

    /// <summary>
    /// Gives the term, not the translated words, so the caller has to translate it. CANCEL takes
    /// the last branch, as would any value added later.
    /// </summary>
    public static string GetButtonLabel(State state) => state switch
    {
        State.QUEST_START => "Quest.Start",
        State.READY => "Multi.Wait.Ready",
        _ => "Multi.Wait.NotReady",
    };

    protected override void OnFirstSet() => _button.onClick += () => entity.onClick?.Invoke();

    public partial class Entity
    {
        public State state;
        public bool isOverBaseAmount;
        public Action? onClick;
    }
}
