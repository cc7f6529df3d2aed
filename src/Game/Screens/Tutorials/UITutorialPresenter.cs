using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Lays the overlay over the screens for the running tutorial.</summary>
public sealed partial class UITutorialPresenter(MessageRepository messages, TutorialEventBroker broker)
    : ITutorialPresenter
{
    private UIViewHandler<UITutorial>? _viewHandler;
    private CancellationTokenSource _life = new();
    private XIUITutorialData.FocusData? _focusData;

    /// <summary>The marks of the view that is being explained, for scripts that count them.</summary>
    public XIUITutorialData? CurrentTutorialData { get; set; }

    private UITutorial? View => _viewHandler is { HasView: true } handler ? handler.view : null;

    private XIUITutorialData Data => CurrentTutorialData.Exists()
        ? CurrentTutorialData
        : World.Current.Scenes.All<XIUITutorialData>().Last(
            data => data.Object.IsActive && data.Object.GetAbove<UIClassBase>() is IDrivenView { IsShown: true });

    public async Task InstantiateViewAsync()
    {
        if (View is not null) return;
        var (loader, life) = (UIAssetLoader<UITutorial>.Instantiate(), _life.Token);
        try
        {
            await messages.LoadAsync();
            var template = await loader.LoadAsync();
            life.ThrowIfCancellationRequested();
            _viewHandler ??= UIViewPool.AddView<UITutorial>(
                template, CanvasContainer.GetCanvas(CanvasContainer.ForegroundCanvasName));
            View!.Set(new UITutorial.Entity());
        }
        finally
        {
            loader.Unload();
        }
    }

    public async Task InAsync()
    {
        await InstantiateViewAsync();
        View!.Guard(true);
    }

    public void Out() => View?.Guard(false);

    public void SetTutorialDataIndex(int focusIndex, int messageIndex)
    {
        SetFocusDataIndex(focusIndex);
        SetMessageDataIndex(messageIndex);
    }

    public void SetFocusDataIndex(int focusIndex) => _focusData = Data.focusDataList[focusIndex];
    public void SetMessageDataIndex(int messageIndex) =>
        View!.MessagePlace = Data.messageDataList[messageIndex].posRect;

    public void ShowFocus() => View!.SetFocus(
        _focusData?.touchEnableArea ?? _focusData?.focusList.FirstOrDefault()?.area ?? _focusData?.pointerArea,
        _focusData?.touchEnableArea is null ? TutorialStepKind.Read : TutorialStepKind.Tap);

    public void HideFocus() => View?.Guard(true);
    public void HideMessage() => View?.ResetMessage();

    /// <summary>Ends the running step and takes the overlay away.</summary>
    public void Close()
    {
        var life = _life;
        _life = new();
        life.Cancel();
        life.Dispose();
        (Step, CurrentTutorialData, _focusData) = (null, null, null);
        if (!World.Current.IsClosing) UIViewHandler.SafeDestroy(ref _viewHandler);
    }
}
