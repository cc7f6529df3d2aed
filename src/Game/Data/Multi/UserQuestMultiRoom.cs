/*
 * Wraps one co-op room row for the screens. The constructor looks up the host's character and
 * title, the chapter and its episode once, while the other properties read the row at each access.
 * Replacing the row through its setter therefore changes the status, member count and host's name,
 * but leaves the looked-up parts as the first row gave them. MultiRoomJoined hands such a model to
 * whoever listens for the player entering a room.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Models;

/// <summary>A room of co-op play, with what the tables say of its quest and its host.</summary>
public sealed class UserQuestMultiRoom
{
    private const int NameLength = 12, MessageLength = 60;

    private readonly MasterTitle? _title;

    public UserQuestMultiRoom(Struct.QuestMultiRoom row, Masters masters)
    {
        room = row;
        Host = new(row.hostUser?.masterCharacterId ?? 0, masters);
        CharacterName = masters.Identity.Find(Host.MasterCharacter?.MasterIdentityId ?? 0)?.Name ?? "";
        // Chapter has to be set before Opener and Episode, which both read it; without a chapter
        // they are looked up with 0.
        Chapter = masters.QuestChapter.Find(row.masterQuestChapterId);
        Opener = masters.QuestNumberOf(Chapter?.ChapterUnlockValue ?? 0);
        Episode = masters.QuestEpisode.Find(Chapter?.MasterQuestEpisodeId ?? 0);
        _title = masters.Title.Find(row.hostUser?.masterUserTitleId ?? 0);
    }

    /// <summary>As the server has confirmed it.</summary>
    public Struct.QuestMultiRoom room { get; set; }

    public UserFavoriteCharacter Host { get; }
    public MasterQuestChapter? Chapter { get; }
    public MasterQuestEpisode? Episode { get; }

    /// <summary>The number of the quest that opens the room's one.</summary>
    public string Opener { get; }

    public string QuestTitle => Chapter?.Name ?? "";
    public string Title => _title?.TitleName ?? "";
    [Spare] public string CharacterName { get; }
    public string Thumbnail => Host.Thumbnail;
    public int WeaponIcon => (int)(Host.MasterCharacter?.WeaponType ?? 0);
    /// <summary>
    /// Falls back to 1 when the host's character is not found, where WeaponIcon falls back to 0.
    /// </summary>
    public int Attribute => (int)(Host.MasterCharacter?.Attribute ?? (AttributeType)1);
    public int Rarity => room.hostUser?.characterRarity ?? 1;

    public UIConstant.TitleTrophyType TitleTrophyType => _title is null
        ? UIConstant.TitleTrophyType.NONE
        : UIConstantConverter.ConvertToTitleTrophyType(_title.TitleTrophyType);

    public string QuestMultiRoomId => room.questMultiRoomId ?? "";
    public string roomnetRoomName => room.roomnetRoomName ?? "";
    public QuestMultiRoomStatus Status => room.status;
    public string Number => $"{room.number}";
    /// <summary>
    /// The host is held apart from the guests and is added here: two guests give 3, and a null
    /// guest list gives 1.
    /// </summary>
    public int JoinMembersCount => (room.guestUsers?.Length ?? 0) + 1;
    public int MaxUserCount => room.maxUserCount;
    public string UserName => room.hostUser?.userName.CutTo(NameLength) ?? "";
    public int UserRank => room.hostUser?.userLevel ?? 0;
    public int CharacterLevel => room.hostUser?.characterLevel ?? 0;
    public bool CanJoin => room.refusal == ErrorCode.None;
    public bool CanAutoPlay => room.canAutoPlay;
    public bool IsCleared => room.isCleared;
    public bool ConditionRoomNumber => room.needsNumber;
    /// <summary>
    /// A limit below 1 counts as none: 0 gives "-", 30 gives "30". HasCondition draws its line at
    /// the same place.
    /// </summary>
    public string ConditionLevelLimit => room.minCharacterLevel < 1 ? "-" : $"{room.minCharacterLevel}";
    public bool HasCondition => IsCleared || CanAutoPlay || room.minCharacterLevel > 0;
    public string Message => room.message.CutTo(MessageLength);

    public override string ToString() => $"Room {Number}";
}

/// <summary>Published when the player has opened or joined a room, which is then the current one.</summary>
public sealed record MultiRoomJoined(UserQuestMultiRoom room);
