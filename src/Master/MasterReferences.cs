/*
 * Tells which table the number in a column points into, for code that handles tables through their
 * descriptions. Target matches on the table's and the column's name; where another column of the
 * row decides, it reads that one through the given function, casts it to its enum and chooses by a
 * switch or one of the dictionaries. A pair matched here keeps its answer even when that is null;
 * the rest go to MasterTables.RowTarget, which works from the description and the column's name.
 * No row is looked up, so a returned name doesn't prove that the row exists.
 */
using Tarnel.Master.Descriptions;

namespace Tarnel.Master;

/// <summary>What the columns of a row refer to. Where another column tells the table, the cases stand here.</summary>
public static class MasterReferences
{
    /// <summary>
    /// Shared by MasterReward and MasterLotteryReward. A kind without an entry gives null, so a new
    /// kind whose id names a row needs its entry here. With RewardType.Stamp, for example,
    /// RewardItemId leads to MasterMultiStampGroup.
    /// </summary>
    private static readonly Dictionary<RewardType, string> s_rewards = new()
    {
        [RewardType.Item] = "item",
        [RewardType.Character] = nameof(MasterCharacter),
        [RewardType.MemoryGem] = nameof(MasterMemoryGem),
        [RewardType.Equipment] = nameof(MasterEquipment),
        [RewardType.LotteryEquipment] = nameof(MasterLotteryEquipmentGroup),
        [RewardType.Weapon] = nameof(MasterWeapon),
        [RewardType.Costume] = nameof(MasterCostume),
        [RewardType.Point] = nameof(MasterPoint),
        [RewardType.Stamp] = nameof(MasterMultiStampGroup),
        [RewardType.Title] = nameof(MasterTitle),
        [RewardType.FixedEquipment] = nameof(MasterFixedEquipment),
    };

    /// <summary>
    /// Serves the numbered id columns of MasterEfficacyGroup. Splitting "MasterEfficacyId3" leaves
    /// "" and "3", so EfficacyCategory3 decides: Status there leads to MasterEfficacyStatus. A
    /// column that doesn't start with that prefix falls through to RowTarget.
    /// </summary>
    private static readonly Dictionary<EfficacyCategory, string> s_efficacies = new()
    {
        [EfficacyCategory.Common] = nameof(MasterEfficacyCommon),
        [EfficacyCategory.Status] = nameof(MasterEfficacyStatus),
        [EfficacyCategory.Ailment] = nameof(MasterEfficacyAilment),
    };

    /// <summary>
    /// Serves home packs, menu banners and login announcements, though the last keep the kind in
    /// "TransitionType" instead of "Transition". For a kind that is not listed the parameter counts
    /// as naming no row.
    /// </summary>
    private static readonly Dictionary<HomePackTransition, string> s_transitions = new()
    {
        [HomePackTransition.Lottery] = nameof(MasterLotteryShop),
        [HomePackTransition.Quest] = nameof(MasterQuestChapter),
    };

    /// <summary>The table whose row a column names, "item" for any item table; null where it names none.</summary>
    /// <param name="number">Reads another column of the same row.</param>
    public static string? Target(TableDescription table, ColumnDescription column, Func<string, long> number) =>
        (table.Name, column.Name) switch
        {
            (nameof(MasterReward), "RewardItemId") => s_rewards.GetValueOrDefault((RewardType)number("RewardType")),
            (nameof(MasterLotteryReward), "LotteryRewardId") =>
                s_rewards.GetValueOrDefault((RewardType)number("LotteryRewardType")),
            (nameof(MasterSkillLevel), "SkillId") =>
                (SkillNumber)number("SkillType") == SkillNumber.Special
                    ? nameof(MasterSpecialAtk)
                    : nameof(MasterSkill),
            (nameof(MasterEfficacyGroup), _) when column.Name.Split("MasterEfficacyId") is ["", var place] =>
                s_efficacies.GetValueOrDefault((EfficacyCategory)number($"EfficacyCategory{place}")),
            (nameof(MasterEfficacyCommon), "LongValue1") =>
                (EfficacyCommonType)number("EfficacyCommonType") == EfficacyCommonType.PassiveSkill
                    ? nameof(MasterPassiveSkill)
                    : null,
            (nameof(MasterExchangeItem), "ExchangeComsumeItemId") =>
                ((ExchangeConsumeType)number("ExchangeConsumeType")) switch
                {
                    ExchangeConsumeType.Point => nameof(MasterPoint),
                    ExchangeConsumeType.Item => "item",
                    _ => null,
                },
            (nameof(MasterQuestChapter), "ChapterUnlockValue") =>
                (QuestChapterUnlockType)number("ChapterUnlockType") == QuestChapterUnlockType.ChapterClear
                    ? nameof(MasterQuestChapter) : null,
            (nameof(MasterQuestBonus), "BonusTargetId") => ((QuestBonusTargetType)number("TargetType")) switch
            {
                QuestBonusTargetType.Character => nameof(MasterCharacter),
                QuestBonusTargetType.MemoryGem => nameof(MasterMemoryGem),
                _ => null,
            },
            (nameof(MasterMission), "TransitionStateValue") =>
                ((MissionTransitionState)number("MissionTransitionState")) switch
                {
                    MissionTransitionState.QuestEpisode or MissionTransitionState.MultiEpisode =>
                        nameof(MasterQuestEpisode),
                    MissionTransitionState.QuestChapter => nameof(MasterQuestChapter),
                    _ => null,
                },
            (nameof(MasterHomePack) or nameof(MasterHomeGlobalMenuBanner), "TransitionParameter") =>
                s_transitions.GetValueOrDefault((HomePackTransition)number("Transition")),
            (nameof(MasterLoginAnnouncement), "TargetId") =>
                s_transitions.GetValueOrDefault((HomePackTransition)number("TransitionType")),
            _ => MasterTables.RowTarget(table, column),
        };
}
