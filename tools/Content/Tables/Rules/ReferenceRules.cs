using Tarnel.Master;
using Tarnel.Master.Descriptions;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every row that is named exists. Where another column tells the table, the cases stand here.</summary>
internal static class ReferenceRules
{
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

    private static readonly Dictionary<EfficacyCategory, string> s_efficacies = new()
    {
        [EfficacyCategory.Common] = nameof(MasterEfficacyCommon),
        [EfficacyCategory.Status] = nameof(MasterEfficacyStatus),
        [EfficacyCategory.Ailment] = nameof(MasterEfficacyAilment),
    };

    private static readonly Dictionary<HomePackTransition, string> s_transitions = new()
    {
        [HomePackTransition.Lottery] = nameof(MasterLotteryShop),
        [HomePackTransition.Quest] = nameof(MasterQuestChapter),
    };

    public static IEnumerable<Problem> Check(TableSet tables) => tables.All.SelectMany(row => Check(tables, row));

    private static IEnumerable<Problem> Check(TableSet tables, SourceRow row)
    {
        foreach (var column in row.Table.Columns)
        {
            var name = column.Name;
            if (name.EndsWith("ReleaseLabel", StringComparison.Ordinal))
            {
                if (row.Text(name) is { Length: > 0 } label
                    && !tables["MasterRelease"].Exists(release => release.Text("ReleaseLabel") == label))
                    yield return row.Problem($"{name} names '{label}', which MasterRelease has not");
                continue;
            }
            if (column.Type == "string" || row.Number(name) is not (not 0 and var id)) continue;
            if (column.Group is { } group && !tables.Find(group, MasterTables.All[group].Grouped!, id).Any())
                yield return row.Problem($"{name} names group {id}, of which {group} has no row");
            if (Target(row, column) is not { } target) continue;
            if (target == "item" ? !tables.HasItem(id) : !tables.HasRow(target, id))
                yield return row.Problem($"{name} names {id}, which {(target == "item" ? "no item table" : target)} has");
        }
    }

    private static string? Target(SourceRow row, ColumnDescription column) => (row.Table.Name, column.Name) switch
    {
        (nameof(MasterReward), "RewardItemId") => s_rewards.GetValueOrDefault(row.Enum<RewardType>("RewardType")),
        (nameof(MasterLotteryReward), "LotteryRewardId") =>
            s_rewards.GetValueOrDefault((RewardType)row.Number("LotteryRewardType")),
        (nameof(MasterSkillLevel), "SkillId") =>
            row.Enum<SkillNumber>("SkillType") == SkillNumber.Special ? nameof(MasterSpecialAtk) : nameof(MasterSkill),
        (nameof(MasterEfficacyGroup), _) when column.Name.Split("MasterEfficacyId") is ["", var place] =>
            s_efficacies.GetValueOrDefault(row.Enum<EfficacyCategory>($"EfficacyCategory{place}")),
        (nameof(MasterExchangeItem), "ExchangeComsumeItemId") =>
            row.Enum<ExchangeConsumeType>("ExchangeConsumeType") switch
            {
                ExchangeConsumeType.Point => nameof(MasterPoint),
                ExchangeConsumeType.Item => "item",
                _ => null,
            },
        (nameof(MasterQuestChapter), "ChapterUnlockValue") =>
            row.Enum<QuestChapterUnlockType>("ChapterUnlockType") == QuestChapterUnlockType.ChapterClear
                ? nameof(MasterQuestChapter) : null,
        (nameof(MasterQuestBonus), "BonusTargetId") => row.Enum<QuestBonusTargetType>("TargetType") switch
        {
            QuestBonusTargetType.Character => nameof(MasterCharacter),
            QuestBonusTargetType.MemoryGem => nameof(MasterMemoryGem),
            _ => null,
        },
        (nameof(MasterMission), "TransitionStateValue") =>
            row.Enum<MissionTransitionState>("MissionTransitionState") switch
            {
                MissionTransitionState.QuestEpisode or MissionTransitionState.MultiEpisode =>
                    nameof(MasterQuestEpisode),
                MissionTransitionState.QuestChapter => nameof(MasterQuestChapter),
                _ => null,
            },
        (nameof(MasterHomePack) or nameof(MasterHomeGlobalMenuBanner), "TransitionParameter") =>
            s_transitions.GetValueOrDefault(row.Enum<HomePackTransition>("Transition")),
        (nameof(MasterLoginAnnouncement), "TargetId") =>
            s_transitions.GetValueOrDefault(row.Enum<HomePackTransition>("TransitionType")),
        _ => MasterTables.RowTarget(row.Table, column),
    };
}
