using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Server.Routes;

/// <summary>
/// The rooms that the player may join now, then those for which he hasn't come far enough. One that asks for its number
/// isn't listed.
/// </summary>
sealed class MultiGets : Route<Request.Quest.Multi.Gets, Response.Quest.Multi.Gets>
{
    private const int Most = 30;

    protected override Response.Quest.Multi.Gets Answer(Request.Quest.Multi.Gets request, Call call) => new()
    {
        rooms =
        [
            .. call.MultiRooms.At(call)
                .Where(room => request.masterQuestChapterId == 0
                    || room.Row.masterQuestChapterId == request.masterQuestChapterId)
                .Where(room => !room.Row.needsNumber)
                .Select(room => room.Row with { refusal = MultiDoor.RefusalOf(room, call) })
                .Where(row => row.refusal
                    is ErrorCode.None or ErrorCode.MultiJoinNotCleared or ErrorCode.MultiJoinLocked)
                .OrderBy(row => row.refusal).Take(Most),
        ],
    };
}

sealed class MultiOpen : Route<Request.Quest.Multi.Open, Response.Quest.Multi.Open>
{
    protected override Response.Quest.Multi.Open Answer(Request.Quest.Multi.Open request, Call call)
    {
        var quest = new Quest(call, request.masterQuestChapterId);
        quest.RequireOpen();
        if (quest.IsStory || quest.Chapter.PlayModeType == PlayModeType.Solo)
            throw new Refused(ErrorCode.MultiRoomCanNotOpen, "This chapter is played alone");
        // The name opens the room service's door, so it must be no other room's.
        if (!Guid.TryParseExact(request.roomnetRoomName, "D", out var name))
            throw new Refused(ErrorCode.MultiRoomCanNotOpen, "That is no name for a room");
        var row = new QuestMultiRoom
        {
            questMultiRoomId = $"{Guid.NewGuid():D}",
            masterQuestChapterId = quest.Id,
            maxUserCount = quest.Chapter.RoomSize(),
            roomnetRoomName = $"{name:D}",
            openedAt = call.Now,
        };
        MultiDoor.Condition(row, quest.Chapter, new()
        {
            needsNumber = request.needsNumber, minCharacterLevel = request.minCharacterLevel,
            isCleared = request.isCleared, canAutoPlay = request.canAutoPlay, message = request.message,
        });
        return new() { room = MultiDoor.WithTicket(call.MultiRooms.Open(row, call), call) };
    }
}

sealed class MultiJoin : Route<Request.Quest.Multi.Join, Response.Quest.Multi.Join>
{
    protected override Response.Quest.Multi.Join Answer(Request.Quest.Multi.Join request, Call call)
    {
        var room = call.MultiRooms.At(call).FirstOrDefault(room => room.Row.number == request.number)
            ?? throw new Refused(ErrorCode.MultiJoinNotFound, "There is no such room");
        if (MultiDoor.RefusalOf(room, call) is not ErrorCode.None and var refusal)
        {
            throw new Refused(refusal, refusal == ErrorCode.MultiJoinLocked
                ? $"{new Quest(call, room.Row.masterQuestChapterId).Opener}"
                : "The player can't join this room");
        }
        var entered = MultiDoor.WithTicket(room, call);
        return new() { room = entered with { guestUsers = room.GuestsWith(call.Player.userId) } };
    }
}

/// <summary>Changes the room as its host wishes. Who is in it, and who he is, the server knows better.</summary>
sealed class MultiUpdate : Route<Request.Quest.Multi.Update, Response.Quest.Multi.Update>
{
    protected override Response.Quest.Multi.Update Answer(Request.Quest.Multi.Update request, Call call)
    {
        var sent = request.room ?? throw new Refused(ErrorCode.InvalidInputData, "No room was sent");
        var isClosing = sent.status == QuestMultiRoomStatus.Close;
        // Who leaves as the last may have been missed before he says so.
        if (isClosing && call.MultiRooms.Find(sent.questMultiRoomId, call) is null) return new();
        var room = call.MultiRooms.Require(sent.questMultiRoomId, call);
        if (room.HostId != call.Player.userId)
            throw new Refused(ErrorCode.MultiRoomUpdate, "Only its host changes a room");
        MultiDoor.Condition(room.Row, call.Master.QuestChapter.Require(room.Row.masterQuestChapterId), sent);
        call.RoomTickets.Revoke(room.Row.kickUserIds!, room.Name);
        if (isClosing) call.MultiRooms.Close(room);
        else if (sent.status != QuestMultiRoomStatus.Play) room.Row.status = sent.status;
        else if (room.Row.status != QuestMultiRoomStatus.Play) room.Play(call.Now, call.Player.userId);
        return new() { room = room.Row };
    }
}

/// <summary>Who may come in, and on what conditions.</summary>
static class MultiDoor
{
    private const int LongestMessage = 60, HighestLevel = 50, MostKicked = 100;

    public static ErrorCode RefusalOf(MultiRoom room, Call call)
    {
        var (row, player) = (room.Row, call.Player);
        if (row.kickUserIds?.Contains(player.userId) == true) return ErrorCode.MultiJoinKicked;
        if (row.status != QuestMultiRoomStatus.Open) return ErrorCode.MultiJoinNotOpen;
        var quest = new Quest(call, row.masterQuestChapterId);
        if (quest.Opener != 0) return ErrorCode.MultiJoinLocked;
        if (!IsReady(quest, row, player)) return ErrorCode.MultiJoinNotCleared;
        return room.IsFull && !room.Members.Contains(player.userId) ? ErrorCode.MultiJoinNotEmpty : ErrorCode.None;
    }

    /// <summary>The ticket is for the eyes of the one player who calls.</summary>
    public static QuestMultiRoom WithTicket(MultiRoom room, Call call) => room.Row with
    {
        roomnetConfig = call.RoomTickets.Issue(call.Player.userId, room.Name, call.Player.status.name),
    };

    public static void Condition(QuestMultiRoom room, MasterQuestChapter chapter, QuestMultiRoom wish)
    {
        room.needsNumber = wish.needsNumber;
        room.minCharacterLevel = Math.Clamp(wish.minCharacterLevel, 0, HighestLevel);
        room.isCleared = wish.isCleared;
        room.canAutoPlay = wish.canAutoPlay && chapter.CanAutoPlay != 0;
        var message = PlayerText.Clean(wish.message);
        room.message = message.Length > LongestMessage ? message[..LongestMessage] : message;
        room.kickUserIds = [.. (room.kickUserIds ?? []).Union(wish.kickUserIds ?? []).Take(MostKicked)];
    }

    private static bool IsReady(Quest quest, QuestMultiRoom room, Players.Player player) =>
        quest.IsOpen && (!room.isCleared || quest.IsCleared(quest.Id))
        && FirstFellows.LeadersOf(player).Any(one => one.level >= room.minCharacterLevel);
}
