namespace Tarnel.Repositories;

/// <summary>One page of a help window.</summary>
public sealed class ModelTutorialModal(MasterTutorialModal row, ModelRelease release)
{
    public long MasterTutorialModalId => row.MasterTutorialModalId;
    public long MasterTutorialId => row.MasterTutorialId;

    /// <summary>The tutorial that must have been read before.</summary>
    [Spare] public long ConditionMasterTutorialId => row.ConditionMasterTutorialId;

    public MasterTutorialModalType MasterTutorialModalType => row.MasterTutorialModalType;

    /// <summary>Where the hero is in the picture, the girl has one of her own.</summary>
    public string ImagePath => LuaScriptManager.Instance.GetGender() == LuaScriptManager.Woman
        && AssetPathChecker.Exists(row.ImagePath + "_Woman") ? row.ImagePath + "_Woman" : row.ImagePath ?? "";

    public string Title => row.Title ?? "";
    public string Message => MasterTutorialModalType == MasterTutorialModalType.ImageText ? row.Message ?? "" : "";
    [Spare] public bool IsActive => release.IsActive();
}

public sealed class TutorialModalRepository : LocalRepository<long, MasterTutorialModal, ModelTutorialModal>
{
    /// <summary>In the order of the table.</summary>
    public ModelTutorialModal[] FindByMasterTutorialId(long masterTutorialId) =>
        [.. Models.Values.Where(page => page.MasterTutorialId == masterTutorialId)];

    protected override IEnumerable<MasterTutorialModal> Rows() => Masters.TutorialModal.DataList;
    protected override ModelTutorialModal Build(MasterTutorialModal row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelTutorialModal model) => model.MasterTutorialModalId;
}
