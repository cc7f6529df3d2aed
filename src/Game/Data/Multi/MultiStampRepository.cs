/*
 * Pairs each stamp of the master data with whether the player owns its group. A load reads the
 * ownership from the user's payload, and UpdateDataAsync later rebuilds the stamps of newly
 * granted groups as owned. UpdatePriority numbers the owned, active stamps, and FindOwnedStamps
 * returns them by that number or by id.
 */
namespace Tarnel.Repositories;

/// <summary>Every stamp of the game, owned or not.</summary>
public sealed class MultiStampRepository
    : UserRepository<long, (MasterMultiStamp Master, bool IsOwned), ModelMultiStamp>
{
    public ModelMultiStamp[] FindOwnedStamps(bool needsPrioritySort) =>
    [
        .. GetsSync(stamp => stamp.IsOwned && stamp.IsActive)
            .OrderBy(stamp => needsPrioritySort ? stamp.Priority : stamp.MasterMultiStampId),
    ];

    /// <summary>Makes all stamps of these groups the player's.</summary>
    public async Task<IReadOnlyDictionary<long, ModelMultiStamp>?> UpdateDataAsync(IEnumerable<Struct.Stamp>? afters)
    {
        if (!await LoadAsync()) return null;
        var groups = Masters.MultiStamp.MasterMultiStampGroupIdIndexer;
        // A grant names a group, so it is spread into one new model for each stamp in it. These
        // start without a place, so the order has to be applied again.
        return await UpdateFromAsync(
            afters?.SelectMany(granted => groups[granted.masterMultiStampGroupId]), stamp => Build((stamp, true)));
    }

    /// <summary>Owned stamps that aren't listed follow the whole list, by their ids.</summary>
    public void UpdatePriority(long[] multiStampIds)
    {
        // Asking for the stamps by id is what puts the unlisted ones in that order: with 5 and 9
        // listed and 2, 5, 9 and 12 owned, stamp 5 gets 1, 9 gets 2, 2 gets 3 and 12 gets 4.
        var order = new ChatOrder(multiStampIds);
        foreach (var stamp in FindOwnedStamps(needsPrioritySort: false))
            stamp.Priority = order.TakePlace(stamp.MasterMultiStampId);
    }

    protected override IEnumerable<(MasterMultiStamp, bool)> Rows(Response.User.Gets payload)
    {
        // Without stamps in the payload the set is empty and no stamp is owned.
        var owned = (payload.stamps ?? []).Select(stamp => stamp.masterMultiStampGroupId).ToHashSet();
        return Masters.MultiStamp.DataList.Select(row => (row, owned.Contains(row.MasterMultiStampGroupId)));
    }

    protected override ModelMultiStamp Build((MasterMultiStamp Master, bool IsOwned) row) => new(
        row.Master, Masters.MultiStampGroup.Require(row.Master.MasterMultiStampGroupId),
        Releases.Of(row.Master.ReleaseLabel), row.IsOwned);

    protected override long KeyOf(ModelMultiStamp model) => model.MasterMultiStampId;
}
