using Asked = Tarnel.ApiSchema.Payload.Request.Api.Friend;
using Told = Tarnel.ApiSchema.Payload.Response.Api.Friend;

namespace Tarnel.Server.Routes;

sealed class FriendGets : Route<Asked.Gets, Told.Gets>
{
    protected override Told.Gets Answer(Asked.Gets request, Call call) =>
        new() { userProfiles = new Friendships(call).Friends };
}

sealed class FriendSearch : Route<Asked.Search, Told.Search>
{
    protected override Told.Search Answer(Asked.Search request, Call call) =>
        new() { userProfile = new Friendships(call).Find(request.targetUserId) };
}

sealed class FriendRecommend : Route<Asked.Recommend, Told.Recommend>
{
    protected override Told.Recommend Answer(Asked.Recommend request, Call call) =>
        new() { userProfiles = new Friendships(call).Suggest(one => call.Now - one.loginAt) };
}

sealed class FriendNear : Route<Asked.Near, Told.Near>
{
    protected override Told.Near Answer(Asked.Near request, Call call) => new()
    {
        userProfiles = new Friendships(call)
            .Suggest(one => Math.Abs(one.rank!.level - call.Player.status.userRank!.level)),
    };
}

sealed class FriendApply : Route<Asked.Apply, Told.Apply>
{
    protected override Told.Apply Answer(Asked.Apply request, Call call)
    {
        new Friendships(call).Apply(request.targetUserId);
        return new() { missions = call.Missions.All };
    }
}

sealed class FriendDelete : Route<Asked.Delete, Told.Delete>
{
    protected override Told.Delete Answer(Asked.Delete request, Call call)
    {
        new Friendships(call).Part(request.targetUserId);
        return new() { missions = call.Missions.All };
    }
}

sealed class FriendApplicationSent : Route<Asked.Application.Sent, Told.Application.Sent>
{
    protected override Told.Application.Sent Answer(Asked.Application.Sent request, Call call) =>
        new() { applications = new Friendships(call).Sent };
}

sealed class FriendApplicationReceived : Route<Asked.Application.Received, Told.Application.Received>
{
    protected override Told.Application.Received Answer(Asked.Application.Received request, Call call) =>
        new() { applications = new Friendships(call).Received };
}

sealed class FriendApplicationApprove : Route<Asked.Application.Approve, Told.Application.Approve>
{
    protected override Told.Application.Approve Answer(Asked.Application.Approve request, Call call)
    {
        new Friendships(call).Approve(request.applicationId);
        return new() { missions = call.Missions.All };
    }
}

sealed class FriendApplicationDeny : Route<Asked.Application.Deny, Told.Application.Deny>
{
    protected override Told.Application.Deny Answer(Asked.Application.Deny request, Call call)
    {
        new Friendships(call).Deny(request.applicationId);
        return new();
    }
}

sealed class FriendApplicationDelete : Route<Asked.Application.Delete, Told.Application.Delete>
{
    protected override Told.Application.Delete Answer(Asked.Application.Delete request, Call call)
    {
        new Friendships(call).Withdraw(request.applicationId);
        return new();
    }
}
