/*
 * Wraps a profile from the server for display and fills the gaps, so that lists needn't check for
 * a missing rank, title or application. The title and the favorite character are looked up in the
 * master tables when the model is made.
 */
namespace Tarnel.Models;

/// <summary>Another player as the lists show him, with the application that he came with, if any.</summary>
public sealed class UserFriend(Struct.UserProfile profile, Masters masters, string? applicationId = null)
{
    private const int NameLength = 9;

    /// <summary>
    /// Null for an id that the table doesn't know; the name is then empty and the trophy NONE.
    /// </summary>
    private readonly MasterTitle? _title = masters.Title.Find(profile.masterUserTitleId);

    [Spare] public Struct.UserProfile userProfile => profile;
    public UserFavoriteCharacter Favorite { get; } = new(profile.favoriteMasterCharacterId, masters);
    public long FriendUserId => profile.userId;
    /// <summary>
    /// Cut to NameLength, so this isn't always the full name.
    /// </summary>
    public string Name => profile.name.CutTo(NameLength);
    public Struct.UserRank Rank => profile.rank ?? new();
    public string titleName => _title?.TitleName ?? "";
    /// <summary>
    /// Null, not empty, where there is no picture.
    /// </summary>
    public string? Thumb => Favorite.Thumbnail is "" ? null : Favorite.Thumbnail;
    public string AppId => applicationId ?? "";
    public long RegisteredAt => profile.registeredAt;
    public long LastUpdatedAt => profile.lastUpdatedAt;

    /// <summary>When he was last seen.</summary>
    public long LoginAt => Math.Max(profile.loginAt, LastUpdatedAt);

    public UIConstant.TitleTrophyType TitleTrophyTipe => _title?.TitleTrophyType switch
    {
        TitleTrophyType.Bronze => UIConstant.TitleTrophyType.BRONZE,
        TitleTrophyType.Silver => UIConstant.TitleTrophyType.SILVER,
        TitleTrophyType.Gold => UIConstant.TitleTrophyType.GOLD,
        _ => UIConstant.TitleTrophyType.NONE,
    };

    public override string ToString() => $"Player {FriendUserId}";
}
