/*
 * What a player receives and the ways to it: presents, lotteries, exchanges, missions and login
 * bonuses. Reward gathers rows of many kinds, and LotteryBonus wraps one; a Gift instead names a
 * single thing by type, id and count.
 */
namespace Tarnel.ApiSchema.Struct;

/// <summary>
/// An array left null is omitted by ApiJson.Sparse and reads back as null, but an empty one is
/// written as []. Readers have to cope with both.
/// </summary>
public sealed record Reward
{
    public Item[]? items;
    public Character[]? characters;
    public LinkLevel[]? linkLevels;
    public MemoryGem[]? memoryGems;
    public Equipment[]? equipments;
    public Weapon[]? weapons;
    public WeaponLevel[]? weaponLevels;
    public Costume[]? costumes;
    public Point[]? points;
    public Stamp[]? stamps;
    public Title[]? titles;
    public Gift[]? gifts;
    public LotteryEquipmentReward[]? lotteryEquipmentRewards;
    public Gem[]? gems;
    public Mission[]? missions;
    public UserStatus[]? userStatuses;
}

public sealed record Gift
{
    public string? giftId;
    /// <summary>
    /// Read it together with itemId, which doesn't say by itself what kind of thing it names.
    /// </summary>
    public int rewardType;
    public long itemId;
    public int itemCount;
    public long masterRewardId, masterReasonId;
    public bool isReceived;
    public long registeredAt, startAt, expiredAt, receivedAt;

    /// <summary>The ranking that it was won in, and the place.</summary>
    public long rankingEpisodeId;
    /// <summary>
    /// Reads as 0 where the JSON lacks it, so 0 can't be told from a missing place.
    /// </summary>
    public int rankingPlace;
}

public sealed record Lottery
{
    public long masterLotteryId;
    public int drawCount, drawDailyCount;
    public long lastDrawAt, issueRewardCount;
    public int step, point;
    public long registeredAt;
}

public sealed record LotteryBonus { public long masterZidLotteryBonusId; public Reward? reward; }

public sealed record LotteryEquipmentReward
{
    public long masterRewardId;
    public long[]? masterRewardIds;
    public string[]? userEquipmentIds;
}

public sealed record LotteryResult
{
    public long lotteryRewardId;
    public int lotteryRewardType;
    public bool isNewGained;
}

public sealed record Exchange { public long masterExchangeItemId; public int count; public long countedAt; }

/// <summary>
/// The status travels as a number, so renumbering MissionStatus changes what existing JSON means.
/// </summary>
public sealed record Mission { public long masterMissionId; public int progress; public Enum.MissionStatus status; }

public sealed record BingoMissionSheet { public long masterBingoMissionSheetId; public int bingoLineCount; }

public sealed record LoginBonus
{
    public long masterLoginBonusId;
    /// <summary>
    /// Compare the lap first: day 2 of lap 3 comes after day 7 of lap 2.
    /// </summary>
    public int lastReceivedLap, lastReceivedDay;
    public long lastReceivedAt;
}
