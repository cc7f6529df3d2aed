namespace VkoUI;

/// <summary>Asks before a player gives up the seat in a room.</summary>
public sealed partial class UIMultiLeaveRoomConfirmModal : UIModalBase
{
    [Part] public readonly XIUIText confirmMessage, notes;
    [Part] public readonly XIUIButtonExtends leaveButton, cancelButton;
}

/// <summary>Asks before a player opens a room and waits there for others.</summary>
public sealed partial class UIMultiWaitCreateRoomModal : UIModalBase
{
    [Part] public readonly XIUIText confirmMessage, notes;
    [Part] public readonly XIUIButtonExtends okButton, cancelButton;
}
