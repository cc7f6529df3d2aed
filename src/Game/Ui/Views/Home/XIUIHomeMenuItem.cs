using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>An entry of the home. A locked one still tells of its click: the screen says what opens it.</summary>
public sealed partial class XIUIHomeMenuItem : XIUICustomBase
{
    public enum TutorialState { LOCK, COMPLETED }

    [Part<XIUIButton.Entity>] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIBadge badge;

    [Field] private readonly CanvasGroup _tutorialContainer;

    /// <summary>Shared by the entries of a view.</summary>
    [Field] private readonly HomeUnlockedEffectController? _unlockedEffectController;

    public UIHomeMenuButton? menuButton => button.button as UIHomeMenuButton;

    public override void OnSet() => SetTutorialLock();

    public void SetTutorialLock()
    {
        var isLocked = entity.tutorialState == TutorialState.LOCK;
        _tutorialContainer.Alpha = isLocked ? 1 : 0;
        menuButton?.SetTutorialLock(isLocked);
        menuButton?.SetEnabledSe(isLocked ? SEList.SYS_TAP_ERROR : SEList.SYS_TAP_DECISION);
    }

    /// <summary>Ends when the lock has come off, which the effect decides where there is one.</summary>
    public async Task Unlock()
    {
        if (_unlockedEffectController is { } effect) await effect.Play(_tutorialContainer.Object.Rect);
        entity.tutorialState = TutorialState.COMPLETED;
        SetTutorialLock();
        if (_unlockedEffectController is not null) entity.onUnlockEffectFinished?.Invoke();
    }

    public partial class Entity
    {
        public TutorialState tutorialState = TutorialState.COMPLETED;
        public Action? onUnlockEffectFinished;
    }
}
