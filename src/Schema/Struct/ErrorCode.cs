namespace Tarnel.ApiSchema.Struct.Enum;

/// <summary>Result codes of the game server: the area times 1,000,000 plus a number within it. A code that is
/// no member is a failure like any other.</summary>
public enum ErrorCode
{
    // Success
    None = 0,

    // General request errors
    Common = 1000001,
    Type = 1000002,
    SaveUserDataRepositoryNotFound = 1000003,
    InvalidInputData = 1000004,
    ApiLock = 1000005,
    PlatformError = 1000006,
    ExpiredReleaseLabel = 1000007,
    RequestFailedDecryptGameBody = 1000008,

    /// <summary>The server's disk is full or protected. The same request may be sent again.</summary>
    CanNotSave = 1000009,

    /// <summary>The player has signed in again since, as from another machine.</summary>
    PlaysElsewhere = 1000010,

    /// <summary>A discount has begun or ended since the price was shown. The message is the new one.</summary>
    PriceChanged = 1000011,

    // Debug
    Debug = 2000001,

    // Maintenance and system lock
    Maintenance = 3000001,
    MaintenanceFileNotFound = 3000002,
    MaintenanceUnknown = 3000003,
    SystemLock = 3100001,

    // Versions, authorisation and client time
    AppVersionError = 4000001,
    AssetVersionError = 4000002,
    AuthorizationError = 4000003,
    ClientTimeBadRequest = 4000004,

    // User data
    UserDataNotFound = 5000001,

    // Platform library
    Kestlib = 6000001,

    // Command line
    CliError = 7000001,

    // Back to title
    TitleBack = 8000001,

    // User, wallet, stamina and possession limits
    User = 10000001,
    UserBan = 10000002,
    UserStatus = 10000003,
    UserInfo = 10000004,
    UserInfoInvalidArgumentClientUserId = 10000005,
    UserInfoInvalidArgumentKestlibUserId = 10000006,
    GemIsNotEnough = 10000011,
    StaminaIsNotEnough = 10000012,
    ItemIsNotEnough = 10000013,
    PointIsNotEnough = 10000014,
    UserCharacterCountMax = 10000021,
    UserMemoryGemCountMax = 10000022,
    UserEquipmentCountMax = 10000023,
    StaminaRecoverInvalid = 10000031,
    StaminaRecoverAlreadyMax = 10000032,
    UserExtendCharacterCountOver = 10000041,
    UserExtendMemoryGemCountOver = 10000042,
    UserExtendEquipmentCountOver = 10000043,

    // Co-op joining and events
    MultiJoinNotFound = 11010001,
    MultiJoinNotOpen = 11010002,
    MultiJoinKicked = 11010003,
    MultiRoomNotFound = 11010004,
    MultiJoinNotEmpty = 11010005,
    MultiJoinNotCleared = 11010006,

    /// <summary>The room's quest isn't open to the player yet. The message is the id of the one that opens it.</summary>
    MultiJoinLocked = 11010007,
    ExpiredEventStart = 11020001,
    ExpiredEventFinish = 11020002,
    ReportAlreadyExist = 11020003,
    ReportCanNotContinue = 11020004,

    // Parties and equipping
    PartyIsInvalid = 12000001,
    SupportPartyIsInvalid = 12000002,
    MultiPartyIsInvalid = 12000003,
    CostumeCanNotEquip = 12000004,
    WeaponCanNotEquip = 12000005,
    EquipmentCanNotEquip = 12000006,

    // Character growth
    CharacterRefine = 13000001,
    CharacterEvolve = 13000101,
    CharacterLimitBreak = 13000201,
    CharacterAwake = 13000301,
    AumraBoardRefine = 13001001,

    // Memory gems
    MemoryGemRefine = 14000001,
    MemoryGemLimitBreak = 14000101,

    // Equipment
    EquipmentRefine = 15000001,

    // Co-op rooms
    MultiRoomCanNotOpen = 16000001,
    MultiRoomUpdate = 16000002,

    // Lottery
    Lottery = 17000001,

    // Missions
    Mission = 18000001,
    MissionExpired = 18000002,

    // Exchange shop
    Exchange = 19000001,
    ExchangeItemNotFound = 19000002,
    ExchangeNotSellItem = 19000003,

    // Friends
    UserNotFound = 20000001,
    FriendApplicationNotFound = 20000002,
    FriendApplicationDuplicated = 20000003,
    FriendApplicationApproveByOtherUser = 20000004,
    FriendMaxSelf = 20000005,
    FriendApplicationMaxSelf = 20000006,
    FriendApplicationMaxTarget = 20000007,
    FriendMaxTarget = 20000008,

    // Gifts
    GiftDoesNotExists = 21000001,

    // Codes
    CodeNotExists = 22000001,
    CodeDisabled = 22000002,

    // Login bonus
    LoginBonus = 23000001,

    // Abyss
    Abyss = 24000001,
    AbyssCharacterUseCountMax = 24000002,

    // Invitations
    InviteInvalid = 25000001,
    InviteNotFound = 25000002,
    InviteUser = 25000003,
    InviteAlreadyRegister = 25000004,
    InviteOverMax = 25000005,

    // Critical
    Critical = 90000001,

    // Master data
    MasterDataNotFound = 99000002,
    MasterDataInvalid = 99000003,
}
