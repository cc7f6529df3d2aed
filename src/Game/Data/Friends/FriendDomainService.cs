/*
 * Sends the player's friend requests to the server and keeps the friend list and the missions in
 * step with the answers. Changes and the search go through TryAsync, which turns a canceled call
 * into null. The plain lists are posted directly, so there a cancellation reaches the caller as an
 * exception. Only the friends themselves are stored; recommendations and applications are just
 * handed back.
 */
using Asked = Tarnel.ApiSchema.Payload.Request.Api.Friend;
using Told = Tarnel.ApiSchema.Payload.Response.Api.Friend;

namespace Tarnel.Services;

/// <summary>What answers with false or null has failed, and the player has been told why.</summary>
public sealed class FriendDomainService(ServerRequest server, MissionRepository missions, UserFriendRepository friends)
{
    public async Task RequestFriendGetsAsync() => await friends.UpdateDataAsync(
        (await server.PostAsync(new Asked.Gets())).userProfiles ?? []);

    public Task<Told.Search?> RequestFriendSearchAsync(long targetUserId) =>
        TryAsync(new Asked.Search { targetUserId = targetUserId });

    public async Task<Struct.UserProfile[]> RequestFriendRecommendAsync() =>
        (await server.PostAsync(new Asked.Recommend())).userProfiles ?? [];

    public async Task<Struct.UserProfile[]> RequestFriendNearRankAsync() =>
        (await server.PostAsync(new Asked.Near())).userProfiles ?? [];

    public async Task<Struct.FriendApplication[]> RequestFriendApplicationSentAsync() =>
        (await server.PostAsync(new Asked.Application.Sent()))
        .applications ?? [];

    public async Task<Struct.FriendApplication[]> RequestFriendReceivedAsync() =>
        (await server.PostAsync(new Asked.Application.Received())).applications ?? [];

    /// <summary>Whoever has asked this player before is his friend now, and so among them.</summary>
    public async Task<bool> RequestFriendApplyAsync(long targetUserId)
    {
        // Null means canceled: neither the missions nor the friends are touched then.
        var answer = await TryAsync(new Asked.Apply { targetUserId = targetUserId });
        if (answer is null) return false;
        await missions.UpdateDataAsync(answer.missions);
        // The application has gone through by now, so a canceled reload doesn't turn the answer
        // into false. LabelAfterAsking reads the list that this brings up to date, so it belongs
        // after this call.
        await RequestFriendGetsAsync().Settled();
        return true;
    }

    /// <summary>What there is to say to one who has asked.</summary>
    public string LabelAfterAsking(long userId) =>
        friends.Models.ContainsKey(userId) ? "User.FriendRequestAcceptComplete" : "User.FriendRequestComplete";

    /// <summary>
    /// Updates the missions only. The friend list isn't asked for here, unlike after
    /// RequestFriendApplyAsync.
    /// </summary>
    public async Task<bool> RequestFriendApplicationApproveAsync(string applicationId)
    {
        var answer = await TryAsync(new Asked.Application.Approve { applicationId = applicationId });
        if (answer is not null) await missions.UpdateDataAsync(answer.missions);
        return answer is not null;
    }

    public async Task<bool> RequestFriendApplicationDenyAsync(string applicationId) =>
        await TryAsync(new Asked.Application.Deny { applicationId = applicationId }) is not null;

    public async Task<bool> RequestFriendApplicationDeleteAsync(string applicationId) =>
        await TryAsync(new Asked.Application.Delete { applicationId = applicationId }) is not null;

    public async Task<bool> RequestFriendDeleteAsync(long targetUserId)
    {
        var answer = await TryAsync(new Asked.Delete { targetUserId = targetUserId });
        if (answer is null) return false;
        await missions.UpdateDataAsync(answer.missions);
        // Taken out locally instead of loading the list again; one who isn't in it is passed over.
        if (friends.Models.GetValueOrDefault(targetUserId) is { } friend) await friends.RemoveModelAsync(friend);
        return true;
    }

    /// <summary>
    /// Null stands for a canceled call and nothing else; any other failure is thrown to the caller.
    /// </summary>
    private async Task<T?> TryAsync<T>(IRequest<T> request) where T : ResponsePayload
    {
        var call = server.PostAsync(request);
        // Waits for the end without throwing on cancellation, so that IsCanceled can be read. The
        // second await then fetches the result of the finished call or throws its error.
        await call.Settled();
        return call.IsCanceled ? null : await call;
    }
}
