namespace Tarnel;

/// <summary>A partner inside battles: it turns the moments of a stage into the events that its step waits for.</summary>
public abstract class TutorialBattleHandler : TutorialUIHandlerBase, IBattleLesson
{
    [Inject] private readonly TutorialGraphs _graphs = null!;

    /// <summary>The tutorial that begins with the battle; empty where one runs already.</summary>
    protected virtual string Tutorial => "";

    protected bool IsAllowed => IsAlone && !SkipPrologueTutorialFlag.IsSkip;
    protected int Stage => Quest.currentStageIndex;
    protected static BattleManager Battle => BattleManager.Instance!;

    public virtual bool Locks(BattleControl control) => false;

    public virtual void Notice(BattleMoment moment)
    {
        if (moment == BattleMoment.Prepared)
        {
            if (Tutorial != "") _graphs.StartAsync(Tutorial).Forget("A battle's tutorial");
            Prepare();
        }
        if (KeyOf(moment) is { } key) Publish(key, isKept: moment == BattleMoment.PlayBegan);
        if (moment is BattleMoment.Cleared or BattleMoment.Lost)
            _tutorialEventBroker.Publish(TutorialBattleScripts.StageEnd);
    }

    public virtual Task InterruptAsync(BattleMoment moment, VkoStateBehaviour host, CancellationToken visit)
    {
        _tutorialEventBroker.Publish(TutorialBattleScripts.StageEnd);
        return Task.CompletedTask;
    }

    /// <summary>What its step is to hear of it, if anything.</summary>
    protected abstract string? KeyOf(BattleMoment moment);

    protected virtual void Prepare() { }

    /// <param name="isKept">The step may still be on its way: it hears of it as long as the stage lasts.</param>
    private void Publish(string key, bool isKept)
    {
        if (isKept)
            _tutorialEventBroker.PublishWhenAwaitedAsync(key, Battle.Object.Lifetime).Forget("A lesson's beginning");
        else _tutorialEventBroker.Publish(key);
    }
}
