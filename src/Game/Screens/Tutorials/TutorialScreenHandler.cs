namespace Tarnel;

/// <summary>What <see cref="TutorialScreens"/> knows of the partners on screens.</summary>
public interface ITutorialScreenHandler
{
    Type View { get; }
    TutorialEventKey InitializeKey { get; }

    /// <summary>The tutorial that begins at this screen; empty for a step of one that has begun before.</summary>
    string Tutorial { get; }

    bool IsMatch { get; }
    bool IsAlone { get; }
    void InitializeLuaScript();
}

/// <summary>A partner on the screen that is shown by one view.</summary>
public abstract class TutorialScreenHandler<TView>(TutorialEventKey key, string tutorial = "")
    : TutorialUIHandlerBase, ITutorialScreenHandler where TView : UIClassBase
{
    [Inject] private readonly QuestChapterRepository _chapters = null!;

    public sealed override TutorialEventKey InitializeKey => key;
    public Type View => typeof(TView);
    public string Tutorial => tutorial;

    /// <summary>
    /// Whether the chapter that opens a feature is cleared, and nothing of its tutorial has been read. What was missed
    /// elsewhere is so made up for at home.
    /// </summary>
    protected bool IsEarned(MasterTutorialIds namesChapter, MasterTutorialIds start) =>
        !_repository.IsRead(start) && _chapters.IsClearedChapter(_repository.QuestChapterId(namesChapter));
}
