namespace Tarnel;

/// <summary>Asks the host whether a player is to go, and sends him away. He can't come back into this room.</summary>
public sealed class GuestRemoval(UserInfo userInfo, MessageRepository texts, UIGenericModalStateFactory dialogs)
{
    /// <param name="owner">The modal from which it is asked; the dialogs go with it.</param>
    /// <param name="removed">Runs when the player has gone.</param>
    /// <param name="closed">Runs when the host has read that he has.</param>
    public void Ask(VkoStateBehaviour owner, RoomPlayer player, Action? removed, Action closed) =>
        dialogs.Ask(owner, "Multi.KickGuest", TextAbout(player, "Multi.KickGuestConfirm"), () =>
        {
            Remove(player);
            dialogs.Tell(owner, "Multi.KickGuest", TextAbout(player, "Multi.KickGuestCompleted"), onRead: closed);
            removed?.Invoke();
        });

    private string TextAbout(RoomPlayer player, string label) => texts.GetMessage(label, player.ShownName.AsPlain());

    /// <summary>The waiting room reports the list to the game server.</summary>
    private void Remove(RoomPlayer player)
    {
        var userId = RoomnetPropertiesUtils.GetPlayerInfo(player).userId;
        RoomnetPropertiesUtils.KickPlayer(player);
        var kicked = userInfo.currentMultiInfo.kickedUserIdList;
        if (userId > 0 && !kicked.Contains(userId)) kicked.Add(userId);
    }
}
