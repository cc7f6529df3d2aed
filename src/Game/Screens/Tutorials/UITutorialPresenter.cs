using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Lays the overlay over the screens for the running tutorial.</summary>
public sealed partial class UITutorialPresenter(
    MessageRepository messages, TutorialEventBroker broker, Keyboard keyboard)
    : ITutorialPresenter
{
    private const string Talker = "Tutorial.Guide", TalkerFace = "ImageAssets/Thumb/Character/Pell/face";

    private UIViewHandler<UITutorial>? _viewHandler;
    private CancellationTokenSource _life = new();

    /// <summary>The text has been typed.</summary>
    public event Action? OnFinishedFocus;

    /// <summary>The player has read it.</summary>
    public event Action? OnTouchScreen;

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
            View!.Set(new()
            {
                messageData =
                {
                    talker = messages.GetMessage(Talker), talkerThumbnailPath = TalkerFace,
                    onTouchScreen = () => OnTouchScreen?.Invoke(), onFinished = () => OnFinishedFocus?.Invoke(),
                },
            });
        }
        finally
        {
            loader.Unload();
        }
    }

    public async Task InAsync()
    {
        await InstantiateViewAsync();
        View!.ResetFocus();
    }

    public void Out() => View?.Release();

    public void SetTutorialDataIndex(int focusIndex, int messageIndex)
    {
        SetFocusDataIndex(focusIndex);
        SetMessageDataIndex(messageIndex);
    }

    public void SetFocusDataIndex(int focusIndex) => View!.entity.focusData = Data.focusDataList[focusIndex];
    public void SetMessageDataIndex(int messageIndex) =>
        View!.entity.messageData.data = Data.messageDataList[messageIndex];

    public void SetTutorialText(string text) => View!.entity.messageData.messageText = text;
    public void SetWaitTap(bool enable) => View!.entity.messageData.useTouchScreen = enable;
    public void SetTransparentFocus(bool use) => View!.entity.isTransparentFocus = use;
    public void ShowFocus() => View!.SetFocus();
    public void HideFocus() => View?.ResetFocus();
    public void ShowMessage(string name) => View!.SetMessage(name);
    public void HideMessage() => View?.ResetMessage();

    /// <summary>Ends the running step and takes the overlay away.</summary>
    public void Close()
    {
        var life = _life;
        _life = new();
        life.Cancel();
        life.Dispose();
        (Step, CurrentTutorialData) = (null, null);
        if (World.Current.IsClosing) return;
        KeepStill(null);
        UIViewHandler.SafeDestroy(ref _viewHandler);
    }
}
