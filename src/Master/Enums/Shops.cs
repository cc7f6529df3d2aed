/*
 * Names the numbers for rewards, lotteries, exchanges, products and the reasons for a change in
 * gems.
 */
namespace Tarnel.Master;

public enum RewardType : uint
{
    None, Gem, Item, Character, MemoryGem, Equipment, LotteryEquipment, Weapon, Costume, Point, Stamp, Title, Talk,
    Stamina, EventStamina, FixedEquipment,
}

public enum RewardReceiveType : uint { None, Gift, Direct }

public enum LoginBonusTargetType : uint { Default, StartDash, Special, CameBack }

/// <summary>
/// These aren't flags: Gem | ChargeGem is 3, which is Ticket, while Both is 4.
/// </summary>
public enum LotteryConsumeType : uint { None, Gem, ChargeGem, Ticket, Both }

public enum LotteryEquipmentType : uint { Invalid, Reward, EquipmentSeriesGroup }

public enum ExchangeShopCategory : uint { None, Normal, Gem, Lucre, Event, Tower, LotteryPoint, Abyss }

public enum ExchangeConsumeType : uint { Point, Item, Gem }

public enum ExchangeResetType : uint { None, Daily, Weekly, Monthly }

public enum ProductType : uint { None, Gem, Pack, Subscription, BattlePass }

public enum PackTriggerType : uint { None, UserRegister }

/// <summary>Why gems came or went, as the store's history tells it.</summary>
public enum KestlibReasonType : uint
{
    /// <summary>
    /// The explicit values keep gaps: 3 is unused, so ExtendMemoryGemCount is 4 and Lottery 6.
    /// Invite ends the run at 21 before Gift at 100, so a reason added after Invite takes 22 and
    /// moves nothing.
    /// </summary>
    StaminaRecover, EventStaminaRecover, ExtendCharacterCount, ExtendMemoryGemCount = 4, ExtendEquipmentCount, Lottery,
    Exchange, AumraBoardRefine, QuestContinue, QuestEpisodeTicketCharge, Mission, BingoMission, LinkLevel, MissionLevel,
    QuestFirst, QuestMission, QuestTreasure, Tower, AbyssRecovery, AbyssChapterQuestClear, Invite, Gift = 100,
    DebugAdd = 900,
}
