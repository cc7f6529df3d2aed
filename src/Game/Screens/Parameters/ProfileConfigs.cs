namespace Tarnel;

public sealed class FriendSearchResultModalConfig
{
    public Action? RemoveSearchResultModal { get; set; }
    public XIUIFriendListItem.Entity firendListItem { get; set; } = new();
}

public sealed class UserNameInputModalConfig
{
    /// <summary>The new name has been saved.</summary>
    public Action? RemoveUserNameInputModalConfig { get; set; }
}

public sealed class UserCommentInputModalConfig
{
    /// <summary>The new comment has been saved.</summary>
    public Action? OnOkButton { get; set; }
}
