/*
 * Keeps one model per abyss, built from two server rows that may arrive apart: progress and
 * ticket. When only one arrives, the other is taken from the held model and both go through Build
 * again. A ticket for an abyss that is not held yet gets blank progress that carries just the
 * abyss id.
 */
namespace Tarnel.Repositories;

/// <summary>Only the abysses that the player has begun. Without a ticket, no challenge counts as used.</summary>
public sealed class UserAbyssRepository(AbyssRepository abysses)
    : UserRepository<long, (Struct.Abyss Progress, Struct.AbyssTicket? Ticket), UserAbyss>
{
    protected override IEnumerable<IRepository> Needs => [abysses];

    /// <summary>Only while it is open.</summary>
    public UserAbyss? GetByMasterEpisodeId(long masterQuestEpisodeId) =>
        GetSync(abyss => abyss.MasterQuestEpisodeId == masterQuestEpisodeId && abyss.IsActive);

    /// <summary>Keeps the ticket that is held.</summary>
    public Task<IReadOnlyDictionary<long, UserAbyss>?> UpdateDataAsync(Struct.Abyss? updatedData) => UpdateFromAsync(
        updatedData is null ? null : new[] { updatedData }, row => Build((row, GetSync(row.masterAbyssId)?.Ticket)));

    /// <summary>Keeps the progress that is held.</summary>
    public Task<IReadOnlyDictionary<long, UserAbyss>?> UpdateDataAsync(Struct.AbyssTicket? updatedData) =>
        UpdateFromAsync(
            updatedData is null ? null : new[] { updatedData },
            row => Build((GetSync(row.masterAbyssId)?.Progress ?? new() { masterAbyssId = row.masterAbyssId }, row)));

    /// <summary>
    /// Progress rows lead: a ticket whose abyss has no progress row is left out, and progress
    /// without a ticket passes on null.
    /// </summary>
    protected override IEnumerable<(Struct.Abyss, Struct.AbyssTicket?)> Rows(Response.User.Gets payload) =>
        (payload.abysses ?? []).Select(
            row => (row, payload.abyssTickets?.FirstOrDefault(ticket => ticket.masterAbyssId == row.masterAbyssId)));

    protected override UserAbyss Build((Struct.Abyss Progress, Struct.AbyssTicket? Ticket) row)
    {
        var abyss = abysses.Require(row.Progress.masterAbyssId);
        var episodeId = Masters.QuestEpisode.Require(abyss.MasterQuestEpisodeId).MasterQuestEpisodeId;
        // The model does not carry the clear rewards; this check only makes an episode without
        // reward rows fail here, while the model is built, and not later when a reward is looked
        // up.
        if (!Masters.RewardAbyssClear.MasterRewardAbyssClearGroupIdIndexer.Contains(episodeId))
            throw new MissingRowException(nameof(MasterRewardAbyssClear), episodeId);
        var ticket = row.Ticket ?? new() { masterAbyssId = abyss.MasterAbyssId };
        return new(abyss, Masters.AbyssProduct.DataList, row.Progress, ticket);
    }

    /// <summary>
    /// This id comes from the progress row, so blank progress must carry it too, or the model would
    /// be filed under 0.
    /// </summary>
    protected override long KeyOf(UserAbyss model) => model.MasterAbyssId;
}
