namespace Tarnel;

/// <summary>The tower and the abyss have screens of their own; their sorties are those of all quests.</summary>
public sealed class QuestRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink questState = null!, towerState = null!, abyssState = null!;
    [Inject] private readonly QuestInfo _quest = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Follow(_quest.CurrentQuestViewType switch
        {
            QuestViewType.Tower => towerState,
            QuestViewType.Abyss => abyssState,
            _ => questState,
        });
        return Task.CompletedTask;
    }
}
