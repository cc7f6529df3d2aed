/*
 * Rooms in which players meet for a shared quest. QuestMultiRoom holds the state of a room, its
 * conditions for entry, its host and guests, and where to connect. QuestMultiRoomUser describes a
 * member in one shape for both roles, told apart by isHost.
 */
namespace Tarnel.ApiSchema.Struct;

/// <summary>
/// The refusal depends on who is asking, so a row filled for one player mustn't be passed on to
/// another.
/// </summary>
public sealed record QuestMultiRoom
{
    public string? questMultiRoomId;
    public int number;
    public long masterQuestChapterId;
    public Enum.QuestMultiRoomStatus status;
    public bool needsNumber;
    public int minCharacterLevel;
    public bool isCleared, canAutoPlay;
    public string? message, applicationVersion, assetHash;
    public QuestMultiRoomHostUser? hostUser;
    public QuestMultiRoomGuestUser[]? guestUsers;
    public long[]? kickUserIds;
    public int maxUserCount;
    public RoomnetConfig? roomnetConfig;
    public string? roomnetRoomName, startHostUser;
    public long openedAt, playedAt;

    /// <summary>Why the player who looks for rooms can't join this one.</summary>
    public Enum.ErrorCode refusal;
}

public sealed record QuestMultiRoomHostUser
{
    public long userId;
    public string? userName;
    public int userLevel;
    public long masterUserTitleId, masterCharacterId;
    public int characterLevel, characterRarity;
}

/// <summary>
/// Has no name or level; those stand in QuestMultiRoomUser, matched by userId.
/// </summary>
public sealed record QuestMultiRoomGuestUser { public long userId; public int number; }

public sealed record QuestMultiRoomUser
{
    public long userId;
    public string? userName;
    public int userLevel;
    public string? userComment;
    public long masterUserTitleId, masterCharacterId;
    public int characterRarity;
    public bool isHost;
    public int guestNumber;
    public bool isFriend, existsFriendApplication;
}

public sealed record RoomnetConfig { public string? appId, server; public bool isCloud, isServer; }
