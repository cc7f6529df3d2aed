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

    /// <summary>The last view of each kind that has come in.</summary>
    private readonly Dictionary<Type, UIClassBase> _views = [];

    private bool _isWatching;

    public void Watch()
    {
        if (_isWatching) return;
        _isWatching = true;
        UIClassBase.onIn += OnViewIn;
    }

    /// <summary>Whether such a view is there, or on its way in.</summary>
    public bool IsPresent<TView>() => Find(typeof(TView)) is not null;

    /// <summary>For a step that waits: the partners on the screens that are shown begin it.</summary>
    public void Tell(TutorialEventKey key)
    {
        foreach (var handler in _handlers)
        {
            if (handler.InitializeKey == key && IsShown(handler.View)) handler.InitializeLuaScript();
        }
    }

    private UIClassBase? Find(Type view) =>
        _views.TryGetValue(view, out var last) && last.Exists() && last.Object.IsActive ? last : null;

    private bool IsShown(Type view) => Find(view) is IDrivenView { IsShown: true };

    private void OnViewIn(UIClassBase view)
    {
        var here = Array.FindAll(_handlers, handler => handler.View == view.GetType());
        if (here.Length == 0) return;
        _views[view.GetType()] = view;
        if (userInfo.IsTutorialPlaying || SkipPrologueTutorialFlag.IsSkip) return;
        if (!tutorials.IsRead(MasterTutorialIds.DoneTutorial12)) return;
        var due = Array.Find(here, handler =>
            handler.Tutorial != "" && (handler.IsAlone || view is UIHomeView) && handler.IsMatch);
        if (due is null) return;
        BeginAsync(due.Tutorial).Forget("A feature's tutorial");
    }

    private async Task BeginAsync(string tutorial)
    {
        userInfo.IsTutorialPlaying = true;
        try
        {
            await graphs.StartAsync(tutorial);
        }
        catch
        {
            userInfo.IsTutorialPlaying = false;
            throw;
        }
    }
}
