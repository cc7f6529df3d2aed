namespace Tarnel.Server.Routes;

/// <summary>Friends first, then strangers near the player's level; each of them once.</summary>
sealed class SupporterGets : Route<Request.Quest.Supporter.Gets, Response.Quest.Supporter.Gets>
{
    private const int MostFriends = 20, Strangers = 8;

    protected override Response.Quest.Supporter.Gets Answer(Request.Quest.Supporter.Gets request, Call call)
    {
        var (friends, level) = (call.Player.friendUserIds, call.Player.status.userRank!.level);
        var strangers = call.Documents.StandIns
            .Where(standIn => !friends.Contains(standIn.userId) && StandIn.MayLend(request.attribute, call.Master))
            .OrderBy(standIn => Math.Abs(standIn.level - level)).Select(standIn => standIn.userId);
        return new() { supporters = [.. Offers(friends).Take(MostFriends), .. Offers(strangers).Take(Strangers)] };

        IEnumerable<QuestFriendSupporter> Offers(IEnumerable<long> userIds) =>
            userIds.Select(id => Supporters.OfferOf(call, id, request.attribute)).OfType<QuestFriendSupporter>();
    }
}

/// <summary>Other players' characters, of whom each player's may be borrowed once a game day.</summary>
static class Supporters
{
    /// <summary>Null where there is no such other player, or he offers nobody for that element.</summary>
    public static QuestFriendSupporter? OfferOf(Call call, long userId, int attribute)
    {
        if (userId == call.Player.userId || call.Players.Look(userId) is not { } owner) return null;
        var id = owner.supportParty.slots?.FirstOrDefault(slot => slot.attribute == attribute)?.characterId;
        if (owner.characters.Find(character => character.characterId == id) is not { } lent) return null;
        return new()
        {
            userId = userId,
            attribute = attribute,
            supportCount = call.Player.supportedOn.GetValueOrDefault(userId) == call.Today ? 1 : 0,
            userStatus = new() { name = owner.status.name, userRank = new() { level = owner.status.userRank!.level } },
            characters = [lent with { }],
            memoryGems =
                [.. owner.memoryGems.Where(gem => gem.memoryGemId == lent.memoryGemId).Select(gem => gem with { })],
            equipments = [.. owner.equipments.Where(piece => (lent.equipmentIds ?? []).Contains(piece.equipmentId))
                .Select(piece => piece with { })],
            score = new PartyStrength(owner, call.Master).Of(id),
        };
    }

    /// <summary>Of the row that the client sends, only the player and the element are believed.</summary>
    /// <param name="repeated">The run that a free retry repeats: its supporter stays for it.</param>
    public static QuestFriendSupporter[] Borrow(
        Call call, MasterQuestChapter chapter, QuestFriendSupporter[] asked, QuestStatus? repeated)
    {
        if (asked is []) return [];
        if (repeated?.friendSupporters is [var same] && same.userId == asked[0]?.userId) return [same];
        if (chapter.CanUserSupport != 1 || asked is not [{ } wish]
            || OfferOf(call, wish.userId, wish.attribute) is not { supportCount: 0 } offer)
            throw new Refused(ErrorCode.InvalidInputData, "This supporter can't come");

        var days = call.Player.supportedOn;
        foreach (var (userId, _) in days.Where(entry => entry.Value != call.Today).ToArray()) days.Remove(userId);
        days[offer.userId] = call.Today;
        return [offer];
    }
}
