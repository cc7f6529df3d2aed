namespace VkoUI;

/// <summary>Alone or together, and together in whose room.</summary>
public sealed partial class UIMultiSelectPlayTypeModal : UIModalBase
{
    [Part] public readonly XIUIText questTitle;
    [Part] public readonly XIUIButtonExtends joinRoomButton, createRoomButton, soloPlayButton;

    /// <summary>Says in place of the button's note why nobody goes alone.</summary>
    public void ShutSolo(string reason)
    {
        soloPlayButton.SetEnabled(false);
        soloPlayButton.Object.Find("note")?.Get<Localize>()?.SetTerm(reason);
    }
}

/// <summary>On what conditions others may join. Its record follows what the player chooses.</summary>
public sealed partial class UIMultiRoomSettingModal : UIModalBase
{
    public enum Settings { CREATE, UPDATE }

    [Part] public readonly XIUISwitchSelector
        roomNumberSelector, roomConditionSelector, questClearedSelector, autoModeSelector;
    [Part] public readonly XIUIButtonExtends cancelButton, createButton;
    [Part] public readonly XIUIPullDown limitLevelPullDown;
    [Field] private readonly TextField _comment;
    [Field] private readonly CanvasGroup _conditions;
    [Field] private readonly XIUIText _createLabel;

    public override void OnSet()
    {
        _comment.SetSilently(entity.comment);
        _createLabel.Set(LocalizeTranslator.Translate(
            entity.settings == Settings.UPDATE ? "Multi.Room.Update" : "Multi.Room.Create"));
        ShowConditions(entity.roomConditionSelector.isOn);
    }

    protected override void OnFirstSet()
    {
        _comment.Changed += text => entity.onCommentChanged?.Invoke(text);
        roomConditionSelector.switchSelector.AddCallback(
            () => ShowConditions(roomConditionSelector.switchSelector.isOn));
    }

    /// <summary>Without conditions their controls can't be touched.</summary>
    private void ShowConditions(bool areOn) =>
        (_conditions.Alpha, _conditions.Interactable, _conditions.BlocksTouches) = (areOn ? 1 : 0.35f, areOn, areOn);

    public partial class Entity
    {
        public string comment = "";
        public Action<string>? onCommentChanged;
        public Settings settings;
    }
}

/// <summary>Asks for the number of a room that somebody has told the player.</summary>
public sealed partial class UIMultiRoomJoinModal : UIModalBase
{
    public const int CHARACTER_LIMIT = 8;

    [Part] public readonly XIUIText joinMessage;
    [Part] public readonly XIUIButtonExtends joinButton, cancelButton;
    [Field] private readonly TextField _roomId;

    protected override void OnFirstSet()
    {
        _roomId.MaxLength = CHARACTER_LIMIT;
        joinButton.isLock = true;
        _roomId.Changed += Read;
    }

    /// <summary>Anything but a whole number keeps the door shut.</summary>
    private void Read(string text)
    {
        var isNumber = text.Length == CHARACTER_LIMIT && text.All(char.IsAsciiDigit);
        entity.enteredRoomId = isNumber ? int.Parse(text, System.Globalization.CultureInfo.InvariantCulture) : 0;
        joinButton.isLock = !isNumber;
    }

    public partial class Entity
    {
        /// <summary>0 until a whole number stands there.</summary>
        public int enteredRoomId;
    }
}
