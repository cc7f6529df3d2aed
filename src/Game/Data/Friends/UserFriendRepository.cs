namespace Tarnel.Repositories;

/// <summary>The player's friends as the server last listed them; empty until the service has asked.</summary>
public sealed class UserFriendRepository : LocalRepository<long, Struct.UserProfile, UserFriend>
{
    /// <summary>Takes the whole list: who isn't in it is a friend no more.</summary>
    public override async Task<IReadOnlyDictionary<long, UserFriend>?> UpdateDataAsync(
        IEnumerable<Struct.UserProfile>? updatedData)
    {
        if (!await LoadAsync()) return null;
        if (updatedData?.ToList() is not { } listed) return Models;
        await RemoveModelAsync([.. GetsSync(friend => !listed.Exists(row => row.userId == friend.FriendUserId))]);
        return await base.UpdateDataAsync(listed);
    }

    protected override UserFriend Build(Struct.UserProfile row) => new(row, Masters);
    protected override long KeyOf(UserFriend model) => model.FriendUserId;
}
