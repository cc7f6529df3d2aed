/*
 * Combines an abyss's fixed limits with the player's progress and ticket, so that callers can read
 * all three in one place. The record holds no counters of its own: what is left, the current
 * section and the next price are worked out from those parts on each read. New progress or a new
 * ticket means building a new record.
 */
namespace Tarnel.Models;

/// <summary>How far the player has come in an abyss, and how many challenges are left.</summary>
public sealed record UserAbyss(
    ModelAbyss Abyss, IReadOnlyList<MasterAbyssProduct> Products, Struct.Abyss Progress, Struct.AbyssTicket Ticket)
{
    public long MasterAbyssId => Progress.masterAbyssId;
    public bool IsChallenging => Progress.isChallenging;
    public bool IsSectionStarted => Progress.isSectionStarted;
    public int ClearedSectionQuestNumber => Progress.clearedSectionQuestNumber;
    /// <summary>
    /// Counts from the last cleared section: with 0 cleared the player is at 1, with 4 at 5.
    /// </summary>
    public int CurrentSectionQuestNumber => ClearedSectionQuestNumber + 1;
    public int BossDamage => Progress.bossDamage;
    public int QuestStage => Progress.questStage;
    [Spare] public long MaxMasterQuestChapterId => Progress.maxMasterQuestChapterId;
    public long CursorMasterQuestChapterId => Progress.cursorMasterQuestChapterId;
    [Spare] public int AbyssStartedAt => Progress.abyssStartedAt;

    public int ChallengeCount => Ticket.challengeCount;
    public int RecoveryChallengeCount => Ticket.recoveryChallengeCount;
    /// <summary>
    /// Also selects the next price: at 0 the product with SortOrder 1 applies, at 2 the one with
    /// SortOrder 3.
    /// </summary>
    public int DailyRecoveryChallengeCount => Ticket.dailyRecoveryChallengeCount;
    [Spare] public long LastChallengedAt => Ticket.lastChallengedAt;
    [Spare] public long LastRecoveredAt => Ticket.lastRecoveredAt;
    /// <summary>
    /// Recoveries raise the allowance instead of lowering the used count. With a maximum of 3, 2
    /// recoveries and 4 challenges used, 3 + 2 - 4 leaves 1.
    /// </summary>
    public int RemainingChallengeCount => MaxChallengeCount + RecoveryChallengeCount - ChallengeCount;

    public long MasterQuestEpisodeId => Abyss.MasterQuestEpisodeId;
    public int TopFloorNumber => Abyss.TopFloorNumber;
    public int TopSectionNumber => Abyss.TopSectionNumber;
    public int MaxChallengeCount => Abyss.MaxChallengeCount;
    public int MaxRecoveryChallengeCount => Abyss.MaxRecoveryChallengeCount;
    public int DefaultCharacterUseCount => Abyss.DefaultCharacterUseCount;
    public bool IsActive => Abyss.IsActive;

    /// <summary>The price of the day's next recovery; 0 when the day's steps are used up.</summary>
    public int CurrentChallengeCountChargeGem() =>
        Products.FirstOrDefault(step => step.SortOrder == DailyRecoveryChallengeCount + 1)?.Price ?? 0;

    public override string ToString() => $"Section {CurrentSectionQuestNumber}, {RemainingChallengeCount} challenges";
}
