namespace VkoUI;

/// <summary>The message box of the game. Its window takes the first of its sizes that holds the message.</summary>
public sealed partial class UIGenericModal : UIModalBase
{
    public enum ButtonLayout { ALERT, DIALOG, HIDE_BUTTON, CHECK_BOX_DIALOG }
    public enum ReturnValue { Positive, Negative, Cancel }
    public enum WindowSizeMode { SIZE_OF_6LINE, SIZE_OF_10LINE }

    private const float DIALOG_BUTTON_POSITION = -256;
    private const float BUTTON_NOT_ACTIVE_POSITION = -39;
    private const float SHADE_BESIDE = 0.3f;
    private const float CHECK_BOX_ACTIVE_POSITION = 36;

    [Part] public readonly XIUITextExtends title, message;
    [Part] public readonly XIUIButtonExtends closeButton, positiveButton, negativeButton;
    [Part] public readonly XIUICheckBox checkBox;
    [Field] private readonly UIModalWindowBehaviour _window;
    [Field] private readonly List<WindowSizeData> _windowSizeTable = [];

    public WindowSizeMode windowSizeMode { get; private set; } = WindowSizeMode.SIZE_OF_10LINE;

    public static Entity CreateEntity(
        string? title = null, string? message = null, string? positive = null, string? negative = null,
        Action? onPositive = null, Action? onNegative = null, ButtonLayout buttonLayout = ButtonLayout.DIALOG,
        UIModalWindowBehaviour.DisplayType displayType = UIModalWindowBehaviour.DisplayType.TITLE_ONLY,
        bool cancelable = false, bool topLevelModal = false) => new()
    {
        title = title,
        message = message,
        positiveButtonLabel = positive,
        negativeButtonLabel = negative,
        positiveButton = { onClick = onPositive },
        negativeButton = { onClick = onNegative },
        buttonLayout = buttonLayout,
        displayType = displayType,
        cancelable = cancelable,
        topLevelModal = topLevelModal,
    };

    public static Entity CreateAlertEntity(
        string? title = null, string? message = null, string? negative = null, Action? onNegative = null,
        bool cancelable = false, bool topLevelModal = false) =>
        CreateEntity(title, message, null, negative, null, onNegative, ButtonLayout.ALERT,
            cancelable: cancelable, topLevelModal: topLevelModal);

    public override void OnSet()
    {
        negativeButton.SetLabel(entity.negativeButtonLabel);
        positiveButton.SetLabel(entity.positiveButtonLabel);
        AnswerKeyPresenter.Mark(positiveButton, entity.isPositiveUsual);
        foreach (var button in (ReadOnlySpan<XIUIButton>)[positiveButton, negativeButton, closeButton])
            button.button.Heed = entity.heed;
        // Whoever goes on clicking beside it means no answer, however long he does.
        modal.background.Heed = entity.heed == Heed.None ? Heed.None : Heed.Decision;
        _window.ChangeLayoutMode(entity.displayType);
        _window.Object.Rect.SetAnchoredPositionX(entity.aside);

        // What is asked about beside the window stays in the light.
        modal.background.Object.GetOrAdd<CanvasGroup>().Alpha = entity.aside == 0 ? 1 : SHADE_BESIDE;
        Arrange(entity.buttonLayout);
        FitMessage();
    }

    public void SetWindowSizeMode(WindowSizeMode mode)
    {
        if (DataTable.GetData(_windowSizeTable, mode) is not { } row) return;
        windowSizeMode = mode;
        _window.Object.Rect.SizeDelta = row.windowSize;
    }

    private void Arrange(ButtonLayout layout)
    {
        var asks = layout is ButtonLayout.DIALOG or ButtonLayout.CHECK_BOX_DIALOG;
        positiveButton.Object.ActiveSelf = asks;
        negativeButton.Object.ActiveSelf = layout != ButtonLayout.HIDE_BUTTON;
        negativeButton.rectTransform.SetAnchoredPositionX(asks ? DIALOG_BUTTON_POSITION : 0);
        checkBox.Object.ActiveSelf = layout == ButtonLayout.CHECK_BOX_DIALOG;
        message.Object.Rect.SetAnchoredPositionY(layout switch
        {
            ButtonLayout.HIDE_BUTTON => BUTTON_NOT_ACTIVE_POSITION,
            ButtonLayout.CHECK_BOX_DIALOG => CHECK_BOX_ACTIVE_POSITION,
            _ => 0,
        });
    }

    /// <summary>A message too long for the largest window is written smaller.</summary>
    private void FitMessage()
    {
        var taken = checkBox.Object.ActiveSelf ? 2 * CHECK_BOX_ACTIVE_POSITION : 0;
        var needed = message.textObject!.preferredHeight + taken;
        var row = _windowSizeTable.Find(row => needed <= row.messageMaxSize.Y)
            ?? DataTable.GetData(_windowSizeTable, WindowSizeMode.SIZE_OF_10LINE);
        if (row is null) return;
        SetWindowSizeMode(row.type);
        message.Object.Rect.SetSizeDelaY(row.messageMaxSize.Y - taken);
    }

    public sealed class WindowSizeData : TableDataBase<WindowSizeMode>
    {
        [Field] public Vector2 windowSize { get; set; }
        [Field] public Vector2 messageMaxSize { get; set; }
    }

    public partial class Entity
    {
        public ButtonLayout buttonLayout;
        public UIModalWindowBehaviour.DisplayType displayType = UIModalWindowBehaviour.DisplayType.TITLE_ONLY;
        public string? positiveButtonLabel;
        public string? negativeButtonLabel;

        /// <summary>Whether Enter agrees: nothing is lost by it, and hardly anybody says no.</summary>
        public bool isPositiveUsual;

        /// <summary>Whether the cross ends it; only some display types show one.</summary>
        public bool cancelable;

        /// <summary>Whether it stands over everything, covers and locks included.</summary>
        public bool topLevelModal;

        /// <summary>For what comes by itself, so that whoever goes on clicking must see it first.</summary>
        public Heed heed;

        /// <summary>How far its window stands to the right of the middle.</summary>
        public float aside;

        public bool exitOnPositiveButtonTouched = true;
        public bool exitOnNegativeButtonTouched = true;
        public bool enableExitOnBackgroundTouched = true;
        public Action? onPositiveButtonActionAfterClosed;
    }
}
