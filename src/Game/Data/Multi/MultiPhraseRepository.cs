/*
 * Holds the set phrases for room chat together with the player's order of them. UpdatePriority
 * writes a place into each model, and FindActive sorts by it on request, or else by id.
 */
namespace Tarnel.Repositories;

/// <summary>A set phrase to talk with in a room. Everybody has them all.</summary>
public sealed class ModelMultiPhrase(MasterMultiPhrase master, ModelRelease release) : IChatChoice
{
    public long MasterMultiPhraseId => master.MasterMultiPhraseId;
    public string PhraseBody => master.PhraseBody;
    public bool IsActive => release.IsActive();

    long IChatChoice.Id => MasterMultiPhraseId;
    public int Priority { get; set; }

    public override string ToString() => PhraseBody;
}

public sealed class MultiPhraseRepository : LocalRepository<long, MasterMultiPhrase, ModelMultiPhrase>
{
    /// <summary>
    /// Until an order is applied each priority is 0, and the stable sort then leaves the phrases as
    /// the repository gives them.
    /// </summary>
    public ModelMultiPhrase[] FindActive(bool needsPrioritySort) =>
    [
        .. GetsSync(phrase => phrase.IsActive)
            .OrderBy(phrase => needsPrioritySort ? phrase.Priority : phrase.MasterMultiPhraseId),
    ];

    public void UpdatePriority(long[] multiPhraseIds)
    {
        // A new counter is needed for each pass. With 7 and 3 listed, phrase 7 gets 1, phrase 3
        // gets 2 and the others go on from 3; inactive phrases take places too.
        var order = new ChatOrder(multiPhraseIds);
        foreach (var phrase in GetsSync()) phrase.Priority = order.TakePlace(phrase.MasterMultiPhraseId);
    }

    protected override IEnumerable<MasterMultiPhrase> Rows() => Masters.MultiPhrase.DataList;
    protected override ModelMultiPhrase Build(MasterMultiPhrase row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelMultiPhrase model) => model.MasterMultiPhraseId;
}
