namespace Tarnel;

public sealed class EnemyHintModalConfig
{
    public long MasterQuestChapterId { get; set; }
}

/// <summary>A chapter's tips, and one for each of its stages.</summary>
public sealed class EnemyHintModalState : ModalState<UIEnemyHintModal>
{
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly QuestStageBossRushTipsRepository _questStageBossRushTipsRepository = null!;
    [Inject] private readonly EnemyHintModalConfig _enemyHintModalConfig = null!;
    [Inject] private readonly EnemyLoader _enemyLoader = null!;

    private UserQuestChapter _chapter = null!;
    private List<StageEnemies> _stages = [];

    protected override IRepository[] Needs => [_questStageBossRushTipsRepository];
    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(LoadAsync)];

    protected override void Show() => view.Initialize(new UIEnemyHintModal.Entity
    {
        heading = XIUIQuestHeading.EntityOf(_chapter),
        hint = _chapter.masterChapter.Tips,
        enemyHintList = [.. _chapter.questStages.Zip(_stages, RowOf)],
        closeButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private async Task LoadAsync()
    {
        _chapter = await _questChapterRepository.Get(_enemyHintModalConfig.MasterQuestChapterId)
                   ?? throw new InvalidOperationException("There is no such chapter");
        _stages = await _enemyLoader.LoadStageEnemies(_chapter);
    }

    private XIUIEnemyHintModalEnemy.Entity RowOf(MasterQuestStage stage, StageEnemies placed) => new()
    {
        enemy = placed.stageEnemyDatas is [var first, ..] ? _enemyLoader.CellOf(first.enemyId) : new(),
        hintInfo = _questStageBossRushTipsRepository.GetSync(stage.MasterQuestStageId)?.Tips,
    };
}
