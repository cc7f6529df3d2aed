/*
 * Builds one ticket per row in the user payload, joined with its master episode and that episode's
 * release and keyed by the episode id; a payload without the list gives no tickets.
 */
namespace Tarnel.Repositories;

/// <summary>An episode without a ticket has all its plays left.</summary>
public sealed class UserQuestEpisodeTicketRepository
    : UserRepository<long, Struct.QuestEpisodeTicket, UserQuestEpisodeTicket>
{
    protected override IEnumerable<Struct.QuestEpisodeTicket> Rows(Response.User.Gets payload) =>
        payload.questEpisodeTickets ?? [];

    protected override UserQuestEpisodeTicket Build(Struct.QuestEpisodeTicket row)
    {
        var episode = Masters.QuestEpisode.Require(row.masterQuestEpisodeId);
        return new(row, episode, Releases.Of(episode.ReleaseLabel));
    }

    protected override long KeyOf(UserQuestEpisodeTicket model) => model.MasterQuestEpisodeId;
}
