namespace VkoUI;

/// <summary>A plain entry of a top menu, with a count of news and a message beside it.</summary>
public sealed partial class XIUITopMenuItem : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIText message;
    [Part<int>] public readonly XIUIText badgeCount;
    [Field] private readonly SceneObject _badge, _messageContainer;
    [Field] private readonly SceneObject? _tutorialContainer;

    public override void OnSet()
    {
        button.isLock = entity.isLock;
        _badge.ActiveSelf = entity.badgeCount > 0;
        _messageContainer.ActiveSelf = !string.IsNullOrEmpty(entity.message);
        _tutorialContainer?.ActiveSelf = entity.isTutorial;
    }

    public partial class Entity
    {
        public bool isLock;
        public bool isTutorial;
    }
}
