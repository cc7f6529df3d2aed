namespace Tarnel;

/// <summary>Where the scripts of tutorials and the screens meet, by the names of events.</summary>
public interface ITutorialEventBroker
{
    bool Publish(string name);
    Task WaitEventAsync(string name);
    void AddEventListener(string name, Action action);
    void RemoveEventListener(string name);
}

/// <summary>The frame and the message that a tutorial lays over a screen.</summary>
public interface ITutorialPresenter
{
    Task InAsync();
    void Out();
    void SetTutorialDataIndex(int focusIndex, int messageIndex);
    void SetFocusDataIndex(int focusIndex);
    void SetMessageDataIndex(int messageIndex);
    void ShowFocus();
    void HideFocus();
    void HideMessage();

    /// <summary>Ends when the player has done what the step asks for.</summary>
    Task GuideAsync(TutorialStep step);

    bool IsShown(string path);
}

/// <summary>What the script of a tutorial can reach beyond the novel.</summary>
public sealed record LuaExternalContainer(
    ITutorialEventBroker tutorialEventBroker, TutorialRepository tutorialRepository,
    ITutorialPresenter uiTutorialPresenter)
{
    public static LuaExternalContainer InstantiateTutorial(
        ITutorialEventBroker broker, TutorialRepository repository, ITutorialPresenter presenter) =>
        new(broker, repository, presenter);
}
