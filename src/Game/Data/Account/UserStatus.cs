/*
 * Wraps the player's status row from the server and answers questions about it with the help of
 * the master tables. Level and experience are looked up in the level table, the recovery count
 * picks the gem product, and bought extensions feed the possession limits. Where an earlier row is
 * given, the Prev members read that one, so a screen can show both sides of a change. Values such
 * as Level are worked out at each read, while the stamina models are built once.
 */
namespace Tarnel.Models;

/// <summary>
/// A player's name, level, stamina and limits; after an update also what they were, for result screens.
/// </summary>
public sealed class UserStatus(Struct.UserStatus status, Masters masters, Struct.UserStatus? before = null)
{
    /// <summary>
    /// Only the row that was current passes over, not the one before it, so the history is one step
    /// deep.
    /// </summary>
    public UserStatus(Struct.UserStatus status, UserStatus replaced)
        : this(status, replaced._masters, replaced.userStatus) { }

    /// <summary>Of another player.</summary>
    public UserStatus(Response.User.Profile profile, Masters masters) : this(profile.userStatus ?? new(), masters) { }

    private readonly Masters _masters = masters;

    public Struct.UserStatus userStatus { get; } = status;
    public Struct.UserStatus? prevUserStatus { get; } = before;

    public UserStamina Stamina { get; } = new(status.stamina ?? new(), masters);
    public UserStamina EventStamina { get; } = new(status.eventStamina ?? new(), masters);
    [Spare] public UserStamina? PrevStamina { get; } = before is null ? null : new(before.stamina ?? new(), masters);
    [Spare]
    public UserStamina? PrevEventStamina { get; } = before is null ? null : new(before.eventStamina ?? new(), masters);

    public string Name => userStatus.name ?? "";
    public int Gender => userStatus.gender;
    public long RegisteredAt => userStatus.registeredAt;
    public int PartyId => userStatus.partyId;
    [Spare] public int MemoryGemPossessionExtensionCount => userStatus.extendMemoryGemCount;
    public int Level => userStatus.userRank?.level ?? 1;
    /// <summary>
    /// Without an earlier row this is 1 and PrevExp is 0, so the value alone doesn't tell that the
    /// player was at level 1; prevUserStatus being null does.
    /// </summary>
    public int PrevLevel => prevUserStatus?.userRank?.level ?? 1;
    public int PrevExp => prevUserStatus?.userRank?.exp ?? 0;

    /// <summary>All that was ever gained.</summary>
    public int Exp
    {
        get => userStatus.userRank?.exp ?? 0;
        // Writes into the row that userStatus exposes, making a rank of level 1 if there is none.
        // Level doesn't follow the new total.
        set => (userStatus.userRank ??= new() { level = 1 }).exp = value;
    }

    public UserStamina GetStamina(StaminaType staminaType) => staminaType == StaminaType.Event ? EventStamina : Stamina;

    /// <summary>
    /// Max throws on an empty sequence of int, so an empty table counts as level 1.
    /// </summary>
    public int GetMaxUserLevel() => _masters.UserLevel.DataList.Select(row => row.Level).DefaultIfEmpty(1).Max();
    public int GetRequiredTotalExp(int level) => LevelRow(level)?.RequiredExp ?? 0;
    /// <summary>
    /// If level 5 starts at a total of 600 and level 6 at 1000, a player of level 5 with 850 has
    /// 250 here, 150 to go and a gauge of 400.
    /// </summary>
    public int GetCurrentLevelExp() => Exp - GetRequiredTotalExp(Level);

    /// <summary>0 at the highest level.</summary>
    public int GetRequiredExpForNext() => ExpToLeave(Level, Exp);

    [Spare] public int GetPrevRequiredExpForNext() => ExpToLeave(PrevLevel, PrevExp);

    /// <summary>The length of the gauge of experience.</summary>
    public int GetMaxRequiredExpForNext() => GetCurrentLevelExp() + GetRequiredExpForNext();

    public int GetMaxFriendCount(int level) => LevelRow(level)?.MaxFriendCount ?? 0;
    public int GetCurrentMaxFriendCount() => GetMaxFriendCount(Level);
    [Spare] public int GetPrevMaxFriendCount() => GetMaxFriendCount(PrevLevel);

    public int GetMaxStamina(int level, StaminaType staminaType) =>
        (staminaType == StaminaType.Normal ? LevelRow(level)?.MaxStamina : LevelRow(level)?.MaxStaminaEvent) ?? 0;

    /// <summary>What the next recovery costs; -1 when no more are sold.</summary>
    public int GetRequiredStaminaRecoverGemCount(StaminaType staminaType)
    {
        // The count is at least 0, so the first recovery looks for SortOrder 1, and after two of
        // them the product with SortOrder 3 sets the price.
        var next = GetStamina(staminaType).RecoveryCountByGem + 1;
        var product = _masters.StaminaProduct.DataList
            .FirstOrDefault(row => row.StaminaType == staminaType && row.SortOrder == next);
        return product.IsValid ? product.Price : -1;
    }

    public int GetLimitCharacterHasCount() => Possession.Characters.Limit(_masters, userStatus.extendCharacterCount);
    public int GetLimitMemoryGemHasCount() => Possession.MemoryGems.Limit(_masters, userStatus.extendMemoryGemCount);
    public int GetLimitEquipmentHasCount() => Possession.Equipment.Limit(_masters, userStatus.extendEquipmentCount);

    public bool CanExtendCharacterPossessionCount() => CanExtend(Possession.Characters, GetLimitCharacterHasCount());
    public bool CanExtendMemoryGemPossessionCount() => CanExtend(Possession.MemoryGems, GetLimitMemoryGemHasCount());
    public bool CanExtendEquipmentPossessionCount() => CanExtend(Possession.Equipment, GetLimitEquipmentHasCount());

    public override string ToString() => $"Level {Level}, stamina {Stamina.RawQuantity}/{Stamina.MaxQuantity}";

    private MasterUserLevel? LevelRow(int level) =>
        _masters.UserLevel.DataList.FirstOrDefault(row => row.Level == level);

    /// <summary>
    /// A required total of 0 stands for a level that the table lacks, so the highest level yields 0
    /// rather than a negative rest.
    /// </summary>
    private int ExpToLeave(int level, int exp) =>
        GetRequiredTotalExp(level + 1) is not 0 and var total ? total - exp : 0;

    /// <summary>
    /// A limit equal to the ceiling is already full.
    /// </summary>
    private bool CanExtend(Possession kind, int limit) => limit < kind.Ceiling(_masters);
}
