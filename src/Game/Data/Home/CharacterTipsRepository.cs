/*
 * Builds a model for each tip row, paired with the release of its label, and hands out the
 * character ids of the active ones.
 */
namespace Tarnel.Repositories;

public sealed class ModelCharacterTips(MasterCharacterTips master, ModelRelease release)
{
    public long MasterCharacterTipsId => master.MasterCharacterTipsId;
    public long MasterCharacterId => master.MasterCharacterId;
    public bool IsActive => release.IsActive();
}

/// <summary>The characters that are shown while the content is downloaded.</summary>
public sealed class CharacterTipsRepository : LocalRepository<long, MasterCharacterTips, ModelCharacterTips>
{
    /// <summary>
    /// The result is never empty: with no active tip, the three fixed ids stand in. An id comes
    /// twice if two active tips name the same character.
    /// </summary>
    public long[] GetCharacterIds() =>
        GetsSync(tip => tip.IsActive).Select(tip => tip.MasterCharacterId).ToArray() is { Length: > 0 } ids
            ? ids
            : [600210201001, 600210202001, 600210203001];

    protected override IEnumerable<MasterCharacterTips> Rows() => Masters.CharacterTips.DataList;
    protected override ModelCharacterTips Build(MasterCharacterTips row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelCharacterTips model) => model.MasterCharacterTipsId;
}
