/*
 * Turns the banner rows of the master data into models, each paired with the release that its
 * label names, and lists the active ones by priority.
 */
namespace Tarnel.Repositories;

/// <summary>A banner in the global menu.</summary>
public sealed class ModelBanner(MasterHomeGlobalMenuBanner master, ModelRelease release)
{
    public long MasterBannerId => master.MasterHomeGlobalMenuBannerId;
    public string? ImagePath => master.BannerImage;
    public int Priority => master.Priority;
    public HomePackTransition TransitionType => master.Transition;
    public long TransitionValue => master.TransitionParameter;
    /// <summary>
    /// Asked of the release at each read and not kept at build, so Find filters by the answer at
    /// the moment it is called.
    /// </summary>
    public bool IsActive => release.IsActive();
}

public sealed class BannerRepository : LocalRepository<long, MasterHomeGlobalMenuBanner, ModelBanner>
{
    /// <summary>Those on show, the highest priority first.</summary>
    public ModelBanner[] Find() =>
        [.. GetsSync(banner => banner.IsActive).OrderByDescending(banner => banner.Priority)];

    protected override IEnumerable<MasterHomeGlobalMenuBanner> Rows() => Masters.HomeGlobalMenuBanner.DataList;
    protected override ModelBanner Build(MasterHomeGlobalMenuBanner row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelBanner model) => model.MasterBannerId;
}
