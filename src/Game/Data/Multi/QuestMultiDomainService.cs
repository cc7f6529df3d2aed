/*
 * Takes the player through co-op play: listing rooms, opening or joining one, changing it as host,
 * and starting and finishing its quest. OpenAsync and JoinAsync both end in EnterAsync, which
 * makes the room the current one and shares it through userInfo. Changes are chained through
 * _update, so each is built on the result of the one before. Changing a room and starting a quest
 * need a current room and throw without one, while FinishAsync takes its chapter from userInfo.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Services;

/// <summary>What the player does with the game server's rooms of co-op play, and the quests that begin there.</summary>
public sealed class QuestMultiDomainService(
    ServerRequest server,
    QuestMultiRoomRepository rooms,
    QuestChapterRepository chapters,
    MissionRepository missions,
    ItemRepository items,
    UserStatusRepository status,
    UserQuestEpisodeTicketRepository tickets,
    RewardUpdater rewards,
    UserInfo userInfo)
{
    /// <summary>
    /// The change that was asked for last, which the next one waits for. It begins as completed, so
    /// the first change has nothing to wait for.
    /// </summary>
    private Task _update = Task.CompletedTask;
    /// <summary>
    /// Set only on entering a room and 0 before that; Reset leaves it as it is.
    /// </summary>
    private long _userId;

    private UserQuestMultiRoom Current =>
        rooms.GetCurrentRoom() ?? throw new InvalidOperationException("The player is in no room");

    public UserQuestMultiRoom? GetCurrentRoom() => rooms.GetCurrentRoom();

    /// <summary>The player's own, as the room that was opened or joined last knows it.</summary>
    public long GetUserId() => _userId;

    public void Reset() => rooms.Reset();

    /// <summary>Those that may be joined, and those that ask for more. The player is in none of them afterwards.</summary>
    /// <param name="masterQuestChapterId">0 for every chapter.</param>
    public async Task<IReadOnlyList<UserQuestMultiRoom>> GetsAsync(long masterQuestChapterId)
    {
        var response = await server.PostAsync(
            new Request.Quest.Multi.Gets { masterQuestChapterId = masterQuestChapterId });
        // Comes after the request, so a failed one leaves the known rooms alone, and before the
        // update, so that rooms from an earlier answer don't end up in the result.
        rooms.Reset();
        await rooms.UpdateDataAsync(response.rooms ?? []);
        return [.. rooms.Models.Values];
    }

    /// <summary>Null where it fails, of which the player has been told.</summary>
    public async Task<UserQuestMultiRoom?> OpenAsync(Request.Quest.Multi.Open settings)
    {
        var request = server.PostAsync(settings);
        // A failed request and an answer without a room both end here.
        if (await AnswerOf(request) is not { room: { } room }) return null;
        // In dummy mode the chapter and the room name are taken from the settings that were sent,
        // not from the answer.
        if (ServerRequest.IsDummy)
        {
            room.masterQuestChapterId = settings.masterQuestChapterId;
            room.roomnetRoomName = settings.roomnetRoomName;
        }
        // A room that has just been opened starts at None, whatever status the answer carries.
        room.status = QuestMultiRoomStatus.None;
        return await EnterAsync(room, room.hostUser?.userId, MultiRoomEntryMode.Create);
    }

    /// <inheritdoc cref="OpenAsync"/>
    public async Task<UserQuestMultiRoom?> JoinAsync(int number)
    {
        var request = server.PostAsync(new Request.Quest.Multi.Join { number = number });
        // The player is taken to be the last guest in the answer, so this relies on the newest
        // guest being listed last. Without guests there is no id, and EnterAsync returns null.
        return await AnswerOf(request) is { room: { } room }
            ? await EnterAsync(room, room.guestUsers?.LastOrDefault()?.userId, MultiRoomEntryMode.Join)
            : null;
    }

    /// <summary>
    /// Changes the room that the player hosts. Changes are sent one after the other, and one that is refused leaves
    /// the room as it was.
    /// </summary>
    public Task<Struct.QuestMultiRoom?> UpdateAsync(Func<Struct.QuestMultiRoom, Struct.QuestMultiRoom> change) =>
        SendUpdate(room => Logged(change(room)));

    /// <summary>
    /// Goes through the same chain, so the room closes only after the changes already waiting. The
    /// copy leaves the current room untouched until the server has accepted it.
    /// </summary>
    public Task RequestCloseAsync() => SendUpdate(room => room with { status = QuestMultiRoomStatus.Close });

    public async Task<Response.Quest.Multi.Start> StartAsync(Struct.QuestEnemy[] questEnemies)
    {
        // Throws before anything is sent if the player is in no room.
        var room = Current;
        var response = await server.PostAsync(new Request.Quest.Multi.Start
            {
                masterQuestChapterId = room.room.masterQuestChapterId,
                boostItemIds = [],
                questMultiRoomId = room.QuestMultiRoomId,
                enemies = questEnemies,
            });
        await chapters.UpdateDataAsync(response.questChapter);
        await status.UpdateDataAsync(response.userStatus);
        await items.UpdateDataAsync(response.items);
        await tickets.UpdateDataAsync(response.tickets);
        return response;
    }

    public async Task<Response.Quest.Multi.Finish> FinishAsync(
        BattleResultData battleResultData, IEnumerable<long> masterMultiAchievementIds,
        IEnumerable<Struct.QuestStampLog> questStampLogs)
    {
        var request = battleResultData.Report<Request.Quest.Multi.Finish>();
        // The room may be gone by now.
        request.masterQuestChapterId = userInfo.currentQuestInfo.masterQuestChapterId;
        request.stamps = [.. questStampLogs];
        request.masterMultiAchievementIds = [.. masterMultiAchievementIds];
        // Only a cleared quest passes a question text; for any other result it is null.
        var response = await server.PostAsync(
            request, question: request.isCleared ? "Error.NetworkErrorAfterWin" : null);
        await chapters.UpdateDataAsync(response.questChapter);
        await missions.UpdateDataAsync(response.missions);
        await status.UpdateDataAsync(response.userStatus);
        await rewards.UpdateDataAsync(response.reward);
        return response;
    }

    private static Struct.QuestMultiRoom Logged(Struct.QuestMultiRoom room)
    {
        var guests = (room.guestUsers ?? []).Select(guest => $"GuestId: {guest.userId},");
        CrashlyticsLogger.Log(
            $"[MultiRoomUpdateLog] SelfUserId: {SignatureProvider.Instance?.XUID()},RoomStatus: {room.status},"
            + $"HostId: {room.hostUser?.userId},HostName: {room.hostUser?.userName},{string.Concat(guests)}");
        return room;
    }

    /// <summary>A request that fails is cancelled.</summary>
    private static async Task<T?> AnswerOf<T>(Task<T> request) where T : class
    {
        // Waits for the end without throwing, so that the outcome can be tested. The await below
        // then only unwraps a finished result, and a failed or cancelled request gives null.
        await ((Task)request).Settled();
        return request.IsCompletedSuccessfully ? await request : null;
    }

    private async Task<UserQuestMultiRoom?> EnterAsync(
        Struct.QuestMultiRoom room, long? userId, MultiRoomEntryMode entry)
    {
        // The order matters: old rooms go first, then the id of the new one is set and its row
        // stored, and only then can GetCurrentRoom find it.
        rooms.Reset();
        rooms.CurrentQuestMultiRoomId = room.questMultiRoomId ?? "";
        await rooms.UpdateDataAsync(room);
        // Without a user id or a current room, neither the shared info nor the listeners hear of
        // the room, though the repository has already been refilled.
        if (userId is not { } id || rooms.GetCurrentRoom() is not { } entered) return null;
        _userId = id;
        var shared = userInfo.currentMultiInfo;
        (shared.room, shared.roomEntryMode) = (entered, entry);
        // The list outlives a single room, so those kicked from the last one must not count in
        // this one.
        shared.kickedUserIdList.Clear();
        // Published last, so that listeners find the user id and the shared info already in place.
        World.Current.Messages.Publish(new MultiRoomJoined(entered));
        return entered;
    }

    private Task<Struct.QuestMultiRoom?> SendUpdate(Func<Struct.QuestMultiRoom, Struct.QuestMultiRoom> change)
    {
        // Current is read here, at the time of the call, so being in no room throws at once and
        // leaves the chain as it was.
        var update = UpdateAfter(_update, Current, change);
        _update = update;
        return update;
    }

    private async Task<Struct.QuestMultiRoom?> UpdateAfter(
        Task earlier, UserQuestMultiRoom current, Func<Struct.QuestMultiRoom, Struct.QuestMultiRoom> change)
    {
        // Waits only for the earlier change to end; if that one failed, this one is still sent.
        await earlier.Settled();
        // Applied when its turn comes, not when it was asked for: if one waiting change sets the
        // status and the next the name, the second starts from the first's result and keeps both.
        var changed = change(current.room);
        var response = await server.PostAsync(new Request.Quest.Multi.Update { room = changed });
        // Reached only if the request didn't throw, so a refused change leaves the room alone. The
        // room keeps what was sent, while the caller gets the server's version.
        current.room = changed;
        return response.room;
    }
}
