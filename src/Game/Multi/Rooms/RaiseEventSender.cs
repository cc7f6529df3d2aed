/*
 * Turns what happens in a battle or its chat into room events, each a one-byte code with a small
 * payload. Most methods pass whole numbers to Send, which packs them into an array for Raise;
 * texts, floats and objects go to Raise directly. Both end in IRoom.RaiseEvent, and the null check
 * on Roomnet.CurrentRoom makes every call do nothing outside a room. Receivers know the numbers
 * only by their position, so order and meaning must stay the same on both ends.
 */
using static Tarnel.RaiseEventSender.RaiseEventType;
using static Tarnel.RoomReceivers;

namespace Tarnel;

/// <summary>Tells the room what happens in a battle. Outside of a room it sends nothing.</summary>
public static partial class RaiseEventSender
{
    /// <summary>
    /// The position is the code that travels: BattleStart is 0, ChatIcon 6, ChatMessage 10. A name
    /// put in between shifts all later codes, and clients with different lists would misread each
    /// other.
    /// </summary>
    public enum RaiseEventType : byte
    {
        BattleStart, BattleFinish, StageFinish, FinishSceneLoading, FinishMultiSetup, FinishMultiDemo, ChatIcon,
        SwitchMember, Retire, Achievement, ChatMessage, Recover, BattleTime, ClearCache, BattleChangeElement,
        ComboCountUp, ComboEnd, SummonEnemy, BattleReserveMagicSpecial, BattleFireMagicSpecial, BattleForceAttack,
    }

    /// <summary>What a fight doesn't depend on: of somebody who talks without end, not all is heard.</summary>
    public static bool IsTalk(byte code) => (RaiseEventType)code is ChatIcon or ChatMessage;

    /// <summary>Only the players who are ready go.</summary>
    public static void SendBattleStartEvent(IReadOnlyList<int> actorNumbers) => Roomnet.CurrentRoom?.RaiseEvent(
        (byte)BattleStart, "", new RoomDelivery(Others) { Actors = actorNumbers });

    /// <summary>Who joins later gets it too. A message is a text, a phrase of the tables, or a stamp.</summary>
    public static void SendChatEvent(
        UserFavoriteCharacter favorite, string message, string stamp = "", bool isFixedPhrase = false,
        long masterMultiPhraseId = 0)
    {
        // Leaves before the record is built, since the sender's name comes from the room.
        if (Roomnet.CurrentRoom is not { } room) return;
        var record = new RoomChatMessage
        {
            stamp = stamp,
            message = message.CutTo(RoomChatMessage.LongestText),
            thumb = favorite.Thumbnail,
            character = new()
            {
                thumb = favorite.Thumbnail, rarity = (int)favorite.Rarity, attributeIcon = (int)favorite.Attribute,
            },
            userName = room.LocalPlayer.NickName,
            sendTimeInt = Roomnet.Client.ServerTimestamp,
            isHost = Roomnet.IsMasterClient,
            isFixedPhrase = isFixedPhrase,
            masterMultiPhraseId = masterMultiPhraseId,
        };
        // Travels as JSON text, the only form that RoomChatMessage.Read accepts, and that only up
        // to its own length limit. The cut of the message above helps to keep within it.
        room.RaiseEvent((byte)ChatMessage, record.Write(), new RoomDelivery(All, RoomCaching.AddToRoomCache));
    }

    /// <summary>
    /// A win with a clearTime of 95 travels as [1, 95].
    /// </summary>
    public static void SendBattleFinishEvent(bool win, int clearTime) => Send(BattleFinish, All, Bit(win), clearTime);

    /// <summary>When the time is over the master has ended its own stage already.</summary>
    public static void SendStageFinishEvent(bool win, bool timeover) =>
        Send(StageFinish, timeover ? Others : All, Bit(win), Bit(timeover));

    /// <summary>
    /// The code says it all here; listeners learn who is ready from the event's Sender.
    /// </summary>
    public static void SendFinishSceneLoadingEvent() => Roomnet.CurrentRoom?.Raise(FinishSceneLoading, All, "");
    public static void SendFinishMultiSetupEvent() => Roomnet.CurrentRoom?.Raise(FinishMultiSetup, All, "");
    public static void SendFinishMultiDemoEvent() => Roomnet.CurrentRoom?.Raise(FinishMultiDemo, All, "");

    public static void SendChatIconEvent(int iconId, int actorNumber) => Send(ChatIcon, All, iconId, actorNumber);
    public static void SendRecoverEvent(int teamId) => Send(Recover, Others, teamId);
    public static void SendRetireEvent(int teamId) => Send(Retire, All, teamId);

    public static void SendSwitchMemberEvent(int teamId, BattleTeamData.ActiveType target) =>
        Send(SwitchMember, Others, teamId, (int)target);

    public static void SendAchievementEvent(int teamId, Master.Achievement achievement, int value) =>
        Send(RaiseEventType.Achievement, All, teamId, (int)achievement, value);

    public static void SendBattleChangeElementEvent(BattleChangeElementAttackEvent change)
    {
        // A change marked as remote isn't raised again; otherwise machines could pass the same
        // change back and forth.
        if (change.IsRemote) return;
        Send(BattleChangeElement, All, change.TeamId, (int)change.MemberType, Bit(change.Reset), change.DebugLevel,
            change.MagicSpecialId, (int)change.TargetAttribute);
    }

    /// <summary>
    /// Goes past Send, which takes whole numbers only and would lose the fraction.
    /// </summary>
    public static void SendBattleTimeEvent(float time) => Roomnet.CurrentRoom?.Raise(BattleTime, Others, time);
    public static void SendComboCountUpEvent(float time) => Roomnet.CurrentRoom?.Raise(ComboCountUp, Others, time);
    public static void SendComboEndEvent() => Roomnet.CurrentRoom?.Raise(ComboEnd, Others, "");

    public static void SendSummonEnemyEvent(string enemyUniqueId) =>
        Roomnet.CurrentRoom?.Raise(SummonEnemy, Others, new[] { enemyUniqueId });

    /// <summary>
    /// Goes to the master alone, while the firing below goes to all but the sender, who gets no
    /// event for it.
    /// </summary>
    public static void SendBattleReserveMagicSpecialEvent(int teamId, int magicSpecialId) =>
        Send(BattleReserveMagicSpecial, MasterClient, teamId, magicSpecialId);

    public static void SendBattleFireMagicSpacialEvent(int teamId, int magicSpecialId) =>
        Send(BattleFireMagicSpecial, Others, teamId, magicSpecialId);

    /// <summary>
    /// Outside a room the trigger isn't even read, because the null check skips the arguments too.
    /// </summary>
    public static void SendBattleForceAttack(AttackTrigger trigger) => Roomnet.CurrentRoom?.Raise(
        BattleForceAttack, All,
        new SyncAttackTrigger(trigger.UnitController, trigger.MasterAttackId, trigger.AttributeType));

    private static int Bit(bool value) => value ? 1 : 0;

    /// <summary>
    /// The span lives only as long as the call, so the numbers are copied into an array that the
    /// room can keep.
    /// </summary>
    private static void Send(RaiseEventType type, RoomReceivers receivers, params ReadOnlySpan<int> numbers) =>
        Roomnet.CurrentRoom?.Raise(type, receivers, numbers.ToArray());

    /// <summary>
    /// Uses the overload without caching: who joins later gets none of these events, unlike chat
    /// messages.
    /// </summary>
    private static void Raise(this IRoom room, RaiseEventType type, RoomReceivers receivers, object data) =>
        room.RaiseEvent((byte)type, data, receivers);
}
