/*
 * The player's account and the small rows that belong to it, such as currencies, items, titles and
 * tutorials. UserStatus is the full state, while UserProfile is the shorter view that scores and
 * friend applications include.
 */
namespace Tarnel.ApiSchema.Struct;

public sealed record UserStatus
{
    public string? name, comment;
    public int gender;
    public UserRank? userRank;
    public Stamina? stamina, eventStamina;
    public int partyId, multiPartyId;
    public long favoriteMasterCharacterId;
    public int extendCharacterCount, extendMemoryGemCount, extendEquipmentCount;
    public long registeredAt;
}

public sealed record UserRank { public int exp, level; }

/// <summary>
/// Cast lastStaminaRecoveredAt to uint before comparing it with other times: -2,147,483,647 there
/// means 2,147,483,649.
/// </summary>
public sealed record Stamina
{
    public int quantity, maxQuantity;
    public long lastUpdatedTime;
    public int recoveryCountByGem, recoveryCountByItem;

    /// <summary>Without a sign, for seconds from 2038 on.</summary>
    public int lastStaminaRecoveredAt;
}

public sealed record UserProfile
{
    public long userId;
    public string? name;
    /// <summary>
    /// The same type is called userRank in UserStatus. Field names are the JSON names, so neither
    /// record can be read as the other without losing the rank.
    /// </summary>
    public UserRank? rank;
    public long favoriteMasterCharacterId, masterUserTitleId, loginAt, registeredAt, lastUpdatedAt;
}

/// <summary>
/// The two amounts are kept apart, so a balance is their sum: 300 and 50 make 350.
/// </summary>
public sealed record Gem { public int chargeAmount, freeAmount; }

public sealed record Point { public long masterPointId; public int quantity; }

public sealed record Item { public long masterItemId; public int quantity; }

public sealed record Title { public long masterUserTitleId; }

public sealed record Stamp { public long masterMultiStampGroupId; }

/// <summary>
/// Written as an object, {"masterTutorialId":5}, and not as a bare number, so a list of plain ids
/// can't be read into it.
/// </summary>
public sealed record Tutorial { public long masterTutorialId; }

public sealed record Invite { public long masterInviteConditionId, rewardIssueCount; }

public sealed record FriendApplication { public string? applicationId; public UserProfile? userProfile; }

public sealed record IgnoreMaster
{
    /// <summary>
    /// Enum here is the schema's own, not System.Enum.
    /// </summary>
    public Enum.MasterType masterType;
    public long masterId;
    public Enum.Region region;
}

public sealed record ForceDisplayAnnouncement
{
    public long announcementId, forceDisplayType, forceDisplayTimesType, forceDisplayClosedAt;
}
