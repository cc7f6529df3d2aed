using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>
/// Has tutorials begin, and go on, as the screens come in that they explain. The screens themselves know nothing of it.
/// </summary>
public sealed class TutorialScreens(
    IEnumerable<ITutorialScreenHandler> handlers, TutorialGraphs graphs, TutorialRepository tutorials,
    UserInfo userInfo)
{
    private readonly ITutorialScreenHandler[] _handlers = [.. handlers];

    /// <summary>Those that have come in, and may have gone. While one screen takes another's place there are two.</summary>
    private readonly List<UIClassBase> _views = [];

    private bool _isWatching;

    /// <summary>Whether the player is being led.</summary>
    public void SetPlaying(bool isPlaying) => userInfo.SetTutorialPlaying(isPlaying);

    public void Watch()
    {
        if (_isWatching) return;
        _isWatching = true;
        UIClassBase.onIn += OnViewIn;
        // The pages of a character come in with their tabs.
        VkoUIButton.Clicked += button =>
        {
            if (IsLatest<UICharacterDetailsView>() && button.Get<XIUITabButton>() is not null) Offer();
        };
    }

    /// <summary>Whether such a view has come in last. Others may be kept for the next time.</summary>
    public bool IsLatest<TView>() => _views.LastOrDefault() is TView;

    /// <summary>For a step that waits: the partners on the screens that are shown begin it.</summary>
    public void Tell(TutorialEventKey key)
    {
        foreach (var handler in _handlers)
        {
            if (handler.InitializeKey == key && IsShown(handler.View)) handler.InitializeLuaScript();
        }
    }

    private bool IsShown(Type type) => _views.Exists(view => view.GetType() == type && view.Exists()
        && view.Object.IsActive && view is IDrivenView { IsShown: true });

    private void OnViewIn(UIClassBase view)
    {
        if (!Array.Exists(_handlers, handler => handler.View == view.GetType())) return;
        _views.RemoveAll(other => other == view || !other.Exists());
        _views.Add(view);
        Offer();
    }

    /// <summary>Begins what is due at the screen that has come in last, unless a tutorial runs.</summary>
    public void Offer()
    {
        if (_views.LastOrDefault() is not { IsDestroyed: false, Object.IsActive: true } view) return;
        if (userInfo.IsTutorialPlaying || SkipPrologueTutorialFlag.IsSkip) return;
        if (!tutorials.IsRead(MasterTutorialIds.DoneTutorial12)) return;
        var due = Array.Find(_handlers, handler => handler.View == view.GetType() && handler.Tutorial != ""
            && !graphs.IsRunning(handler.Tutorial) && (handler.IsAlone || view is UIHomeView) && handler.IsMatch);
        if (due is null) return;
        BeginAsync(due.Tutorial).Forget("A feature's tutorial");
    }

    private async Task BeginAsync(string tutorial)
    {
        TutorialLogger.Log($"{tutorial} begins");
        SetPlaying(true);
        try
        {
            await graphs.StartAsync(tutorial);
        }
        catch
        {
            SetPlaying(false);
            throw;
        }
    }
}
