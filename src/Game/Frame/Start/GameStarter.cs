using PelkKestLib;

namespace Tarnel;

/// <summary>Boots the game: readies the services and the content, then runs the root graph, for good.</summary>
public sealed class GameStarter(Container container, ErrorManager errorManager, ErrorDialogs dialogs)
{
    public const string RootGraph = "RootFSM";

    private bool _isPrepared;
    private Task? _setup;

    /// <summary>The running root graph, once the set-up has come so far.</summary>
    public StateGraph? Root { get; private set; }

    public static int GetGameMode() => (int)Native.Call(NativeClass.Activity, "getGameMode")!;

    /// <summary>
    /// Ends when the root graph has been made, or the player has given up. A second call starts nothing.
    /// </summary>
    public Task StartAsync(string rootGraph = RootGraph)
    {
        DefaultLogger.Log($"buildNumber:{Application.BuildNumber}");
        Prepare();
        return _setup ??= SetupUntilDone(rootGraph);
    }

    /// <summary>
    /// What must be there before anything can fail or call the server; enough for a page that has no root graph.
    /// </summary>
    public void Prepare()
    {
        if (_isPrepared) return;
        _isPrepared = true;
        DeviceSetting.InitializeSystem(desktop: container.Resolve<GameHost>().Desktop);
        ErrorManager.Instance = errorManager;
        FirebaseSetting.Initialize();
        container.Resolve<MobileNotificationManager>().Initialize();
        ApiTransportRequest.BaseRequestHeaders["x-terminal-id"] = UUIDManager.LoadUUID();
        ApiTransportRequest.BaseRequestHeaders["x-server-hash"] = "init";
        World.Current.App.PauseChanged += isPaused =>
        {
            if (!isPaused) DefaultLogger.Log($"[GameMode] OnResume current game mode: {GetGameMode()}");
        };
    }

    private static Task InitializeAddressableAsync()
    {
        AssetHashManager.Initialize();
        return AddressableManager.InitializeAsync();
    }

    private async Task SetupUntilDone(string rootGraph)
    {
        while (true)
        {
            try
            {
                await SetupAsync(rootGraph);
                return;
            }
            catch (Exception e) when (!World.Current.IsClosing)
            {
                DefaultLogger.LogException(e);
            }
            // There is no title to go back to yet.
            if (await dialogs.OpenAsync("Error.Error", "Error.StartFailed", "General.Retry", "General.Close")) continue;
            World.Current.App.Quit();
            return;
        }
    }

    private async Task SetupAsync(string rootGraph)
    {
        await InitializeAddressableAsync();
        await PointerInputTapEffect.OpenAsync(container.Resolve<AssetStore>());
        var template = await container.Resolve<GraphLibrary>().LoadAsync(rootGraph);
        Root ??= template.Create(container);
        Root.Object.MoveTo(World.Current.Scenes.Lasting);
        SoundManager.LoadOrInstantiate();
        AdjustSDKManager.Initialize();
    }
}
