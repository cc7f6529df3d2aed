namespace Tarnel;

/// <summary>A modal of the start. No touch gets through from its beginning until it has come in.</summary>
public abstract class BootModalState<TView> : BootState<TView> where TView : UIClassBase
{
    [Field] protected readonly StateLink? exitState;

    /// <summary>Gives the view its record and plays it in.</summary>
    protected abstract void Show(TView view);

    protected void Exit() => Follow(exitState);

    /// <summary>Shows a page in the web modal, over this one.</summary>
    protected void OpenPage(SubStateModule webViewModalState, string url)
    {
        container.RebindInstance(new WebViewModalConfig { Url = url });
        RemoveModule(webViewModalState);
        AddModule(webViewModalState);
    }

    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        uiFade.LockTouch(true);
    }

    protected sealed override async Task RunAsync(CancellationToken visit)
    {
        var view = CreateView();
        Show(view);
        await view.WaitInAnimation().WaitAsync(visit);
        uiFade.LockTouch(false);
    }
}
