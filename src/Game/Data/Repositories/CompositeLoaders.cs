/*
 * Supplies the requests behind answers that several repositories share. Each class only hands its
 * base a function that posts one request. The base runs it on the first GetOrLoadAsync, gives
 * later callers the same task, and asks again after a reset or a null answer.
 */
using System.Globalization;

namespace Tarnel.Repositories;

public sealed class UserGetsCompositeRepositoryLoader(ServerRequest server)
    : CompositeRepositoryLoader<Response.User.Gets>(async () =>
        await server.PostAsync(new Request.User.Gets { tables = [.. Tables] }))
{
    // Static, since a function passed to the base constructor can't use the instance. Each request
    // gets its own copy.
    public static IReadOnlyList<string> Tables { get; } =
    [
        "item", "character", "memoryGem", "equipment", "multiParty", "party", "supportParty", "point", "weaponLevel",
        "linkLevel", "questChapter", "questEpisodeTicket", "weapon", "costume", "title", "questStatus", "stamp",
        "tutorial", "lottery", "exchange", "bingoMissionSheet", "rankingParty", "abyss", "abyssTicket",
        "abyssCharacter",
    ];
}

/// <summary>
/// The language is read when the request is sent, so a load after a reset sends the one current by
/// then. A code that isn't a number fails the load until the reset.
/// </summary>
public sealed class TitleStartCompositeRepositoryLoader(ServerRequest server)
    : CompositeRepositoryLoader<Response.Title.Start>(async () =>
        await server.PostAsync(new Request.Title.Start
        {
            language = int.Parse(TPLanguage.CurrentLanguage.TarnelServerCode, CultureInfo.InvariantCulture),
        }));

public sealed class MissionGetsCompositeRepositoryLoader(ServerRequest server)
    : CompositeRepositoryLoader<Response.Mission.Gets>(async () =>
        await server.PostAsync(new Request.Mission.Gets()));

public sealed class QuestSupporterGetsCompositeRepositoryLoader(ServerRequest server)
    : CompositeRepositoryLoader<Response.Quest.Supporter.Gets>(async () =>
        await server.PostAsync(new Request.Quest.Supporter.Gets { attribute = 1 }));
