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
        foreach (var (column, target) in Targets(row))
        {
            var id = row.Number(column);
            if (id == 0 || target == null) continue;
            if (target == "item" ? !tables.HasItem(id) : !tables.HasRow(target, id))
                yield return row.Problem($"{column} names {id}, which {(target == "item" ? "no item table" : target)} has");
        }
        foreach (var column in row.Table.Columns.Where(column => column.Group != null && row.Number(column.Name) != 0))
        {
            if (!tables.Find(column.Group!, GroupKey(column), row.Number(column.Name)).Any())
                yield return row.Problem($"{column.Name} names group {row.Number(column.Name)}, of which {column.Group} has no row");
        }
        foreach (var column in row.Table.Columns.Where(column => column.Name.EndsWith("ReleaseLabel", StringComparison.Ordinal)))
        {
            if (row.Text(column.Name) is { Length: > 0 } label && !tables["MasterRelease"].Exists(release => release.Text("ReleaseLabel") == label))
                yield return row.Problem($"{column.Name} names '{label}', which MasterRelease has not");
        }
    }

    private static string GroupKey(ColumnDescription column) => MasterTables.All[column.Group!].Grouped!;

    private static IEnumerable<(string Column, string? Target)> Targets(SourceRow row)
    {
        var fixedTargets = row.Table.Columns.Select(column => (column.Name, MasterTables.RowTarget(row.Table, column)));
        return row.Table.Name switch
        {
            nameof(MasterReward) => fixedTargets.Append(("RewardItemId", s_rewards.GetValueOrDefault(row.Enum<RewardType>("RewardType")))),
            nameof(MasterLotteryReward) => fixedTargets.Append(("LotteryRewardId", s_rewards.GetValueOrDefault((RewardType)row.Number("LotteryRewardType")))),
            nameof(MasterSkillLevel) => fixedTargets.Append(("SkillId",
                row.Enum<SkillNumber>("SkillType") == SkillNumber.Special ? nameof(MasterSpecialAtk) : nameof(MasterSkill))),
            nameof(MasterEfficacyGroup) => fixedTargets.Concat(Enumerable.Range(1, 10).Select(i =>
                ($"MasterEfficacyId{i}", s_efficacies.GetValueOrDefault(row.Enum<EfficacyCategory>($"EfficacyCategory{i}"))))),
            nameof(MasterExchangeItem) => fixedTargets.Append(("ExchangeComsumeItemId", row.Enum<ExchangeConsumeType>("ExchangeConsumeType") switch
            {
                ExchangeConsumeType.Point => nameof(MasterPoint),
                ExchangeConsumeType.Item => "item",
                _ => null,
            })),
            nameof(MasterQuestChapter) => fixedTargets.Append(("ChapterUnlockValue",
                row.Enum<QuestChapterUnlockType>("ChapterUnlockType") == QuestChapterUnlockType.ChapterClear ? nameof(MasterQuestChapter) : null)),
            nameof(MasterQuestBonus) => fixedTargets.Append(("BonusTargetId", row.Enum<QuestBonusTargetType>("TargetType") switch
            {
                QuestBonusTargetType.Character => nameof(MasterCharacter),
                QuestBonusTargetType.MemoryGem => nameof(MasterMemoryGem),
                _ => null,
            })),
            nameof(MasterMission) => fixedTargets.Append(("TransitionStateValue", row.Enum<MissionTransitionState>("MissionTransitionState") switch
            {
                MissionTransitionState.QuestEpisode or MissionTransitionState.MultiEpisode => nameof(MasterQuestEpisode),
                MissionTransitionState.QuestChapter => nameof(MasterQuestChapter),
                _ => null,
            })),
            nameof(MasterHomePack) or nameof(MasterHomeGlobalMenuBanner) => fixedTargets.Append(
                ("TransitionParameter", s_transitions.GetValueOrDefault(row.Enum<HomePackTransition>("Transition")))),
            nameof(MasterLoginAnnouncement) => fixedTargets.Append(
                ("TargetId", s_transitions.GetValueOrDefault(row.Enum<HomePackTransition>("TransitionType")))),
            _ => fixedTargets,
        };
    }
}
