/*
 * Redeems a serial code by cleaning what was typed, finding its reward group, recording its use
 * and presenting the group's rewards.
 */
namespace Tarnel.Server.Routes;

/// <summary>A serial code puts its rewards into the present box, once for each player.</summary>
sealed class UserCode : Route<Request.User.Code, Response.User.Code>
{
    private const long Reason = 12;

    protected override Response.User.Code Answer(Request.User.Code request, Call call)
    {
        var code = (request.id ?? "").Trim().ToUpperInvariant();
        if (!call.Documents.SerialCodes.TryGetValue(code, out var groupId))
            throw new Refused(ErrorCode.CodeNotExists, "There is no such code");
        // Add is false when the set already holds the code. The cleaned form is recorded, so "ab12
        // " can't follow "AB12".
        if (!call.Player.social.usedCodes.Add(code)) throw new Refused(ErrorCode.CodeDisabled, "He has used it");
        foreach (var reward in call.Master.Reward.MasterRewardGroupIdIndexer[groupId])
            call.Rewards.Present(reward, Reason);
        return new();
    }
}
