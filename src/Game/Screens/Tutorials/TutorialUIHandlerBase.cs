namespace Tarnel;

/// <summary>
/// A step's partner at the place that the step explains: it knows when the step is due there, and has it begin.
/// </summary>
public abstract class TutorialUIHandlerBase
{
    [Inject] protected readonly TutorialEventBroker _tutorialEventBroker = null!;
    [Inject] protected readonly TutorialRepository _repository = null!;
    [Inject] protected readonly UserInfo _userInfo = null!;

    /// <summary>The event that its step waits for.</summary>
    public abstract TutorialEventKey InitializeKey { get; }

    public abstract bool IsMatch { get; }

    /// <summary>Whether the player plays by himself and alone; all else is no time for lessons.</summary>
    public bool IsAlone => Quest is
        { gameMode: UIBattleConstant.GameMode.SINGLE, AutoRepeatPlay: AutoRepeatPlayCondition.None };

    protected QuestInfo Quest => _userInfo.currentQuestInfo;

    public void InitializeLuaScript()
    {
        if (IsMatch) _tutorialEventBroker.Publish(InitializeKey);
    }

    protected bool IsDue(MasterTutorialIds after, MasterTutorialIds until) =>
        _repository.IsRead(after) && !_repository.IsRead(until);

    /// <summary>Whether the chapter that the step's row names is the chosen one.</summary>
    protected bool IsChapterOf(MasterTutorialIds step) =>
        Quest.masterQuestChapterId == _repository.QuestChapterId(step);
}
