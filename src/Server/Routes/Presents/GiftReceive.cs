/*
 * Turns the named gifts into rewards one after another, and answers with copies of those handed
 * out and with what the rewards changed.
 */
namespace Tarnel.Server.Routes;

/// <summary>Hands out each gift whole or not at all; those without room stay, and are named in the reward.</summary>
sealed class GiftReceive : Route<Request.Gift.Receive, Response.Gift.Receive>
{
    protected override Response.Gift.Receive Answer(Request.Gift.Receive request, Call call)
    {
        var box = call.Player.gifts.ToDictionary(gift => gift.giftId!);
        List<Gift> received = [];
        // The box is filled once and still holds a gift after it is handed out, so without
        // Distinct a repeated id would be given twice.
        foreach (var id in (request.giftIds ?? []).Distinct())
        {
            if (id is null || !box.TryGetValue(id, out var gift))
                throw new Refused(ErrorCode.GiftDoesNotExists, "There is no such gift");
            // An expiry of 0 or less means none; a gift that expires at this very moment is
            // already passed over.
            if (gift.expiredAt > 0 && gift.expiredAt <= call.Now) continue;
            var type = (RewardType)gift.rewardType;
            if (call.Rewards.RoomFor(type, gift.itemId) < gift.itemCount)
            {
                call.Rewards.Tell(gift);
                continue;
            }
            call.Player.gifts.Remove(gift);
            call.Rewards.Give(type, gift.itemId, gift.itemCount, gift.masterRewardId);
            received.Add(gift with { isReceived = true, receivedAt = call.Now });
        }
        return new() { gifts = [.. received], reward = call.Rewards.Changed };
    }
}
