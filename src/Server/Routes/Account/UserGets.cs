/*
 * Answers with the parts of the player's data that the client names. Each name is looked up in a
 * dictionary of small functions, and the one found copies its table from the player into the
 * answer. Two renewals run before anything is copied. One answer object is passed through all the
 * functions, so tables that weren't named are not filled in.
 */
using Tarnel.Server.Players;
using Answer = Tarnel.ApiSchema.Payload.Response.Api.User.Gets;

namespace Tarnel.Server.Routes;

/// <summary>
/// The player's things, by the names of the tables asked for. A table without rows is an empty array.
/// </summary>
sealed class UserGets : Route<Request.User.Gets, Answer>
{
    /// <summary>
    /// The keys are the names the client sends, matched exactly and with regard to case. A new
    /// table needs an entry here, or asking for it is refused.
    /// </summary>
    private static readonly Dictionary<string, Action<Answer, Player>> Tables = new()
    {
        ["item"] = (answer, player) => answer.items = [.. player.items],
        ["character"] = (answer, player) => answer.characters = [.. player.characters],
        ["memoryGem"] = (answer, player) => answer.memoryGems = [.. player.memoryGems],
        ["equipment"] = (answer, player) => answer.equipments = [.. player.equipments],
        ["multiParty"] = (answer, player) => answer.multiParties = [.. player.multiParties],
        ["party"] = (answer, player) => answer.parties = [.. player.parties],
        ["supportParty"] = (answer, player) => answer.supportParties = [player.supportParty],
        ["point"] = (answer, player) => answer.points = [.. player.points],
        ["weaponLevel"] = (answer, player) => answer.weaponLevels = [.. player.weaponLevels],
        ["linkLevel"] = (answer, player) => answer.linkLevels = [.. player.linkLevels],
        ["questChapter"] = (answer, player) => answer.questChapters = [.. player.questChapters],
        ["questEpisodeTicket"] = (answer, player) => answer.questEpisodeTickets = [.. player.questEpisodeTickets],
        ["weapon"] = (answer, player) => answer.weapons = [.. player.weapons],
        ["costume"] = (answer, player) => answer.costumes = [.. player.costumes],
        ["title"] = (answer, player) => answer.titles = [.. player.titles],
        ["questStatus"] = (answer, player) =>
        {
            // The player has at most one open quest, and this one name fills two fields from it. A
            // run with a room id goes to the multi list and leaves the other empty, a run without
            // one does the reverse, and with no open quest both are empty.
            QuestStatus[] open = player.openQuest is { } run ? [run] : [];
            answer.questStatuses = [.. open.Where(run => run.questMultiRoomId is null)];
            answer.multiQuestStatuses = [.. open.Where(run => run.questMultiRoomId is not null)];
        },
        ["stamp"] = (answer, player) => answer.stamps = [.. player.stamps],
        ["tutorial"] = (answer, player) => answer.tutorials = [.. player.tutorials],
        ["lottery"] = (answer, player) => answer.lotteries = [.. player.lotteries],
        ["exchange"] = (answer, player) => answer.exchanges = [.. player.exchanges],
        ["bingoMissionSheet"] = (answer, player) => answer.bingoMissionSheets = [.. player.bingoMissionSheets],
        ["rankingParty"] = (answer, player) => answer.rankingParties = [.. player.rankingParties],
        ["abyss"] = (answer, player) => answer.abysses = [.. player.abysses],
        ["abyssTicket"] = (answer, player) => answer.abyssTickets = [.. player.abyssTickets],
        ["abyssCharacter"] = (answer, player) => answer.abyssCharacters = [.. player.abyssCharacters],
    };

    protected override Answer Answer(Request.User.Gets request, Call call)
    {
        // Both renewals must come before the loop, or the answer would carry rows as they stood
        // before them.
        EpisodeTickets.Renew(call);
        Descent.Renew(call);
        var answer = new Answer();
        // A name sent twice is filled once, and a missing list gives an answer with no table
        // filled.
        foreach (var name in (request.tables ?? []).Distinct())
        {
            // One unknown name refuses the whole request, even when the names before it were
            // found.
            if (!Tables.TryGetValue(name, out var fill))
                throw new Refused(ErrorCode.InvalidInputData, "There is no such table");
            fill(answer, call.Player);
        }
        return answer;
    }
}
