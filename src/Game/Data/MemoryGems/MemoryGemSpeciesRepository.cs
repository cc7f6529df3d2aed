/*
 * Turns each memory gem row of the master data into a read-only model keyed by its master id,
 * released or not. Rows supplies the master rows, Build pairs each with its release, and KeyOf
 * gives the key. A model copies nothing and reads through to its row.
 */
namespace Tarnel.Repositories;

public sealed class ModelMemoryGemSpecies(MasterMemoryGem master, ModelRelease release)
{
    public long MasterMemoryGemId => master.MasterMemoryGemId;
    public string Name => master.Name;
    public string Description => master.Description;
    public int Rarity => (int)master.Rarity;
    /// <summary>
    /// A row without a path gives an empty string here, never null.
    /// </summary>
    public string ImagePath => master.ImagePath ?? "";
    public string IconPath => master.IconPath ?? "";
    public TarnelSeries Series => master.Series;
    [Spare] public bool IsActive => release.IsActive();

    public override string ToString() => Name;
}

/// <summary>Every memory gem of the game, owned or not, released or not.</summary>
public sealed class MemoryGemSpeciesRepository : LocalRepository<long, MasterMemoryGem, ModelMemoryGemSpecies>
{
    protected override IEnumerable<MasterMemoryGem> Rows() => Masters.MemoryGem.DataList;
    protected override ModelMemoryGemSpecies Build(MasterMemoryGem row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelMemoryGemSpecies model) => model.MasterMemoryGemId;
}
