/*
 * Turns each abyss row of the master data into a model keyed by its abyss id, pairing it with the
 * release of its label, which decides whether it is open.
 */
namespace Tarnel.Repositories;

public sealed class AbyssRepository : LocalRepository<long, MasterAbyss, ModelAbyss>
{
    /// <summary>Only while it is open.</summary>
    public ModelAbyss? GetByMasterEpisodeId(long masterEpisodeId) =>
        GetSync(abyss => abyss.MasterQuestEpisodeId == masterEpisodeId && abyss.IsActive);

    protected override IEnumerable<MasterAbyss> Rows() => Masters.Abyss.DataList;
    protected override ModelAbyss Build(MasterAbyss row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelAbyss model) => model.MasterAbyssId;
}
