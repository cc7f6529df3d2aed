/*
 * Wraps each master row of boss rush tips in a small read-only model and keys it by its stage id,
 * so a stage's hint text can be looked up from the local master tables without a server row.
 */
namespace Tarnel.Repositories;

public sealed class ModelQuestStageBossRushTips(MasterQuestStageBossRushTips master)
{
    public long MasterQuestStageId => master.MasterQuestStageId;
    public string Tips => master.Tips;
}

/// <summary>Hints for the stages of a boss rush, by stage.</summary>
public sealed class QuestStageBossRushTipsRepository
    : LocalRepository<long, MasterQuestStageBossRushTips, ModelQuestStageBossRushTips>
{
    protected override IEnumerable<MasterQuestStageBossRushTips> Rows() => Masters.QuestStageBossRushTips.DataList;
    protected override ModelQuestStageBossRushTips Build(MasterQuestStageBossRushTips row) => new(row);
    protected override long KeyOf(ModelQuestStageBossRushTips model) => model.MasterQuestStageId;
}
