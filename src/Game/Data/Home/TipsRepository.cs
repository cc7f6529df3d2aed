/*
 * Builds a model for each tip row with the release of its label, and picks one of the active tips
 * at random.
 */
namespace Tarnel.Repositories;

public sealed class ModelTips(MasterTips master, ModelRelease release)
{
    public long MasterTipsId => master.MasterTipsId;
    public string Title => master.Title;
    public string Description => master.Description;
    public bool IsActive => release.IsActive();
}

/// <summary>What the loading view has to say.</summary>
public sealed class TipsRepository : LocalRepository<long, MasterTips, ModelTips>
{
    public ModelTips? GetRandomTips()
    {
        var tips = GetsSync(tip => tip.IsActive).ToArray();
        // Null when no tip is active: there would be no index to draw, so the caller must cope
        // with having nothing to show.
        return tips is [] ? null : tips[World.Current.Chance.Next(tips.Length)];
    }

    protected override IEnumerable<MasterTips> Rows() => Masters.Tips.DataList;
    protected override ModelTips Build(MasterTips row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelTips model) => model.MasterTipsId;
}
