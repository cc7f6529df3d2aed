namespace Tarnel;

/// <summary>Tells a player why he is no longer in his room. It outlasts the screen that he was on.</summary>
public static class RoomFarewell
{
    public static void TellLineLost(this UIGenericModalStateFactory dialogs) =>
        Tell(dialogs, "Error.Error", "Multi.LineLost", "General.Close");

    /// <param name="room">As it was at last; without one it was gone before he came in.</param>
    public static void TellRemoval(this UIGenericModalStateFactory dialogs, IRoom? room)
    {
        var label = room is null ? "Multi.RoomDeleted"
            : room.Properties.GetValueOrDefault(RoomnetPropertiesUtils.HasSetOut) is true ? "Multi.LeftBehind"
            : "Multi.AskedToLeave";
        Tell(dialogs, label, label + "Warning", "General.OK");
    }

    private static void Tell(UIGenericModalStateFactory dialogs, string title, string message, string button) =>
        dialogs.TellAsync(title, message, button, CancellationToken.None, isUnasked: true)
            .Forget("Why he is out of his room");
}
